#include "controller/ChallengeCommands.h"

#include "battle/ChallengeController.h"

bool ChallengeCommands::isInChallenge() const { return ChallengeController::singleton()->getCurChallenge(); }

_GameChallenge ChallengeCommands::getCurrentChallenge() const {
    const Challenge* challenge = ChallengeController::singleton()->getCurChallenge();
    return challenge ? _GameChallenge{challenge->id} : _GameChallenge();
}
