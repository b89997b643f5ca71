/*
 * Draws the badge of the current level as one button, and on a touch opens a message box with the
 * level's condition for success. Opening it stops the ship and sets the level's countdown flag;
 * cancelling takes both back, while giving up stops the battle scene and posts
 * messageExitChallenge with the level's id.
 */
#include "ui/frame/ChallengeIcon.h"

#include <utility>

#include "battle/BattleScene.h"
#include "battle/Challenge.h"
#include "controller/ChallengeCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/Value.h"
#include "ui/frame/GameView.h"
#include "ui/levels/ChallengePart.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr int iconPriority = -168;

_GameChallenge level() { return challengeDesk().getCurrentChallenge(); }

} // namespace

ChallengeIcon::ChallengeIcon() {
    setAnchor({0, 0});
    setScale(0.3f);
    const _GameChallenge now = level();
    // Id 0 stands for no level: the layer then stays empty and has nothing to touch.
    if (now.id == 0) return;
    const auto button = placeButton(placeMenu(this, iconPriority), "unlock-challenge.png", {50, 70},
                                    {this, &ChallengeIcon::onChanllengIconClick});
    button->setAnchor(Align::LowerLeft);
    // It hangs there as on the wall in port, only much smaller.
    const auto thing = placePicture(button.get(), StringWithFormat("challenge-icon-%u.png", now.id), {147, 222}, 2);
    const auto medallion = placePicture(button.get(), "challenge-icon-bg.png", {147, 222}, 1);
    medallion->setColor(levelColor(now.type));
    // Within the layer's scale of 0.3 this comes to 0.54 of the pictures' own size.
    for (const auto& piece : {thing, medallion}) piece->setScale(1.8f);
    placeText(button.get(), StringWithFormat(BWLocalizedString("STRING_01025"), now.number), {147, 66},
              fonts::normal, inks::dark, Align::Center, 0, 3)
        ->setScale(1.8f);
}

void ChallengeIcon::onChanllengIconClick() {
    // Remembers only a stop made here. The old value is kept because on a second touch the ship
    // already lies still, and asking again would lose the duty to release it.
    holdsShip = holdsShip || GameView::singleton()->isSailingActive(holds::shared);
    if (holdsShip) GameView::singleton()->setSailingActive(false, holds::shared);
    const _GameChallenge now = level();
    MessageBox::showFree(StringWithFormat(BWLocalizedString("STRING_01026"), now.successCondition),
                         BWLocalizedString("STRING_0001"), BWLocalizedString("STRING_0012"),
                         {this, &ChallengeIcon::onChanllengCancelClick},
                         {this, &ChallengeIcon::onChanllengExitClick});
    challengeDesk().SetCountDownInChallenge(true);
}

void ChallengeIcon::onChanllengCancelClick() {
    // The exchange clears the duty, so one stop is released once.
    if (std::exchange(holdsShip, false)) GameView::singleton()->setSailingActive(true, holds::shared);
    challengeDesk().SetCountDownInChallenge(false);
}

void ChallengeIcon::onChanllengExitClick() {
    const uint32_t id = level().id;
    if (id == 0) return;
    BattleScene::singleton()->active = false;
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", id));
}
