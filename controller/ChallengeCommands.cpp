#include "controller/ChallengeCommands.h"

#include "battle/ChallengeController.h"

namespace {

Challenge* running() { return ChallengeController::singleton()->getCurChallenge(); }

} // namespace

bool ChallengeCommands::isInChallenge() const { return running(); }

_GameChallenge ChallengeCommands::getCurrentChallenge() const {
    return running() ? _GameChallenge{running()->id} : _GameChallenge();
}

void ChallengeCommands::onPlayerEnterMarket() {
    if (running()) running()->onPlayerEnterMarket();
}

bool ChallengeCommands::onPlayerEnterQuest() { return running() && running()->onPlayerEnterQuest(); }
bool ChallengeCommands::onNoSailor() { return running() && running()->onNoSailor(); }
bool ChallengeCommands::onExcavateExit(bool found) { return running() && running()->onExcavateExit(found); }
bool ChallengeCommands::onRefreshExcavate(bool found) { return running() && running()->onRefreshExcavate(found); }
bool ChallengeCommands::onPlayerReachCity(uint32_t cityID) { return running() && running()->onReachCity(cityID); }
bool ChallengeCommands::onAddCargo() { return running() && running()->onAddCargo(); }
bool ChallengeCommands::onShipMakeCompleted() { return running() && running()->onShipMakeCompleted(); }
