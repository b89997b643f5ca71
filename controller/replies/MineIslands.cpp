/*
 * Applies the server's answers about mines to the shared MineIslandMgr and ResourceFight and tells
 * the listeners what came of them. Answers about one mine pass through the island manager first,
 * and without an island from it they end there. What follows depends on the operation the player
 * still waits for, or on the purpose that a query carries.
 */
#include "controller/GameNotices.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "online/PackSend.h"
#include "platform/engine/Value.h"
#include "world/MineIslandMgr.h"
#include "world/ResourceFight.h"

// The mine islands, and what the player may do with them.

using engine::Value;

namespace {

void onResourceFightAllMine(const Value& answer) {
    // Takes the place of a single mine's id in the event, so -1 tells the listeners that no one
    // island is meant.
    constexpr int32_t all = -1;
    MineIslandMgr::singleton()->initAllMineIslands(answer);
    notify(ObserverKind::MineOccupyQuaryResult, &GameListener::eventMineStateUpdate, all);
}

// A match sets the type back to _resOpNone, so an answer that finds no operation waiting, or one
// of the other kind, goes back to the server as a failed fight with the island's grade, mine and
// occupier.
void onFightAnswer(const Value& answer, resOpType wanted, void (GameListener::*event)(int32_t)) {
    const MineIsland* island = MineIslandMgr::singleton()->initFightMineIsland(answer);
    if (!island) return;
    ResourceFight* fight = ResourceFight::singleton();
    if (fight->getOpType() == wanted) {
        fight->setOpType(_resOpNone);
        notify(ObserverKind::MineOccupyChallengeResult, event, island->getMineID());
    } else {
        // He has given up waiting, and nobody else may fight there meanwhile.
        PackSend::singleton()->sendResourceFightFailed(island->getGrade(), island->getMineID(),
                                                       island->occupier.roleID);
    }
}

void OnResourceFightChallengeMine(const Value& answer) {
    onFightAnswer(answer, _resOpOccupy, &GameListener::eventMineOccupyChallengeResult);
}

void OnResourceFightGrabMine(const Value& answer) {
    onFightAnswer(answer, _resOpGrab, &GameListener::eventMineGrabResult);
}

// The answer's queryType picks the path: a query to show the mine ends in an event, one before
// evacuating goes on in ResourceFight. Any other purpose leaves it at the refreshed island.
void OnResourceFightQueryMine(const Value& answer) {
    const MineIsland* island = MineIslandMgr::singleton()->initFightMineIsland(answer);
    if (!island) return;
    ResourceFight* fight = ResourceFight::singleton();
    const int32_t id = island->getMineID(), purpose = answer["queryType"].toInt();
    if (purpose == _queryToShow) {
        notify(ObserverKind::MineOccupyQuaryResult, &GameListener::eventMineOccupyQuaryResult, id);
        fight->setOpType(_resOpNone);
    } else if (purpose == _queryBeforeEvacuate) {
        fight->onMineEvacuateQuaryResult(id);
        notices().updateIslandState(id);
    }
}

constexpr MessageHandler replies[] = {
    {15, 2, onResourceFightAllMine},
    {15, 3, OnResourceFightChallengeMine},
    {15, 7, OnResourceFightQueryMine},
    {15, 9, [](const Value& answer) { ResourceFight::singleton()->onPlayerResFightInfoReslut(answer); }},
    {15, 13, OnResourceFightGrabMine},
};

} // namespace

constinit const MessageTable mineReplies = replies;
