/*
 * Takes the captain through the levels: the wall where he chooses, the set-up, the level itself
 * and the wheel with its prize, as well as towns, matches, defeat and a silent server. Most rooms
 * begin with openWall, then reach a level through its notice or by opening its set-up directly.
 * Points, coins, notices and endings are often set by hand, so a picture doesn't depend on playing
 * well. The order counts: awards are sent before the wheel needs them, and changes to a running
 * level come after it has begun.
 */
#include <filesystem>
#include <stdexcept>

#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameNotices.h"
#include "controller/RivalMessage.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "foundation/JsonText.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/PackSend.h"
#include "platform/engine/Files.h"
#include "script/ScriptMgr.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "world/MyPlayer.h"

// The levels: their wall in port, the set-up, and the result.

namespace {

// Ids, not the numbers on the notices: the number is the id less 5. So 6 is level 1 and 29 is
// level 24. choose, beginLevel and sendAwards take numbers, while showChallengeInitLayer and
// getChallengeWithID take ids.
constexpr int32_t firstLevel = 6, lastLevel = 29;

void makeCaptain() {
    openEverything();
    Player& captain = player();
    captain.setMoney(84'000);
    GameModel::singleton()->setGold(640);
    captain.getFleet().changeCapacity(2);
    for (const uint32_t type : {121002u, 111001u, 131003u})
        captain.addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type));
    auto officer = std::make_unique<Adjutant>();
    officer->setID(11101);
    officer->setName("Ann O'Hara");
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    // Opens ids 6 to 25 and leaves the last four as they are. The ranks go round: id 6 gets 23 % 4
    // = 3 and a score of 1200, id 7 gets 2 and 800, id 8 gets 1 and 400, and id 9 gets 0 and 0.
    for (int32_t id = firstLevel; id <= lastLevel - 4; ++id) {
        Challenge* level = ChallengeController::singleton()->getChallengeWithID(uint32_t(id));
        level->isLocked = false;
        level->level = (lastLevel - id) % 4;
        level->score = 400 * level->level;
    }
}

void openWall(Album& album) {
    album.beginGame(makeCaptain);
    album.press("Challenges");
    album.play(2);
}

void showWall(Album& album) {
    openWall(album);
    album.save("open");
    // Given straight to the notices, as if the scores had just come from the server.
    notices().onGetChallengeScore({"Mei of the Nine", 42'980, "Ann", 11'240, 12});
    album.play();
    album.save("leaders");
    for (const char* kind : {"All", "Fights", "Trade"}) {
        album.press(kind);
        album.play();
        album.save(std::string("after-") + kind);
    }
    album.press("Voyages");
    // Three notices to a page make eight pages for 24 levels, so seven turns reach the last one
    // from the first.
    for (int page = 0; page < 7; ++page) {
        album.tap({924, 340});
        album.play();
    }
    album.save("locked");
}
const Room wall{"Levels", showWall};

// The level with that number on its notice, from the wall.
void choose(Album& album, int32_t number) {
    // Counts from the first page, so the wall must have just been opened. Number 8 is two pages
    // on, in the middle column at x = 480; number 4 is one page on, at x = 160.
    for (int page = (number - 1) / 3; page > 0; --page) {
        album.tap({924, 340});
        album.play();
    }
    const engine::Point notice{160 + 320 * float((number - 1) % 3), 340};
    album.tap(notice);
    album.play(0.2f);
    // A notice outside the first column takes a second tap: the first one only brings it forward.
    if ((number - 1) % 3 != 0) album.tap(notice);
    album.play(1);
}

void chooseFlagship(Album& album) {
    album.press("Flagship");
    album.play(1);
    // Pressed twice: once to pick the ship and once to settle on it. The second ship and the
    // officer in showSetup go the same way.
    album.press("Gull");
    album.press("Gull");
    album.play(1);
}

void showSetup(Album& album) {
    openWall(album);
    choose(album, 8);
    album.save("setup");
    // Begun without a flagship on purpose, to show the refusal. The choices follow after it.
    album.pressAndSave("Begin", "nobody-chosen");
    album.press("OK");
    album.play(1);
    chooseFlagship(album);
    album.pressAndSave("Second ship", "ships");
    album.press("Tubby");
    album.press("Tubby");
    album.play(1);
    album.pressAndSave("Officer", "officers");
    album.tap({300, 440});
    album.tapAndSave({300, 440}, "chosen");
    album.press("Begin");
    album.play(3);
    album.save("begun");
}
const Room setup{"Level set-up", showSetup};

// The server tells what the wheel may give.
void sendAwards(Album& album, int32_t number) {
    // The chance of an award stands under a key with the level's number, "challenge_4" for level
    // 4, so the key and challenge_ID below must agree.
    const std::string weight = "challenge_" + std::to_string(number);
    const struct {
        const char* type;
        int32_t count, id;
    } awards[] = {{"coin", 5000, 0}, {"coin", 25'000, 0}, {"gold", 10, 0}, {"prop", 1, 1001}, {"part", 1, 5001}};
    std::vector<JsonText> list;
    // Fills the 14 fields of the wheel by going round the five awards: the first four come three
    // times each and the part twice. All have the weight 1, so none is likelier than another
    // field.
    for (size_t i = 0; i < 14; ++i) {
        const auto& award = awards[i % std::size(awards)];
        list.push_back({{"type", award.type}, {"count", award.count}, {"award_id", award.id}, {weight, 1}});
    }
    album.reply(6, 2, {{"challenge_ID", number}, {"awardlist", list}});
}

// Chooses no flagship, so it suits only levels that begin without one, such as 4.
void beginLevel(Album& album, int32_t number) {
    openWall(album);
    choose(album, number);
    album.press("Begin");
    album.play(4);
}

void showResult(Album& album) {
    beginLevel(album, 4);
    album.save("town");
    // Sent before the level is won, so that the wheel has its fields when it appears. showTroubles
    // leaves this out.
    sendAwards(album, 4);
    // Enough to win level 4, whose goal is money; showTowns wins it with the same sum.
    player().addCoins(90'000);
    album.play(4);
    album.save("points");
    album.play(5);
    album.save("wheel");
    album.press("Turn it!");
    album.play(0.3f);
    album.save("turning");
    // Waits for the button instead of a fixed time, since how long the wheel turns isn't settled
    // here.
    album.playUntil([&] { return album.says("Take it"); });
    album.save("prize");
    album.press("Again");
    album.play();
    album.save("again");
    album.press("Yes");
    // Gives the new turn a moment to start, so the wait below is for its prize and not for the one
    // before.
    album.play();
    album.playUntil([&] { return album.says("Take it"); });
    album.press("Take it");
    album.play();
    album.save("taking");
    album.pressAndSave("Yes", "taken");
    album.play(4);
    album.save("back");
    album.tap({908, 586});
    album.play(2);
    album.save("port");
}
const Room result{"Level result", showResult};

// Each of the levels that are played in towns: he lands there, and wins.
void showTowns(Album& album) {
    // Each level with the deed that wins it. The lambdas capture nothing, so they fit a plain
    // function pointer and are run only once the level has begun.
    const struct {
        int32_t number;
        void (*win)();
    } towns[] = {
        {4, [] { player().addCoins(90'000); }},
        {11, [] { player().addCoins(100'000); }},
        {12,
         [] {
             // Level 12 wants goods in the hold: room and a further ship come first, then four
             // kinds of goods. The desk is told last, so it counts all of them.
             player().getFleet().changeCapacity(2);
             player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(114010));
             for (const uint32_t goods : {2001, 2002, 2003, 2004}) player().addCargo(goods, 5, 1);
             challengeDesk().onAddCargo();
         }},
        {23, [] { player().addCoins(1'800'000); }},
    };
    openWall(album);
    for (const auto& town : towns) {
        const std::string name = std::to_string(town.number);
        // Opens the set-up without the wall, by id: level 4 is 9, 11 is 16, 12 is 17 and 23 is 28.
        GameView::singleton()->city()->showChallengeInitLayer(uint32_t(town.number) + 5);
        album.play(1);
        album.save(name + "-setup");
        album.press("Begin");
        album.play(4);
        album.save(name + "-town");
        sendAwards(album, town.number);
        town.win();
        album.play(10);
        album.save(name + "-won");
        album.tap({908, 586});
        album.play();
        album.press("Yes");
        album.play(2);
        album.save(name + "-back");
        // This box doesn't come up after each level, so it is pressed only when it is there.
        if (album.says("OK")) album.press("OK");
        album.play(1);
    }
}
const Room towns{"Level towns", showTowns};

// Elderfirth has the next level for him, and aunt Hattie's bill for lunch.
void showNews(Album& album) {
    constexpr uint32_t elderfirth = 2016;
    album.beginGame(makeCaptain);
    ScriptMgr* scripts = ScriptMgr::singleton();
    scripts->initialize();
    // Names are compared as text: scripts that sort before "s2600" count as ended, and those from
    // "s2600" on are still to come. The scripts must be initialized first, or there is no list to
    // go through.
    for (ScriptMgr::Script& each : scripts->scripts) each.ended = each.name < "s2600";
    // Id 7 is level 2. With it passed, the town has something new to tell.
    ChallengeController::singleton()->getChallengeWithID(7)->passed = true;
    // He has to be at sea before the message lets him arrive at the town.
    album.setSail();
    BWPostMessage(messageArriveAtCity, StringObjectWithFormat("%u", elderfirth));
    album.play(0.3f);
    album.save("arriving");
    album.playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::City; });
    album.play(2);
    album.save("open");
    album.press("OK");
    album.playUntil([&] { return album.says("Pay the bill"); });
    album.play(1);
    album.save("bill");
    scripts->release();
}
const Room news{"Level news", showNews};

// What a town has for him during a level, and the way out to sea.
void showTownLife(Album& album) {
    openWall(album);
    GameView::singleton()->city()->showChallengeInitLayer(28);
    album.play(1);
    album.press("Begin");
    album.play(5);
    // The house is the name the port knows it by, the door the button to press inside. An empty
    // door means that nothing is opened there.
    const struct {
        const char *house, *door;
    } houses[] = {{"trade", "Trade"}, {"ship", "Buy"}, {"government", ""}};
    for (const auto& each : houses) {
        GameView::singleton()->city()->hideCityWithNext(each.house);
        album.play(2);
        if (*each.door) album.pressAndSave(each.door, each.house);
        // Closes what the door opened. Without a door there is nothing to close, and the tap is
        // left out.
        if (*each.door) album.tap({908, 580});
        album.play(1);
        album.tap({900, 50});
        album.play(2);
    }
    album.press("Set sail");
    album.play(2);
    album.save("leaving");
}
const Room townLife{"Level town life", showTownLife};

// He lands in every one of them, and comes back, whether he has won or not.
void showEach(Album& album) {
    openWall(album);
    for (int32_t id = firstLevel; id <= lastLevel; ++id) {
        GameView::singleton()->city()->showChallengeInitLayer(uint32_t(id));
        album.play(1);
        // Pictures bear the level's number: id 6 gives "1-setup" and id 29 gives "24-setup".
        album.save(std::to_string(id - firstLevel + 1) + "-setup");
        // Some levels ask for a flagship and some don't; pressing for one that isn't offered would
        // find no button.
        if (album.says("Flagship")) chooseFlagship(album);
        album.press("Begin");
        album.play(5);
        album.save(std::to_string(id - firstLevel + 1));
        Challenge* level = ChallengeController::singleton()->getCurChallenge();
        if (!level) throw std::runtime_error("has not begun");
        // Even ids are won and odd ones lost, so 6 is won, 7 lost and so on, and both ways home
        // are gone through.
        level->finish(id % 2 == 0);
        album.play(4);
        if (id % 2 == 0) {
            // Only a level that was won stops at the result. The way back from there is called
            // directly, without turning the wheel.
            album.playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::Result; });
            GameView::singleton()->ChallengeEndReturn2(uint32_t(id));
        }
        album.playUntil([] { return GameView::singleton()->city() != nullptr; });
        // At home it may be another season, which is shown first.
        album.play(6);
        if (album.says("OK")) album.press("OK");
        album.play();
    }
}
const Room each{"Level each", showEach};

// A touch on the port brings him there; then the hounds come.
void showWine(Album& album) {
    constexpr uint32_t vineyards = 1021;
    openWall(album);
    GameView::singleton()->city()->showChallengeInitLayer(15);
    album.play(1);
    chooseFlagship(album);
    album.press("Begin");
    album.play(6);
    const City* port = CCityManager::singleton()->GetCity(vineyards);
    MyPlayer* ship = GameModel::singleton()->getMyPlayer();
    // Puts the ship 230 away from the port, near enough for its name to be on the screen, but with
    // the landing still to come.
    ship->position = port->getPort() + engine::Point{0, -230};
    album.play(1);
    album.save("before");
    album.press(port->getName());
    // The wine is aboard as soon as the hold isn't empty, so this waits for the landing, however
    // long the sailing takes.
    album.playUntil([] { return !player().getCargo().empty(); });
    album.play();
    album.save("loaded");
    // The robbery is announced by hand, so no hounds need to catch him first.
    notices().challenge_15_tips({.kind = _Challenge15_tips::robbed});
    album.play(1);
    album.save("robbed");
    album.tap({480, 60});
    album.play(1);
    album.tapAndSave({150, 70}, "goal");
}
const Room wine{"Level wine", showWine};

// A rival tells how far he is. Nobody can be invited yet, so the level becomes a match when it has begun.
void showMatch(Album& album) {
    openWall(album);
    // The seconds are what each level needs before it is under way; the battle takes 15, the
    // others 8.
    const struct {
        uint32_t id;
        const char* name;
        float begins;
    } matches[] = {{15, "wine", 8}, {16, "coins", 8}, {7, "dig", 8}, {23, "battle", 15}};
    for (const auto& match : matches) {
        BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,0,0,1,-1", match.id));
        album.play(0.1f);
        Challenge* level = ChallengeController::singleton()->getCurChallenge();
        if (!level) throw std::runtime_error("has not begun");
        // Set only once the level is the current one. Entering it again then builds the screen as
        // for a match, and the rival's 7 has a place to be shown.
        level->inMatch = true;
        GameView::singleton()->enterChallenge(match.id);
        album.play(match.begins);
        notices().eventGameCenterOtherData({7});
        album.play();
        album.save(match.name);
        // Ends the match as lost, so that the next one begins from the port again.
        level->finish(false);
        album.play(4);
        album.playUntil([] { return GameView::singleton()->city() != nullptr; });
        album.play(6);
        if (album.says("OK")) album.press("OK");
        album.play();
    }
    // Ends the first match of the table, id 15, as a competition, so that the words to the rival
    // can be seen.
    GameView::singleton()->exitCompetition(matches[0].id, 1);
    album.play(6);
    notices().eventGameCenterSelf({});
    album.play(1);
    album.save("regards");
}
const Room match{"Level match", showMatch};

// Given up, and back at the wall.
void showDefeat(Album& album) {
    beginLevel(album, 4);
    album.tapAndSave({150, 70}, "asked");
    album.pressAndSave("Give up", "lost");
    album.play(4);
    album.save("back");
}
const Room defeat{"Level lost", showDefeat};

// Given up, and his log is gone.
void showRats(Album& album) {
    beginLevel(album, 4);
    PackSend::singleton()->setUDID("the captain");
    // The log goes after the level has begun and before it is given up, so it is the way home that
    // finds nothing to read.
    for (const auto& entry : std::filesystem::directory_iterator(engine::Files::writablePath()))
        if (entry.path().extension() == ".sav") std::filesystem::remove(entry.path());
    album.tap({150, 70});
    album.play();
    album.press("Give up");
    album.play(2);
    album.save("harbour");
}
const Room rats{"Level log gone", showRats};

// Nobody can be invited yet, so the competition's end is called.
void showCompetition(Album& album) {
    openWall(album);
    Challenge* level = ChallengeController::singleton()->getChallengeWithID(16);
    // Must be set before the competition's end is called, which shows the points. Together they
    // make 660.
    level->partScores = {420, 180, 60};
    GameView::singleton()->exitCompetition(16, 1);
    album.play(6);
    album.save("points");
    album.play(4);
    album.save("outcome");
    album.pressAndSave("Once more", "again");
}
const Room competition{"Level competition", showCompetition};

// Won with few stars, and with many.
void showStars(Album& album) {
    openWall(album);
    Challenge* level = ChallengeController::singleton()->getChallengeWithID(firstLevel);
    // Level 1 is id 6, the firstLevel used below, so the wheel finds its fields.
    sendAwards(album, 1);
    // From no points to many, each time as a win. The points all lie in the first part, so the sum
    // is the number in the picture's name.
    for (const int64_t points : {0, 600, 1280, 1400}) {
        level->partScores = {points, 0, 0};
        GameView::singleton()->exitChallenge(firstLevel, true);
        album.play(points == 0 ? 6.5f : 8);
        album.save(std::to_string(points));
    }
    // His bag is full.
    while (player().addProperty(1001, false, 1)) {
    }
    album.press("Turn it!");
    // Coins and gold need no room, so a turn may end without trouble. Then the level is won and
    // the wheel turned again, until a prize meets the full bag and the game says so.
    while (true) {
        album.play(1);
        album.playUntil([&] { return album.says("Take it"); });
        album.press("Take it");
        album.play();
        album.press("Yes");
        album.play(1);
        if (album.says("full")) break;
        GameView::singleton()->exitChallenge(firstLevel, true);
        album.play(8);
        album.press("Turn it!");
    }
    album.save("bag-full");
    album.pressAndSave("Yes", "bag");
}
const Room stars{"Level stars", showStars};

// The server is silent.
void showTroubles(Album& album) {
    beginLevel(album, 4);
    // Won as in showResult, but no awards were sent, so the wheel has nothing to offer.
    player().addCoins(90'000);
    album.play(5);
    album.save("no-awards");
    // With the five seconds before, this makes 21 in all, after which the game no longer waits and
    // he can go back.
    album.play(16);
    album.save("patience-over");
    album.tap({908, 586});
    album.play(2);
    album.save("back");
}
const Room troubles{"Level troubles", showTroubles};

} // namespace
