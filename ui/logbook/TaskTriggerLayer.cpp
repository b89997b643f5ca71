/*
 * Runs the flights of the offer sheet, built on the question box. show whirls the panel in and
 * opens the menu only on arrival; hide sends it into the task book or whirls it away, and really
 * hides the layer only when that flight is over. The two share the accepted flag, which the first
 * button sets. Either one may interrupt a flight, so each stops the running actions before it
 * starts its own.
 */
#include "ui/logbook/TaskTriggerLayer.h"

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/AvailableBox.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;
using engine::Point;

namespace {

constexpr int boxZ = 90, frameZ = 10, titleZ = 20;
constexpr float height = 320, seconds = 0.4f, tiny = 0.01f, turns = 720;
// The middle of the screen, and the button of the task book.
constexpr Point middle{480, 320}, book{240, 60};

} // namespace

TaskTriggerLayer::TaskTriggerLayer() : QuestionBox(fonts::small, inks::leather) {
    setTouchPriority(dialogPriority);
    const auto frame = DialogBackground::dialogWithHeight(height);
    frame->setPosition({0, 0});
    panel->addChild(frame, frameZ);
    panel->setContentSize(frame->contentSize());
    // Scaling and turning go around the middle of the sheet, and the positions given below are
    // those of its middle.
    panel->setAnchor({0.5f, 0.5f});
    panel->setPlacedByAnchor(true);

    const engine::Size size = frame->contentSizeInPixels();
    title = placeText(panel.get(), "", {size.width / 2, size.height * 0.8f}, fonts::normal, inks::dark,
                      Align::Center, size.width - 100, titleZ);
    setButtons(BWLocalizedString("STRING_1025"), BWLocalizedString("STRING_1026"));
    first->setPositionInPixels({size.width * 0.3f, size.height * 0.23f});
    second->setPositionInPixels({size.width * 0.7f, size.height * 0.23f});
}

TaskTriggerLayer* TaskTriggerLayer::showConfirmCancel(const std::string& title, const std::string& text,
                                                      const engine::Callback& onConfirm,
                                                      const engine::Callback& onCancel) {
    const auto box = availableBox<TaskTriggerLayer>(boxZ);
    const engine::Size size = box->panel->contentSizeInPixels();
    box->title->setText(title);
    box->ask(text, {{size.width * 0.1f, size.height * 0.36f, size.width * 0.8f, size.height * 0.36f}}, onConfirm,
             onCancel, nullptr);
    return box.get();
}

void TaskTriggerLayer::show() {
    showWithStyle(_ShowStyleNone);
    // The box may have been accepted in an earlier offer.
    accepted = false;
    menu->setTouchEnabled(false);
    // Also drops the closing call of a flight that is still leaving. Otherwise onGone would hide
    // the new offer.
    panel->stopActions();
    // The last flight may have left the sheet small, turned or at the task book, so place, angle
    // and size are all set again. The 720 degrees are two full turns, which brings it upright at
    // the end.
    panel->setPositionInPixels(middle);
    panel->setRotation(0);
    panel->setScale(tiny);
    panel->run(sequence(
        {together({scaleTo(seconds, 1), rotateBy(seconds, turns)}), call({this, &TaskTriggerLayer::onArrived})}));
}

void TaskTriggerLayer::onFirstClicked() {
    // Set before the base class goes on, because hide reads it to choose the flight.
    accepted = true;
    QuestionBox::onFirstClicked();
}

void TaskTriggerLayer::hide() {
    if (!isVisible()) return;
    menu->setTouchEnabled(false);
    panel->stopActions();
    const auto leave = accepted ? ease(engine::Ease::ExponentialOut, moveTo(seconds, book / engine::pixelsPerUnit))
                                : rotateBy(seconds, -turns);
    panel->run(sequence({together({leave, scaleTo(seconds, tiny)}), call({this, &TaskTriggerLayer::onGone})}));
}
