#include <array>

#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/EventText.h"
#include "controller/MessageTable.h"
#include "controller/PlayerCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "platform/engine/Director.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/LoadingLayer.h"
#include "world/AutoSailCityRecord.h"

// A level begins, and ends; or the player gives it up.

using engine::Value;

namespace {

ChallengeController& levels() { return *ChallengeController::singleton(); }

// The officer and the ships whom he has chosen for it.
void choose(EventText& text) {
    const int32_t officer = text.number(-1);
    levels().chosenAdjutantIndex = AdjutantMgr::singleton()->convertIndex(officer);
    std::array<const Ship*, 3> ships{};
    for (size_t i = 0; i < ships.size(); ++i) {
        const int32_t index = text.number(-1);
        ships[i] = player().getShipAtIndex(index);
        levels().chosenShipIndex[i] = ships[i] ? index : -1;
    }
    levels().generateDict(AdjutantMgr::singleton()->playerAdjutantAtIndex(officer), ships[0], ships[1], ships[2]);
}

void onEnterChallenge(const Value& content) {
    EventText text(content);
    const uint32_t id = text.id();
    choose(text);
    AutoSailCityRecord::singleton()->clearUp();
    if (id == 0) return;
    // When the line has broken meanwhile, he is on his way to the launch screen.
    if (!GameView::singleton()->isSwitching()) levels().enterChallenge(id);
    // Without his own game saved he may not play.
    if (levels().getCurChallenge()) GameView::singleton()->enterChallenge(id);
    else LoadingLayer::singleton()->hide();
    challengeDesk().requestChallengeAwardData(id);
}

// Into his own game, where he lies in port. None when no level ran, or when there is no game to come back to: then the
// launch screen asks the server for its copy.
Challenge* leave(uint32_t id) {
    Challenge* level = levels().getCurChallenge();
    if (!level) return nullptr;
    levels().exitChallenge(id);
    GameModel* model = GameModel::singleton();
    if (!model->holdsOwnGame()) {
        engine::Director::alert("Warning", BWLocalizedString("STRING_209633"));
        BWPostMessage(messageExitGameByDevice);
        return nullptr;
    }
    model->updateFunctions();
    cityDesk().returnToPort();
    playerDesk().setPlayerPositionAtLocalCity();
    return level;
}

void onExitChallenge(const Value& content) {
    const uint32_t id = EventText(content).id();
    if (Challenge* level = leave(id)) GameView::singleton()->exitChallenge(id, level->isSucceed());
}

void onExitCompetition(const Value& content) {
    const uint32_t id = EventText(content).id();
    if (const Challenge* level = leave(id)) GameView::singleton()->exitCompetition(id, level->competitionExit);
}

constexpr MessageHandler events[] = {
    {messageEnterChallenge, onEnterChallenge},
    {messageExitChallenge, onExitChallenge},
    {messageExitCompetition, onExitCompetition},
};

} // namespace

constinit const MessageTable challengeEvents = events;
