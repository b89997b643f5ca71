#include "controller/ChallengeCommands.h"

#include "battle/ChallengeController.h"
#include "foundation/Global.h"
#include "ui/toolkit/MessageBox.h"

namespace {

Challenge* running() { return ChallengeController::singleton()->getCurChallenge(); }

} // namespace

bool ChallengeCommands::isInChallenge() const { return running(); }

_GameChallenge ChallengeCommands::getCurrentChallenge() const {
    return running() ? _GameChallenge{running()->id} : _GameChallenge();
}

void ChallengeCommands::challengeUnlockTips(uint32_t id) {
    // Players count them from 1.
    constexpr uint32_t first = 6;
    Challenge* won = ChallengeController::singleton()->getChallengeWithID(id);
    if (!won || !won->unlockTips || !won->passed || won->unlockID < first) return;
    MessageBox::showOK(StringWithFormat(BWLocalizedString("CHALLENGE_UNLOCK_DESC"), won->unlockID - first + 1));
    won->unlockTips = false;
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
