/*
 * Draws one level's notice from pictures laid over each other, and picks the colour that the
 * set-up sheet shares with it.
 */
#include "ui/levels/ChallengePart.h"

#include "battle/Challenge.h"
#include "controller/ChallengeCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

engine::Color levelColor(int32_t type) {
    switch (type) {
    case _ChallengeTrade: return {255, 220, 90};
    case _ChallengeVoyage: return {120, 180, 255};
    // Any type without a case of its own ends up here too.
    default: return {255, 110, 90};
    }
}

ChallengePart::ChallengePart(const _GameChallenge& level) {
    placePicture(this, level.isLocked ? "lock-challenge.png" : "unlock-challenge.png", {});
    frame = placePicture(this, "challenge-select.png", {-3, 0}, 1);
    // The frame is made before the locked notice returns, so setChosen works on that one as well.
    frame->setVisible(false);
    if (level.isLocked) return;
    placeText(this, StringWithFormat(BWLocalizedString("STRING_01025"), level.number), {-3, 116}, fonts::large,
              inks::dark, Align::Center, 200);
    placePicture(this, "challenge-icon-bg.png", {-38, -4})->setColor(levelColor(level.type));
    placePicture(this, StringWithFormat("challenge-icon-%u.png", level.id), {-38, -4}, 1);
    // Stars fill from the bottom up, at -68, -4 and 60. A level of 2 lights the lower two.
    for (int32_t star = 0; star < 3; ++star)
        placePicture(this, star < level.level ? "grade-icon-small.png" : "nograde-icon-samll.png",
                     {70, -68 + 64 * float(star)});
}

void ChallengePart::setChosen(bool on) { frame->setVisible(on); }
