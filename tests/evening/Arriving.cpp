/*
 * Begins the evening for both captains, and later brings Ann back to a game that her device has
 * lost. Each function is a step inside one captain's game; the two tables give the steps their
 * order and say who takes them. A step waits for what the server sends, throws if it doesn't come,
 * and otherwise answers with a line on the result.
 */
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/JavaCalls.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/CLeaderRank.h"
#include "online/CVipManager.h"
#include "online/TodayActivity.h"
#include "platform/engine/Director.h"
#include "platform/engine/Node.h"
#include "script/ScriptMgr.h"
#include "tests/evening/Deed.h"
#include "tests/evening/Finger.h"

namespace {

std::string findHarbour() {
    logIn();
    return playerDesk().socialPlayer() + ", role " + std::to_string(playerDesk().getPlayerRoleID());
}

// A new game has begun. She gets a sloop.
std::string enterGame() {
    const GameModel* model = GameModel::singleton();
    expect(recordDesk().isNewGame(), "the game is not new");
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    player().getFleet().changeSailor(9);
    player().getFleet().changeSupply(600);
    // The captains have an evening for each other. They know the whole story.
    for (ScriptMgr::Script& script : ScriptMgr::singleton()->scripts) script.ended = true;
    recordDesk().setNewGame(false);
    for (const Function door : {Function::Social, Function::DefendActive}) FunctionMgr::singleton()->setOpen(door);
    // Sent only when ship, crew, story and doors are set, so that whoever hears the message finds
    // the new game complete. Gold, VIP state and activities are waited for afterwards, as the
    // answer below reads them.
    BWPostMessage(messageEnterGame);
    waitUntil([&] { return model->getGold() > 0; });
    waitUntil(
        [] { return CVipManager::singleton()->isVipOpen() && TodayActivity::singleton()->GetActivityAmount(); });
    return std::to_string(TodayActivity::singleton()->GetActivityAmount()) + " activities this week, and " +
           std::to_string(model->getGold()) + " gold for a new captain";
}

// On the launch screen, before she goes on board.
std::string readBoard() {
    constexpr engine::Point boards{86, 158};
    const CLeaderRank* ranks = CLeaderRank::singleton();
    finger().play(1);
    finger().tap(boards);
    pressWhenThere("Fleet");
    waitUntil([&] { return ranks->GetRankeCount(_RankeForce) > 0; });
    // The best come first.
    for (int pages = 0; pages < 5 && !finger().says("Bob Reef"); ++pages) {
        finger().drag({600, 120}, {600, 380}, 1);
        finger().play(1);
    }
    waitToRead("Bob Reef");
    takePicture("reads the boards");
    closeScreen();
    return "own place " + std::to_string(ranks->GetNowRanke(_RankeForce)) + " of " +
           std::to_string(ranks->GetPeopleCount(_RankeForce));
}

std::string findGame() {
    expect(!recordDesk().isNewGame(), "a new game has begun");
    BWPostMessage(messageEnterGame);
    waitUntil([] { return TodayActivity::singleton()->GetActivityAmount() > 0; });
    // The device has forgotten all but what the app's Java part keeps.
    const std::string before = reStoreStringToXMLJNI("possessions", "nothing");
    // The kept text was written by upload and spend in the comparing chapter, which therefore has
    // to run earlier. Without it "nothing" is compared, and the step fails.
    expect(possessions() == before, "has " + possessions() + " instead of " + before);
    return possessions();
}

// Both log in before either enters the game.
constexpr Deed deeds[] = {
    {Ann, "logs in", findHarbour},
    {Bob, "logs in", findHarbour},
    {Ann, "enters the game, and hears what is going on", enterGame},
    {Bob, "enters the game, and hears what is going on", enterGame},
};

constexpr Deed returning[] = {
    {Ann, "logs in", findHarbour},
    {Ann, "reads who has the strongest fleet", readBoard},
    {Ann, "finds her game", findGame},
};

} // namespace

// constinit has the spans filled before any code runs, so another file can read them however the
// files are initialised.
constinit const std::span<const Deed> arriving = deeds, comingBack = returning;
