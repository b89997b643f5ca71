#pragma once

#include "platform/engine/Sprite.h"
#include "ui/toolkit/Delegate.h"
#include "ui/toolkit/GlideDelegate.h"

// A slider with which the player chooses how many: he drags its knob, or presses its minus and plus.
//
//     const auto slider = engine::make<GlideLayer>(-188);
//     slider->setGlidPosition(480, 280);
//     slider->setNum(1, stock);
//     slider->setDelegate(this);
class GlideLayer : public engine::Node {
public:
    explicit GlideLayer(int touchPriority);

    // A maximum below the minimum counts as the minimum.
    void setNum(int minimum, int maximum);
    // Held within the two. Only what the player does is reported to the delegate, also where it changes nothing.
    void setCurrentNum(int value);
    int getCurrentNum() const { return current; }
    void setDelegate(GlideDelegate* listener) { delegate = listener; }
    // Of its middle, in pixels.
    void setGlidPosition(float x, float y) { setPositionInPixels({x, y}); }

    bool touchBegan(engine::Touch& touch) override;
    void touchMoved(engine::Touch& touch) override;

private:
    void onDecrease() { choose(int64_t{current} - 1); }
    void onIncrease() { choose(int64_t{current} + 1); }
    void choose(int64_t value);
    void report();
    int64_t steps() const { return int64_t{maximum} - minimum + 1; }

    Delegate<GlideDelegate> delegate;
    engine::Ref<engine::Sprite> bar, knob;
    int minimum = 0, maximum = 0, current = 0;
    // From the finger to the knob.
    float grip = 0;
};
