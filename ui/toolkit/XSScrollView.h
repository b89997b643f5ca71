#pragma once

#include <vector>

#include "platform/engine/Action.h"
#include "platform/engine/Layer.h"
#include "ui/toolkit/Delegate.h"
#include "ui/toolkit/XSScrollViewDelegate.h"

enum XSScrollViewDirection : int32_t {
    XSScrollViewDirectionHorizontal,
    XSScrollViewDirectionVertical,
    XSScrollViewDirectionBoth,
};

// A window on something larger, which a finger drags and the wheel moves. When the finger lifts, it glides on, and
// springs back from beyond its ends. All lists scroll through this. Buttons on them work, until a drag takes the finger
// away from them.
class XSScrollView : public engine::Layer {
public:
    // In node units. Children of the view go into its container, which is what moves.
    explicit XSScrollView(engine::Size viewSize);

    void setScrollDelegate(XSScrollViewDelegate* delegate) { scrollDelegate = delegate; }
    void setDirection(XSScrollViewDirection direction) { this->direction = direction; }
    // Whether the content can be dragged past its ends.
    void setBounces(bool on) { bounces = on; }

    engine::Size getViewSize() const { return contentSize(); }
    engine::Size getContainerSize() const { return container->contentSize(); }
    void setContainerSize(engine::Size size) { container->setContentSize(size); }

    // Where the container's lower-left corner stands: 0 or below, while the content is larger than the view.
    engine::Point getContentOffset() const { return container->position(); }
    void setContentOffset(engine::Point offset) { setContentOffsetAnimated(offset, false); }
    void setContentOffsetAnimated(engine::Point offset, bool animated);
    // Stops where it is.
    void removeAnim();

    // 1 and fixed, until the limits say otherwise. What lies between the fingers stays there.
    void setZoomLimits(float minimum, float maximum);
    float getZoomScale() const { return container->scaleX(); }
    void setZoomScale(float scale);

    using engine::Layer::addChild;
    void addChild(const engine::Ref<engine::Node>& child, int z) override { container->addChild(child, z); }

    bool touchBegan(engine::Touch& touch) override { return hold(touch, true); }
    bool touchBeganInside(engine::Touch& touch) override { return hold(touch, false); }
    void touchMoved(engine::Touch& touch) override;
    void touchEnded(engine::Touch& touch) override;
    void touchCancelled(engine::Touch& touch) override;
    bool wheelTurned(engine::Point mouse, float steps) override;

protected:
    // Called after each move of the container.
    virtual void onScrolled();
    // One finger that has not dragged, and that no button has.
    bool isTap() const { return fingers.size() == 1 && mayTap && !dragged; }
    // The content changes its size, and what the player sees moves by this on it. It stays in sight.
    void resizeContainer(engine::Size size, engine::Point shift);

    const engine::Ref<engine::Node> container = engine::make<engine::Node>();
    XSScrollViewDirection direction = XSScrollViewDirectionBoth;

private:
    void place(engine::Point offset);
    // The nearest place where the container may stand.
    engine::Point within(engine::Point offset, bool withBounce) const;
    void relocateContainer();

    bool hold(engine::Touch& touch, bool taps);
    void grab();
    void drag(const engine::Touch& touch);
    float fingerDistance() const;
    void lift(engine::Touch& touch, bool throws);
    void onFrame(float);
    void glide();
    void onArrived();

    Delegate<XSScrollViewDelegate> scrollDelegate;
    bool bounces = true;
    float minimumScale = 1, maximumScale = 1;

    std::vector<engine::Touch*> fingers;
    // Where the finger went down and where it was last, in the view's space; of two fingers, their middle.
    engine::Point start, last;
    // The finger may still mean a row; it has moved too far for that.
    bool mayTap = false, dragged = false;
    // How far two fingers were apart when they went down, at a scale of 1.
    float spread = 0;
    // How far the content moves in a frame, and how far a finger has dragged it in this one.
    engine::Point speed, stepped;
    bool gliding = false;
    // The animated move that runs, and where it ends.
    engine::Ref<engine::Action> travel;
    engine::Point destination;
};
