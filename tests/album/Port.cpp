/*
 * Walks through a port, its houses and the things that appear on its quay, with a captain from
 * makeCaptain() in each room. Most steps go through the screen as a player's finger would: enter a
 * house, press a caption, save the picture. Where that would take too long or hang on luck, the
 * model is changed directly, and the screen is then told of it or opened afresh.
 */
#include <algorithm>
#include <set>
#include <utility>

#include "controller/CityCommands.h"
#include "controller/Notify.h"
#include "foundation/Format.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/City.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/album/Album.h"
#include "tests/album/InPort.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"

// The port and its houses.

namespace {

void showPort(Album& album) {
    album.beginGame(makeCaptain);
    album.play(2);
    album.save("open");
    album.pressAndSave("Set sail", "to-sea");
    // The three are paid one after another, and only the sum of it is pictured.
    for (const char* supply : {"Sailors", "Supplies", "Repair"}) album.press(supply);
    album.play(1);
    album.save("all-paid");
}
const Room port{"Port", showPort};

// Each view of a port, and the houses of each people.
void showViews(Album& album) {
    album.beginGame(makeCaptain);
    std::set<int32_t> views, peoples;
    for (const auto& [id, city] : CCityManager::singleton()->getCities()) {
        // The captain is put into the port without sailing there. This must come first, because
        // the record below is read for the port where he now is.
        player().inPort(city);
        const _GameCity record = cityDesk().gameCity();
        // insert() tells whether the background is new, so each one is pictured once, at the first
        // port that has it. Mines are left out before that, and don't use up a background.
        if (record.type == minePort || !views.insert(record.backgroundID).second) continue;
        // The model has changed behind the screen's back. This notice tells the listeners, so that
        // the picture shows the new port and not the last one.
        notify(ListenerKind::City);
        album.play(0.2f);
        album.save(StringWithFormat("%02d", record.backgroundID));
        // The houses are pictured once for each district, in the first port of it that gets this
        // far. The ports after it give only their view.
        if (!peoples.insert(record.district).second) continue;
        for (const char* house : {"trade", "government", "pub", "ship"}) {
            enter(album, house);
            album.save(StringWithFormat("people-%d-%s", record.district, house));
            // The house must be gone before the next is entered, hence the 2 seconds.
            GameView::singleton()->city()->hideViewWithCity();
            album.play(2);
        }
    }
}
const Room views{"Views", showViews};

void showNews(Album& album) {
    album.beginGame([] {
        makeCaptain();
        GameModel::singleton()->setGuidePending(true);
    });
    album.play(1);
    album.save("after-defeat");
    album.tapAndSave({900, 578}, "guide-closed");
    CityContainer* city = GameView::singleton()->city();
    city->setCityItem(_AwardTypeCoin, 0, 5000, {420, 130}, 1);
    album.play(0.3f);
    album.save("coins-on-the-quay");
    // Lies on the same spot as the coins, so the single tap at {420, 130} further down is aimed at
    // both.
    city->setCityItem(_AwardTypeGoods, 1801, 5, {420, 130}, 1);
    for (const char* key : {"gov", "trade", "pub", "shipyard", "sail", "challenge", "task", "social"})
        city->setHighlight(key);
    album.play(0.5f);
    album.save("all-blinks");
    album.tap({420, 130});
    album.play(0.6f);
    album.save("taken");
}
const Room news{"Port news", showNews};

void showMarket(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "trade");
    album.save("room");
    album.pressAndSave("Trade", "book");
    album.tap({250, 460});
    album.tapAndSave({250, 460}, "buying");
    album.press("Buy");
    album.play(1);
    album.tap({640, 460});
    album.tapAndSave({640, 460}, "selling");
    album.press("Sell");
    album.play(1);
    album.tap({883, 589});
    album.play(1);
    album.pressAndSave("News", "chart");
}
const Room market{"Market", showMarket};

void showTownHall(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "government");
    album.save("room");
    album.pressAndSave("Invest", "investing");
}
const Room townHall{"Town hall", showTownHall};

void showPub(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "pub");
    album.save("room");
    album.pressAndSave("Hire", "guests");
    album.tapAndSave({730, 70}, "question");
    album.pressAndSave("Yes", "hired");
    album.tap({900, 575});
    album.play(1);
    leave(album);
    album.tap({40, 46});
    album.play(0.5f);
    album.tapAndSave({42, 376}, "officers");
    album.pressAndSave("Train", "exercises");
}
const Room pub{"Pub", showPub};

// Nine days in the pub, and one who wants gold: new faces until both are there. Then an officer who knows much.
void showRareGuests(Album& album) {
    album.beginGame(makeCaptain);
    AdjutantMgr* officers = AdjutantMgr::singleton();
    for (const int32_t quality : {3, 4}) {
        // Captures the quality by reference, which is good only within this round of the loop. It
        // serves both the search that stops the refreshing and the one that finds the guest.
        const auto isWanted = [&](const auto& guest) { return guest->getQualityLevel() == quality; };
        auto& guests = officers->getCurAdjutantVec();
        // Guests come by chance, so there is a limit of 2000 turns. If the wanted one is there
        // already, no turn is made at all.
        for (int turn = 0; turn < 2000 && std::ranges::none_of(guests, isWanted); ++turn) {
            // Filled up again before each turn, so that the refreshes don't run out during a long
            // search.
            officers->setRefreshCount(1000);
            officers->RefreshAdj(_AdjutantRefreshMedals, officers->getAdjLiveArea());
        }
        const auto rare = std::ranges::find_if(guests, isWanted);
        // After 2000 turns without luck this quality simply has no picture, and the next is tried.
        if (rare == guests.end()) continue;
        // Brought to the front, so that he is the first of the guests when the list opens.
        std::swap(*rare, guests.front());
        enter(album, "pub");
        album.pressAndSave("Hire", StringWithFormat("quality-%d", quality));
        album.tap({900, 575});
        album.play(1);
        leave(album);
    }
    // The officer is moved out of the front guest, whose place in the list remains. The pub isn't
    // entered again after this. The list mustn't be empty here.
    auto scholar = std::make_unique<Adjutant>(std::move(*officers->getCurAdjutantVec().front()));
    // Has to be done before addAdjutant(), which takes the officer away and leaves this pointer
    // empty.
    scholar->setSkillIDByIndex(0, 1027);
    officers->addAdjutant(std::move(scholar));
    for (const uint32_t book : {2001u, 2005u, 2011u}) player().addProperty(book, false, 1);
    album.tap({40, 46});
    album.play(0.5f);
    // The same two taps that open the officers in showPub().
    album.tap({42, 376});
    album.play(1);
    album.tapAndSave({416, 108}, "books");
    album.tapAndSave({570, 460}, "book-chosen");
}
const Room rareGuests{"Rare guests", showRareGuests};

} // namespace
