#pragma once

#include "platform/engine/Sprite.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/Delegate.h"
#include "ui/toolkit/GlideDelegate.h"

// A slider with which the player chooses how many: he drags its knob, or presses its minus and plus. Where there is
// only one number it is grey. Screens make theirs with placeSlider().
class GlideLayer : public engine::Node {
public:
    explicit GlideLayer(int touchPriority = 0);

    // A maximum below the minimum counts as the minimum.
    void setNum(int minimum, int maximum);
    // Held within the two. Only what the player does is reported to the delegate, also where it changes nothing.
    void setCurrentNum(int value);
    int getCurrentNum() const { return current; }
    void setDelegate(GlideDelegate* listener) { delegate = listener; }

    // Of several fingers, the first one has the knob.
    bool touchBegan(engine::Touch& touch) override;
    void touchMoved(engine::Touch& touch) override;
    void touchEnded(engine::Touch&) override { letGo(); }
    void touchCancelled(engine::Touch&) override { letGo(); }

private:
    void onDecrease() { choose(int64_t{current} - 1); }
    void onIncrease() { choose(int64_t{current} + 1); }
    void choose(int64_t value);
    void report();
    void letGo();
    void moveKnob(float place);
    void showState();
    int64_t steps() const { return int64_t{maximum} - minimum + 1; }

    Delegate<GlideDelegate> delegate;
    // The filled part lies on the bar and ends at the knob.
    engine::Ref<engine::Sprite> bar, filled, knob;
    engine::Ref<Button> minus, plus;
    int minimum = 0, maximum = 0, current = 0;
    bool held = false;
    // From the finger to the knob.
    float grip = 0;
};
