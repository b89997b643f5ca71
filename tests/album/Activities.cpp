/*
 * Photographs the activity pages, the sale, the daily awards, the bonus list, the notice and the
 * VIP house. The Room constants enter their functions in Room::all while the program starts. A
 * function begins a game with makeCaptain, opens its page, feeds in the server's answers and then
 * presses and saves. The order of answers and presses matters, because some pictures show a page
 * before its answer and others after it.
 */
#include "controller/GameClock.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/CVipManager.h"
#include "online/LoginActivity.h"
#include "online/SailFundActivity.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "tests/album/Harbour.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "ui/shop/ActivityLayer.h"
#include "ui/toolkit/CurrentLayer.h"

// What runs today, and the table of those who buy gold.

namespace {

// Seconds since 1970. A fixed moment keeps the pictures independent of the real clock, and
// showDays counts its days from here.
constexpr int32_t today = 1'700'000'000;

// Handed to Album::beginGame, which runs it before the port is entered.
void makeCaptain() {
    openEverything();
    player().setMoney(84'000);
    player().setPrestige(900);
    GameModel::singleton()->setGold(320);
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    player().addMaterialProperty(5101, 41);
    gameClock().setServerTime(today);
}

// The game must be in the city here. The two seconds let the house come up before anything is
// pressed.
void enter(Album& album, const char* house) {
    GameView::singleton()->city()->hideCityWithNext(house);
    album.play(2);
}

void showActivities(Album& album) {
    album.beginGame(makeCaptain);
    harbourAnswers(album, 17, 4);
    SailFundActivity::singleton()->setIsBuyed(false);
    enter(album, "activity");
    // This answer follows once the page is open, while the one for 17, 4 was given before
    // entering.
    harbourAnswers(album, 16, 7);
    album.play(0.5f);
    album.save("barter");
    album.press("Admiral's sea chest");
    album.play(1);
    harbourAnswers(album, 14, 3);
    album.save("barter-box");
    album.tap({706, 534});
    album.play(1);
    album.pressAndSave("Exchange", "barter-refused");
    album.press("OK");
    album.play(1);
    album.tapAndSave({838, 450}, "barter-question");
    album.pressAndSave("Yes", "barter-done");
    album.play(3);
    album.press("Herring Sunday");
    album.play(0.5f);
    album.save("words");
    album.drag({150, 120}, {150, 500});
    album.play(2);
    album.press("The sail funds");
    album.play(0.5f);
    album.save("sail-fund");
    album.pressAndSave("Buy", "sail-fund-question");
}
const Room activities{"Activities", showActivities};

void showSale(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "activity");
    album.press("Hot sale");
    album.play(0.5f);
    harbourAnswers(album, 18, 2);
    album.save("offers");
    // The words need only be a part of the label: a row with "Was: 200" would match as well, and
    // the last one drawn gets the finger.
    album.pressAndSave("Was: 20", "question");
    album.pressAndSave("Yes", "bought");
}
const Room sale{"ActivitiesSale", showSale};

void showDays(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "activity");
    album.press("Each day");
    album.play(0.5f);
    album.save("waiting");
    harbourAnswers(album, 16, 1);
    // The clock goes back to the fixed moment after the answer, so the first day's picture starts
    // from a known time.
    gameClock().setServerTime(today);
    album.play(0.5f);
    album.save("first");
    album.tapAndSave({800, 442}, "taken");
    album.tapAndSave({110, 130}, "last-box");
    album.tap({706, 519});
    album.play(4);
    for (const int32_t level : {2, 4}) {
        // The last award lies one day before the new time. For level 2 the clock stands at today +
        // 172'800 and the award at today + 86'400, and the picture is called day-3; level 4 gives
        // day-5.
        gameClock().setServerTime(today + 86'400 * level);
        LoginActivity::singleton()->setLevel(level);
        LoginActivity::singleton()->setLastAwardTime(today + 86'400 * (level - 1));
        // Going to another page and back enters the daily page anew, now with the changed level
        // and times.
        album.press("Today");
        album.play(0.5f);
        album.press("Each day");
        album.play(0.5f);
        album.save("day-" + std::to_string(level + 1));
    }
}
const Room days{"ActivitiesDays", showDays};

void showBonus(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "activity");
    album.press("Bonus");
    album.play(0.5f);
    album.save("nothing");
    album.press("Today");
    album.play(0.5f);
    // The list arrives while another page is open, so "nothing" shows the page without it and
    // "list" shows it on the second visit.
    harbourAnswers(album, 16, 2);
    album.press("Bonus");
    album.play(0.5f);
    album.save("list");
    album.tapAndSave({300, 420}, "awards");
    album.tap({706, 519});
    album.play(1);
    // Activities 1 and 4 are reported separately, and each reply plays one frame before the next
    // is posted.
    album.reply(16, 3, {{"activityid", 1}, {"result", 1}});
    album.reply(16, 3, {{"activityid", 4}, {"result", 1}});
    album.play(0.5f);
    album.save("due");
    album.tap({818, 470});
    album.reply(16, 4, {{"activityid", 1}, {"result", 1}});
    album.play(1);
    album.save("taken");
    album.play(3);
    album.tapAndSave({300, 420}, "four-awards");
}
const Room bonus{"ActivitiesBonus", showBonus};

// On the first day of a new game.
void showNotice(Album& album) {
    album.beginGame(makeCaptain);
    const auto notice = engine::make<ActivityLayer>();
    // The layer is put up by hand and not through enter, so the city is not told to hide for it.
    currentLayer()->addChild(notice, 70);
    notice->show();
    harbourAnswers(album, 16, 1);
    album.play(1);
    album.save("page");
    album.tapAndSave({908, 586}, "closed");
}
const Room notice{"ActivitiesNotice", showNotice};

void showVip(Album& album) {
    album.beginGame(makeCaptain);
    CVipManager* vip = CVipManager::singleton();
    // Empty base data makes the first picture; the answer for 17, 4 comes only after that visit.
    vip->initBaseData({});
    enter(album, "vip");
    album.save("closed");
    album.tap({908, 586});
    album.play(2);
    harbourAnswers(album, 17, 4);
    const struct {
        const char* name;
        int32_t level, gold;
    } captains[] = {{"new", 0, 12}, {"ready", 2, 800}, {"highest", 6, 9000}};
    for (const auto& captain : captains) {
        // Level and gold are set before the house is entered, so the page opens with them. The tap
        // at the end of the round leads back to the city, where the next enter has to start.
        vip->setPlayerVipLevel(captain.level);
        vip->setGoldTotal(captain.gold);
        enter(album, "vip");
        album.save(captain.name);
        if (captain.level == 2) {
            album.pressAndSave("Rise", "risen");
            album.press("OK");
            album.play(1);
        }
        album.tap({908, 586});
        album.play(2);
    }
}
const Room vip{"VIP", showVip};

} // namespace
