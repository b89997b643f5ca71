/*
 * Leads through a first battle with message boxes and two pointing hands. Each box or order moves
 * the guide one step on, and an order counts only in the step that waits for it, so early or
 * repeated calls do nothing.
 */
#include "ui/battle/BattleGuide.h"

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/TRMessageBox.h"

using namespace engine::actions;

namespace {

constexpr const char* hand = "beginner.png";
constexpr int handZ = 110;

} // namespace

BattleGuide::BattleGuide(engine::Node* flagship, engine::Node* water, const engine::Ref<Button>& beginButton)
    : pointing(placePicture(flagship, hand, {10, -40}, handZ)),
      moving(placePicture(water, hand, flagship->positionInPixels(), handZ)), begin(beginButton) {
    moving->setVisible(false);
    begin->setVisible(false);
    TRMessageBox::showOK(BWLocalizedString("STORY_10_DES"), {this, &BattleGuide::onGuideBoxAClick});
}

void BattleGuide::onGuideBoxAClick() {
    constexpr engine::Point way{75, 0};
    pointing->setVisible(false);
    moving->setVisible(true);
    // One second there and one back, without end, until onOrderTouched() removes this hand.
    moving->run(forever(sequence({moveBy(1, way), moveBy(1, way * -1)})));
    step = Step::MovesGhost;
    TRMessageBox::showOK(BWLocalizedString("STORY_11_DES"));
}

void BattleGuide::onOrderTouched() {
    if (step != Step::MovesGhost) return;
    moving->removeFromParent();
    step = Step::GivesOrder;
}

void BattleGuide::onOrderGiven() {
    if (step != Step::GivesOrder) return;
    pointing->removeFromParent();
    step = Step::Done;
    TRMessageBox::showOK(BWLocalizedString("STORY_12_DES"), {this, &BattleGuide::onGuideBoxBClick});
}

void BattleGuide::onGuideBoxBClick() {
    // Hidden since the constructor, the button comes back only once an order has been given and
    // its box answered.
    begin->setVisible(true);
    TRMessageBox::showOK(BWLocalizedString("STORY_13_DES"), {this, &BattleGuide::onGuideBoxCClick});
}

void BattleGuide::onGuideBoxCClick() { BWSetSpriteHighlight(begin->sprite(), true); }
