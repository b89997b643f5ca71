#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Action.h"
#include "platform/engine/Layer.h"

// How a screen comes in: at once, popping up, or sliding to its place in the direction named. The second four
// swing a little beyond it first.
enum _ShowStyle : int32_t {
    _ShowStyleNone,
    _ShowStylePopUp,
    _ShowStyleSlideUp,
    _ShowStyleSlideRight,
    _ShowStyleSlideDown,
    _ShowStyleSlideLeft,
    _ShowStyleSwingUp,
    _ShowStyleSwingRight,
    _ShowStyleSwingDown,
    _ShowStyleSwingLeft,
};

// How it leaves. Each undoes the show style of the same number.
enum _HideStyle : int32_t {
    _HideStyleNone,
    _HideStylePopOut,
    _HideStyleSlideDown,
    _HideStyleSlideLeft,
    _HideStyleSlideUp,
    _HideStyleSlideRight,
    _HideStyleSwingDown,
    _HideStyleSwingLeft,
    _HideStyleSwingUp,
    _HideStyleSwingRight,
};

// The touch priority of what opens over a screen: dialogs, popups, lists and boxes. The one drawn later comes first.
constexpr int dialogPriority = -228;

// The base of every screen, dialog and popup. Shown, it takes every touch that comes to it, so that nothing
// beneath reacts; what has a lower touch priority, as its own buttons and lists, is asked before it.
//
//     Market::Market() {
//         setTouchPriority(-148);
//         setTargetShowHideStyle(this, _ShowStyleSlideDown, _HideStyleSlideUp);
//     }
//     currentLayer()->addChild(market, 50);
//     market->show();
class ViewLayer : public engine::Layer {
public:
    // The target is what moves: the screen itself or its panel. Without one, all styles are immediate.
    void setTargetShowHideStyle(engine::Node* target, _ShowStyle showStyle, _HideStyle hideStyle);
    // With reverse the screen leaves the way it came, else it keeps its hide style.
    void setTargetShowStyleReverseHide(engine::Node* target, _ShowStyle showStyle, bool reverse);

    // The last order counts: a hide ends a running show, and a show a running hide. The same order again changes
    // nothing, and neither does hiding what is hidden.
    virtual void show();
    virtual void showWithStyle(_ShowStyle style);
    virtual void hide();
    virtual void hideWithStyle(_HideStyle style);
    bool isShowing() const { return motion == Motion::Showing; }
    bool isHiding() const { return motion == Motion::Hiding; }
    // A running show or hide ends at once, with its hook below.
    void finishMotion();

    // Hooks for what a screen does once it stands in its place, and once it is gone from sight.
    virtual void onShown() {}
    virtual void onHidden() {}

    // Lists, pagers and menus on the screen that take touches only while it stands. They must be children, too.
    void addManagedLayerWithTouchEnabled(const engine::Ref<engine::Node>& layer, bool enabled);
    void removeManagedLayerWithTouchEnabled(engine::Node* layer);

    // An override that returns false lets a touch through to what lies beneath.
    bool touchBegan(engine::Touch&) override { return true; }
    bool wheelTurned(engine::Point, float) override { return true; }
    void onEnter() override;
    void onExit() override;

private:
    enum class Motion : uint8_t { None, Showing, Hiding };
    void start(Motion next, int32_t style);
    void stopMotion();
    engine::Ref<engine::Action> pop(engine::Node& moving) const;
    engine::Ref<engine::Action> slide(engine::Node& moving, int32_t style) const;

    engine::Weak<engine::Node> target;
    _ShowStyle showStyle = _ShowStyleNone;
    _HideStyle hideStyle = _HideStyleNone;
    Motion motion = Motion::None;
    // The action that moves the target, and where the target belongs.
    engine::Ref<engine::Action> moves;
    engine::Point rest;
    bool pops = false;
    // It left the stage during a motion.
    bool cutShort = false;
    std::vector<engine::Ref<engine::Node>> managed;
};
