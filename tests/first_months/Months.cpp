/*
 * Tells the later life of a captain as tables of deeds, each a function that acts in the game,
 * checks the outcome with expect() and returns a line for his log. Within a table the order
 * counts, because a deed starts from the port, cargo and purse that the one before has left.
 * Between tables only what was saved remains: the record, the harbour's copy of it, and the
 * possessions that save() writes down and findGame() compares. The first hour is left to the one
 * Newcomer behind captain(); the voyages, the building and the mishaps are played here.
 */
#include "tests/first_months/Months.h"

#include <filesystem>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/GameClock.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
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
#include "platform/engine/Files.h"
#include "tests/Routine.h"
#include "tests/album/Album.h"
#include "tests/album/Newcomer.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/QuestionBox.h"
#include "world/PirateShipMgr.h"

namespace {

using engine::Point;

constexpr uint32_t harrowmouth = 2013, ironstrand = 2014;
constexpr uint32_t iron = 2002, timber = 2001, lead = 2004;
constexpr uint32_t begPardon = 431001, ninthLevel = 9;

std::string entry(const std::string& what) {
    const std::string place = isIn(GameView::Screen::City) ? cityDesk().gameCity().name : "At sea";
    return StringWithFormat("Day %d, %s, %s coins: ", gameClock().gameDate().days, place,
                            FormatNumber(playerDesk().gamePlayer().coins)) +
           what;
}

// Faster than the clock: nobody watches.
void passUntil(const std::function<bool()>& isSo) {
    // Counts frames and not time on a watch: 18000 steps of a thirtieth are ten minutes in the
    // game.
    constexpr int patience = 30 * 600;
    for (int frames = 0; !isSo(); ++frames) {
        expect(frames < patience, "waits in vain");
        engine::Director::singleton().step(1.0f / 30);
    }
}

// His finger, and his ears.
Newcomer& captain() {
    // Both live from the first call to the end of the process. The album stands first because the
    // captain is made from it, and as statics die in reverse order it also outlives him.
    static Album album("");
    static Newcomer captain(album);
    return captain;
}

// --- Coming and going ---

std::string beginGame() {
    logIn();
    expect(recordDesk().isNewGame(), "somebody has played here");
    enterGame();
    return entry("a new game, and an empty purse.");
}

std::string goOn() {
    logIn();
    expect(!recordDesk().isNewGame(), "his game is gone");
    enterGame();
    // A question must be open before the next check means anything: it is while he is being
    // greeted that the ship has to lie still.
    waitUntil([] { return !openQuestions().empty(); });
    expect(!seaDesk().isSailingActive(), "sails on while he is greeted");
    captain().listen();
    return entry("goes on where he was, with " + possessions() + ".");
}

// --- The first hour, as its story leads him ---

std::string findShip() {
    captain().findShip();
    return entry("has a form in three copies, and a hoy that floats.");
}

std::string fillFirstHold() {
    captain().fillHold();
    return entry("puts to sea with " + std::to_string(shipDesk().gameFleet().burden) + " barrels and bales.");
}

std::string findOfficer() {
    captain().findOfficer();
    return entry("has sold them, paid for a chandelier, and hired " + adjutantDesk().gameAdjutantInFleet().name +
                 ".");
}

std::string beatPardon() {
    captain().beatPardon();
    return entry("has beaten a polite pirate by his own orders.");
}

std::string dig() {
    captain().dig();
    return entry("has dug up a ship's bell.");
}

std::string readPage() {
    captain().redeemTicket();
    // The next chapter opens the plans that he wants.
    FunctionMgr::singleton()->setOpen(Function::MerchantPaper1);
    // Comes after setOpen(), so that the store is made up anew with the plans already open;
    // buildShip() later buys the first of them.
    GameModel::singleton()->updateStore();
    return entry("has read a page of his aunt's log.");
}

// --- What he does then ---

void setSail() {
    // Does nothing at sea, so that sailTo() can call it before each leg and the other deeds need
    // not know where he is.
    if (isIn(GameView::Screen::World)) return;
    supplyCrew();
    BWPostMessage(messageSetSailFromCity);
    passUntil([] { return isIn(GameView::Screen::World); });
    captain().listen();
}

std::string sailTo(uint32_t city) {
    // One leg is one order to sail, and 20 are allowed. If a fight leaves him at sea on the first,
    // the second skips the harbour and gives the order again; if he is in the wrong port, he puts
    // to sea from there. In the right port already, he doesn't sail at all.
    constexpr int patience = 20;
    // Who has fought on the way sails on.
    for (int legs = 0; !isIn(GameView::Screen::City) || cityDesk().gameCity().id != city; ++legs) {
        expect(legs < patience, "never arrives in " + cityDesk().gameCityByID(city).name);
        setSail();
        BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%u", city));
        captain().arrive();
    }
    return entry("arrives, and has food left for " + std::to_string(shipDesk().gameFleet().supply) + " mouths.");
}
std::string sailToIronstrand() { return sailTo(ironstrand); }
std::string sailToHarrowmouth() { return sailTo(harrowmouth); }

// For a hoy that he builds himself.
std::string loadMetal() { return fillHold({lead, iron}, 1500, 6); }

std::string buyMetal() {
    // Sold in a statement of its own, before loadMetal() fills the hold again. The purchase
    // happens while the text is put together, so the coins that entry() prints are those left
    // after it.
    const int64_t cost = sellCargo();
    return entry("sells what had cost him " + FormatNumber(cost) + ", and buys " + loadMetal() + ".");
}

std::string buildShip() {
    // Only this answer sends him back to Ironstrand for more metal, five times at most. With any
    // other answer the loop ends, and the check on buildShip() decides whether he has his ship.
    constexpr int32_t lacksMaterial = -1;
    expect(shipDesk().buyPaperAtIndex(0) == 0, "there is no blueprint for him");
    const std::string bought = fillHold({timber}, 0, 20);
    // The sea may have taken some of his metal.
    for (int voyages = 0; voyages < 5 && shipDesk().tryToBuildShip(0) == lacksMaterial; ++voyages) {
        sailTo(ironstrand);
        loadMetal();
        sailTo(harrowmouth);
    }
    std::array<_ShipMakeResult, 10> luck{};
    expect(shipDesk().buildShip(-1, 0, luck) == 0, "can't build with " + bought);
    return entry("builds a " + shipDesk().gameShipAtIndex(shipDesk().numOfBoat() - 1).name + ".");
}

std::string sailByHand() {
    setSail();
    const Point before = playerDesk().gamePlayer().position;
    // Distance ends the loop, not time: the order to sail is given again in each round until he is
    // 100 away from where he began, and a hundred rounds without that are a failure.
    for (int seconds = 0; (playerDesk().gamePlayer().position - before).length() < 100; ++seconds) {
        expect(seconds < 100, "doesn't get away");
        seaDesk().myPlayerSailAlong(_DirectionDown);
        captain().meet();
    }
    seaDesk().myPlayerStopAction();
    return entry("takes the helm himself.");
}

// Before his bow.
int32_t meetPardon() {
    // With the ship at 4000, 2000 the pirate appears at 4080, 2000. The returned slot is what the
    // encounter messages need to name him.
    const Point ship = playerDesk().gamePlayer().position;
    return PirateShipMgr::singleton()->addStoryPirate(begPardon, ship + Point{80, 0}, ship, 1);
}

std::string letFight() {
    setSail();
    // He must be at sea by now, since the pirate is placed by the ship's position. The message
    // joins slot and kind with an @.
    const int32_t slot = meetPardon();
    BWPostMessage(messageEncounterAuto, StringObjectWithFormat("%d@%d", slot, int32_t(ShipKind::Pirate)));
    captain().listen();
    return entry("leaves the next pirate to his officer.");
}

// --- A level ---

std::string playLevel() {
    const std::string before = possessions();
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,-1,-1,-1,-1", ninthLevel));
    passUntil([] { return challengeDesk().isInChallenge(); });
    play(1);
    // Read inside the level only for the log; what counts is that the possessions afterwards are
    // the same text as before it.
    const std::string inside = possessions();
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", ninthLevel));
    passUntil([] { return !challengeDesk().isInChallenge(); });
    play(1);
    expect(possessions() == before, "had " + before + ", and has " + possessions());
    return entry("plays a level, with " + inside + " there, and has his own game back: " + before + ".");
}

// --- What goes wrong ---

std::string saveOnAndOn() {
    // Never returns, so whoever runs this deed has to end the process from outside. Each record
    // differs from the last by one coin.
    for (;;) {
        player().addCoins(1);
        recordDesk().saveRecord();
    }
}

std::string beginStorm() {
    setSail();
    BWPostMessage(messageEncounterManual, StringObjectWithFormat("%d@%d", meetPardon(), int32_t(ShipKind::Pirate)));
    // Returns as soon as the battle has begun and leaves it unfought, so that whatever comes next
    // finds him in the middle of it.
    passUntil([] { return battleDesk().isInBattle(); });
    return entry("meets the Beg Pardon again.");
}

std::string beThrownOut() {
    // Only waits and does nothing to bring it about: the cause has to come from outside or, in
    // loseLog(), from the message posted just before.
    waitUntil([] { return playerDesk().getGameState() == 0; });
    return "Thrown out of his game, in the middle of a battle.";
}

std::string save() {
    expect(recordDesk().canSaveRecord() && recordDesk().saveRecord(), "can't save");
    // The record is saved on board first and uploaded after that; 0 is the harbour's consent. The
    // possessions are written down only when both have gone well, so findGame() compares with
    // something that the harbour has.
    const engine::Value result = hearAfter([] { recordDesk().uploadAllRecord(false); });
    expect(result.toInt() == 0, "the harbour refuses his record: " + std::to_string(result.toInt()));
    storeStringToXMLJNI("possessions", possessions());
    return entry("saves, and the harbour has a copy of " + possessions() + ".");
}

// On board there is nothing to come back to from a level, and no network either. The harbour has what he has saved
// just now.
std::string loseLog() {
    const std::string before = possessions();
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,-1,-1,-1,-1", ninthLevel));
    passUntil([] { return challengeDesk().isInChallenge(); });
    // Spoils each record on board while he is in the level, by setting its length to 100 bytes.
    // The loop variable hides the function entry() until the loop ends.
    for (const auto& entry : std::filesystem::directory_iterator(engine::Files::writablePath()))
        if (entry.path().extension() == ".sav") std::filesystem::resize_file(entry.path(), 100);
    // Must be off before he leaves the level, or the harbour could help him out at once. It stays
    // off for the tap as well, which has to leave him at the launch screen.
    g_NetworkState = false;
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", ninthLevel));
    beThrownOut();
    play(3);
    tap({792, 275});
    play(3);
    expect(isIn(GameView::Screen::Launch), "plays a game that isn't his");
    g_NetworkState = true;
    enterGame();
    // With the network back, the game can come only from the harbour's copy, so equal possessions
    // show that it was used. Saving again then puts a whole record on board.
    expect(possessions() == before, "had " + before + ", and has " + possessions());
    expect(recordDesk().saveRecord() && recordDesk().checkRecord(), "has no log on board");
    return entry("finds rats in his log, and the harbour's copy has " + before + ".");
}

std::string findGame() {
    const std::string line = goOn();
    const std::string before = reStoreStringToXMLJNI("possessions", "nothing");
    expect(possessions() == before, "has " + possessions() + " instead of " + before);
    return line;
}

// The order is that of the story: the metal is bought in Ironstrand, the ship is built from it in
// Harrowmouth, and the last voyage brings him back to port before the level.
constexpr Deed month[] = {
    {Ann, "", beginGame},        {Ann, "", findShip}, {Ann, "", fillFirstHold},     {Ann, "", findOfficer},
    {Ann, "", beatPardon},       {Ann, "", dig},      {Ann, "", readPage},          {Ann, "", sailToHarrowmouth},
    {Ann, "", sailToIronstrand}, {Ann, "", buyMetal}, {Ann, "", sailToHarrowmouth}, {Ann, "", buildShip},
    {Ann, "", sailByHand},       {Ann, "", letFight}, {Ann, "", sailToHarrowmouth}, {Ann, "", playLevel},
};
constexpr Deed going[] = {{Ann, "", goOn}};
constexpr Deed storm[] = {{Ann, "", beginStorm}};
constexpr Deed exile[] = {{Ann, "", beThrownOut}};
// save() has to stand before loseLog(), which destroys the records on board and gets back just
// what the harbour was given.
constexpr Deed home[] = {{Ann, "", goOn}, {Ann, "", save}, {Ann, "", loseLog}};
constexpr Deed device[] = {{Ann, "", findGame}};

} // namespace

// constinit makes sure that the spans are set up before any code runs, so other files may use them
// even while their own statics are being made. The arrays behind them last as long as the program.
constinit const std::span<const Deed> firstMonth = month, afterTheKill = going, intoTheStorm = storm,
                                      throwingOut = exile, afterTheStorm = home, onTheNewDevice = device;
constinit const Deed savingOnAndOn{Ann, "", saveOnAndOn};
