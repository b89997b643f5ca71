#pragma once

#include "platform/engine/Sprite.h"

// One of the player's switches: on with its knob on the left, off on the right. He taps a side, or drags the knob; each
// change counts at once, and is kept.
class SettingSwitch : public engine::Sprite {
public:
    // Beside the setting itself, the change may mean something to others.
    SettingSwitch(bool* setting, void (*apply)(bool on));

    bool touchBegan(engine::Touch& touch) override;
    void touchMoved(engine::Touch& touch) override;
    void touchEnded(engine::Touch& touch) override;
    void touchCancelled(engine::Touch& touch) override;

private:
    void showPictures();
    // The left edge of its knob; on the left half it is on.
    void moveKnob(float x);
    void snap(const engine::Touch& touch);

    bool* const setting;
    void (*const apply)(bool on);
    engine::Ref<engine::Sprite> knob;
};
