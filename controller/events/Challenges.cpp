#include <array>

#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "controller/EventText.h"
#include "controller/MessageTable.h"
#include "model/AdjutantMgr.h"
#include "model/Player.h"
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
    levels().enterChallenge(id);
    // Without his own game saved he may not play.
    if (levels().getCurChallenge()) GameView::singleton()->enterChallenge(id);
    else LoadingLayer::singleton()->hide();
    challengeDesk().requestChallengeAwardData(id);
}

void onExitChallenge(const Value& content) {
    Challenge* level = levels().getCurChallenge();
    const uint32_t id = EventText(content).id();
    levels().exitChallenge(id);
    if (level) GameView::singleton()->exitChallenge(id, level->isSucceed());
}

void onExitCompetition(const Value& content) {
    const Challenge* level = levels().getCurChallenge();
    const uint32_t id = EventText(content).id();
    levels().exitChallenge(id);
    if (level) GameView::singleton()->exitCompetition(id, level->competitionExit);
}

constexpr MessageHandler events[] = {
    {messageEnterChallenge, onEnterChallenge},
    {messageExitChallenge, onExitChallenge},
    {messageExitCompetition, onExitCompetition},
};

} // namespace

constinit const MessageTable challengeEvents = events;
