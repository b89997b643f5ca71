/*
 * Turns taps and drags into one bool. All movement goes through moveKnob, which places the knob,
 * reads on or off from where it lies, and writes, applies and saves only when that differs from
 * the setting. A drag can thus switch under the finger, and the release sends the knob to the end
 * on the finger's side.
 */
#include "ui/launch/SettingSwitch.h"

#include <algorithm>

#include "controller/SaveProgress.h"
#include "platform/engine/Touch.h"
#include "ui/toolkit/Place.h"

namespace {

// Between the knob and the end of its track, in layout points.
constexpr float leftGap = 4, rightGap = 7;

} // namespace

SettingSwitch::SettingSwitch(bool* setting, void (*apply)(bool on)) : setting(setting), apply(apply) {
    setTouchEnabled(true);
    knob = placePicture(this, "", {});
    knob->setAnchor({0, 0.5f});
    // Pictures come first, since moveKnob measures track and knob. The knob starts on the side
    // that the setting already has, so nothing is applied or saved here.
    showPictures();
    moveKnob(*setting ? 0 : contentSizeInPixels().width);
}

void SettingSwitch::showPictures() {
    setPicture(*setting ? "select-bg.png" : "unselect-bg.png");
    knob->setPicture(*setting ? "select-button.png" : "unselect-button.png");
}

void SettingSwitch::moveKnob(float x) {
    const engine::Size track = contentSizeInPixels();
    const float width = knob->contentSizeInPixels().width, rightEnd = track.width - width - rightGap;
    // With a track of 100 and a knob of 40, rightEnd is 53: the knob stays between 4 and 53, and
    // up to 28.5 it counts as on. The inner max keeps the bounds of the clamp in order on a narrow
    // track.
    x = std::clamp(x, leftGap, std::max(leftGap, rightEnd));
    knob->setPositionInPixels({x, track.height / 2});
    const bool isOn = x <= (leftGap + rightEnd) / 2;
    if (isOn == *setting) return;
    *setting = isOn;
    apply(isOn);
    SaveProgress::singleton()->saveSettingFile();
    showPictures();
}

void SettingSwitch::snap(const engine::Touch& touch) {
    const float width = contentSizeInPixels().width;
    const bool isLeft = toNodeSpace(touch.location()).x * engine::pixelsPerUnit <= width / 2;
    moveKnob(isLeft ? 0 : width);
}

bool SettingSwitch::touchBegan(engine::Touch& touch) {
    if (!isUnder(touch.location())) return false;
    if (!knob->isUnder(touch.location())) snap(touch);
    return true;
}

void SettingSwitch::touchMoved(engine::Touch& touch) {
    const float finger = toNodeSpace(touch.location()).x * engine::pixelsPerUnit;
    moveKnob(finger - knob->contentSizeInPixels().width / 2);
}

void SettingSwitch::touchEnded(engine::Touch& touch) { snap(touch); }
void SettingSwitch::touchCancelled(engine::Touch& touch) { snap(touch); }
