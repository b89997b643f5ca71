#include "tests/first_months/Months.h"

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/GameController.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "foundation/JavaCalls.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "platform/engine/Director.h"
#include "script/ScriptMgr.h"
#include "tests/Routine.h"
#include "ui/frame/GameView.h"
#include "world/PirateShipMgr.h"

namespace {

using engine::Point;

constexpr uint32_t harrowmouth = 2013, ironstrand = 2014;
constexpr uint32_t sailcloth = 1503, ale = 1801, iron = 2002, timber = 2001, lead = 2004;
constexpr uint32_t fishwifesScrap = 4001, begPardon = 431001, ninthLevel = 9;
constexpr Point fishwifesCross{4160, 2240};

GameController* game() { return GameController::singleton(); }

std::string entry(const std::string& what) {
    const std::string place = isIn(GameView::Screen::City) ? game()->gameCity().name : "At sea";
    return StringWithFormat("Day %d, %s, %s coins: ", game()->gameDate().days, place,
                            FormatNumber(game()->gamePlayer().coins)) +
           what;
}

// Faster than the clock: nobody watches.
void passUntil(const std::function<bool()>& isSo) {
    constexpr int patience = 30 * 600;
    for (int frames = 0; !isSo(); ++frames) {
        expect(frames < patience, "waits in vain");
        engine::Director::singleton().step(1.0f / 30);
    }
}

// --- Coming and going ---

std::string beginGame() {
    logIn();
    expect(game()->isNewGame(), "somebody has played here");
    // No story is told, so what it opens is open.
    ScriptMgr::singleton()->release();
    for (int32_t i = 0; i < int32_t(Function::count); ++i) FunctionMgr::singleton()->setOpen(Function(i));
    enterGame();
    return entry("a new game, and an empty purse.");
}

std::string goOn() {
    logIn();
    expect(!game()->isNewGame(), "his game is gone");
    ScriptMgr::singleton()->release();
    enterGame();
    return entry("goes on where he was, with " + possessions() + ".");
}

// --- In port ---

std::string takeRelief() {
    expect(game()->needReliefInCity(), "he gets nothing");
    const int32_t coins = game()->playerGetReliefInCity();
    return entry("gets " + FormatNumber(coins) + " coins of relief money.");
}

std::string buyShip() {
    expect(game()->buyShipAtIndex(0) == 0, "no ship is for sale");
    supplyCrew();
    return entry("buys a " + game()->gameShipAtIndex(0).name + ", and hires " +
                 std::to_string(game()->gameFleet().sailor) + " sailors.");
}

std::string trade(const std::vector<uint32_t>& wishes) {
    const int64_t before = game()->gamePlayer().coins, cost = sellCargo();
    const int64_t earned = game()->gamePlayer().coins - before;
    const std::string bought = fillHold(wishes, 1500);
    supplyCrew();
    return entry((earned > 0 ? "sells his cargo for " + FormatNumber(earned) + " coins; it had cost " +
                                   FormatNumber(cost) + ". "
                             : "") +
                 (bought.empty() ? "" : "Buys " + bought + "."));
}
std::string sell() { return trade({}); }
std::string buyForIronstrand() { return trade({sailcloth, ale}); }
// For a hoy that he builds himself.
std::string buyMetal() { return entry("Buys " + fillHold({lead, iron}, 1500, 6) + "."); }

std::string hireOfficer() {
    const int32_t cheapest = cheapestOfficer();
    const _GameAdjutant guest = game()->gameEnlistAdjutantAtIndex(cheapest);
    expect(guest.id != 0 && guest.price <= game()->gamePlayer().coins, "nobody comes along");
    game()->doEnlistAdjutant(cheapest, _AdjutantEnlistCostType(0));
    game()->appointFleetAdjutant(0);
    return entry("hires " + guest.name + " for " + FormatNumber(guest.price) + " coins.");
}

std::string buildShip() {
    expect(game()->buyPaperAtIndex(0) == 0, "there is no blueprint for him");
    const std::string bought = fillHold({timber}, 0, 20);
    std::array<_ShipMakeResult, 10> luck{};
    expect(game()->buildShip(-1, 0, luck) == 0, "can't build with " + bought);
    return entry("builds a " + game()->gameShipAtIndex(game()->numOfBoat() - 1).name + ".");
}

// --- At sea ---

void setSail() {
    BWPostMessage(messageSetSailFromCity);
    passUntil([] { return isIn(GameView::Screen::World); });
}

// He reads what he is told on the way.
bool isUnderWay() {
    if (isIn(GameView::Screen::World) && !game()->isInBattle() && !game()->isSailingActive()) tap({480, 60});
    return !isIn(GameView::Screen::City);
}

std::string sailTo(uint32_t city) {
    if (!isIn(GameView::Screen::World)) setSail();
    BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%u", city));
    passUntil([] { return !isUnderWay(); });
    return entry("arrives, and has food left for " + std::to_string(game()->gameFleet().supply) + " mouths.");
}
std::string sailToIronstrand() { return sailTo(ironstrand); }
std::string sailToHarrowmouth() { return sailTo(harrowmouth); }

// The helm in his own hands: east, until the land is out of his way.
std::string sailByHand() {
    setSail();
    const Point before = game()->gamePlayer().position;
    passUntil([&] {
        isUnderWay();
        game()->myPlayerSailAlong(_DirectionDown);
        return (game()->gamePlayer().position - before).length() > 100;
    });
    game()->myPlayerStopAction();
    return entry("takes the helm himself.");
}

// Before his bow, and with an answer to his orders.
int32_t meetPardon() {
    const Point ship = game()->gamePlayer().position;
    return PirateShipMgr::singleton()->addStoryPirate(begPardon, ship + Point{80, 0}, ship, 1);
}

void giveOrders() {
    if (game()->getBattleState() != _BattleOrders) return;
    for (BattleShip* ship : BattleScene::singleton()->side(_CampPlayer).live()) ship->pirateAttackAI();
    game()->SetBattleState(_BattlePlanning);
}

void beginBattle() {
    BWPostMessage(messageEncounterManual, StringObjectWithFormat("%d@%d", meetPardon(), int32_t(ShipKind::Pirate)));
    passUntil([] { return game()->isInBattle(); });
}

std::string fight() {
    beginBattle();
    passUntil([] { return giveOrders(), game()->GetBattleOverType() != _OverNotYet; });
    const bool won = game()->GetBattleOverType() == _OverWon;
    // What he is told, and what it has brought.
    passUntil([] { return tap({480, 60}), tap({900, 578}), !game()->isInBattle() && game()->isSailingActive(); });
    return entry(std::string(won ? "beats" : "is beaten by") + " the Beg Pardon, by his own orders.");
}

std::string letFight() {
    const int32_t slot = meetPardon();
    BWPostMessage(messageEncounterAuto, StringObjectWithFormat("%d@%d", slot, int32_t(ShipKind::Pirate)));
    play(0.5f);
    passUntil([] { return isUnderWay(), game()->isSailingActive(); });
    return entry("leaves the next one to his officer.");
}

std::string dig() {
    player().addProperty(fishwifesScrap, false, 1);
    game()->myPlayerAutoSail(fishwifesCross);
    passUntil([] { return isUnderWay(), (game()->gamePlayer().position - fishwifesCross).length() < 30; });
    constexpr int32_t digBegins = 2;
    int tries = 0;
    while (game()->exploreAtSea(fishwifesCross).result != digBegins) expect(++tries < 20, "finds no ground");
    digAllGround([] {});
    const bool found = game()->checkExcavationFinish() == 1;
    game()->quitExcavation();
    return entry(found ? "digs up a treasure." : "digs, and finds nothing.");
}

// --- A level ---

std::string playLevel() {
    const std::string before = possessions();
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,-1,-1,-1,-1", ninthLevel));
    passUntil([] { return game()->isInChallenge(); });
    play(1);
    const std::string inside = possessions();
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", ninthLevel));
    passUntil([] { return !game()->isInChallenge(); });
    play(1);
    expect(possessions() == before, "had " + before + ", and has " + possessions());
    return entry("plays a level, with " + inside + " there, and has his own game back: " + before + ".");
}

// --- What goes wrong ---

std::string saveOnAndOn() {
    for (;;) {
        player().addCoins(1);
        game()->saveRecord();
    }
}

std::string beginStorm() {
    setSail();
    beginBattle();
    return entry("meets the Beg Pardon again.");
}

std::string beThrownOut() {
    waitUntil([] { return game()->getGameState() == 0; });
    return "Thrown out of his game, in the middle of a battle.";
}

std::string save() {
    expect(game()->canSaveRecord() && game()->saveRecord(), "can't save");
    const engine::Value result = hearAfter([] { game()->uploadAllRecord(false); });
    expect(result.toInt() == 0, "the harbour refuses his record: " + std::to_string(result.toInt()));
    storeStringToXMLJNI("possessions", possessions());
    return entry("saves, and the harbour has a copy of " + possessions() + ".");
}

std::string findGame() {
    const std::string line = goOn();
    const std::string before = reStoreStringToXMLJNI("possessions", "nothing");
    expect(possessions() == before, "has " + possessions() + " instead of " + before);
    return line;
}

constexpr Deed month[] = {
    {Ann, "", beginGame},
    {Ann, "", takeRelief},
    {Ann, "", buyShip},
    {Ann, "", buyForIronstrand},
    {Ann, "", sailToIronstrand},
    {Ann, "", sell},
    {Ann, "", hireOfficer},
    {Ann, "", takeRelief},
    {Ann, "", buyMetal},
    {Ann, "", sailToHarrowmouth},
    {Ann, "", buildShip},
    {Ann, "", sailByHand},
    {Ann, "", fight},
    {Ann, "", letFight},
    {Ann, "", dig},
    {Ann, "", sailToHarrowmouth},
    {Ann, "", playLevel},
};
constexpr Deed going[] = {{Ann, "", goOn}};
constexpr Deed storm[] = {{Ann, "", beginStorm}};
constexpr Deed exile[] = {{Ann, "", beThrownOut}};
constexpr Deed home[] = {{Ann, "", goOn}, {Ann, "", save}};
constexpr Deed device[] = {{Ann, "", findGame}};

} // namespace

constinit const std::span<const Deed> firstMonth = month, afterTheKill = going, intoTheStorm = storm,
                                      throwingOut = exile, afterTheStorm = home, onTheNewDevice = device;
constinit const Deed savingOnAndOn{Ann, "", saveOnAndOn};
