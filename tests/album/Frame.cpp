/*
 * Photographs what frames the port and the sea: the bars, the drawer, the tips, the purse, the
 * running news and the choice of ports to sail on to. A picture of the plain screen comes first,
 * then the store is opened and the drawer pulled out, and the tips are tapped one by one. Model
 * changes are followed by a notice where the screen has to hear of them.
 */
#include <string>

#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/CFloatMsg.h"
#include "platform/engine/Value.h"
#include "tests/album/Album.h"
#include "ui/frame/GameView.h"
#include "world/AutoSailCityRecord.h"

// What stands around every screen.

namespace {

constexpr engine::Point handle{40, 46}, season{156, 614}, calendar{202, 612}, reputation{400, 618}, coins{600, 618},
    gold{780, 618};

// Opening the function changes the model, and the notice tells the screens that listen.
void openStore() {
    FunctionMgr::singleton()->setOpen(Function::Shopping);
    notify(ListenerKind::Unlock);
}

void setSail(Album& album) {
    album.setSail();
    album.play(1);
}

void showPort(Album& album) {
    album.beginGame([] {
        player().setMoney(128'450);
        GameModel::singleton()->setGold(320);
    });
    album.save("port");
    openStore();
    album.tap(handle);
    album.play();
    album.save("drawer");

    const struct {
        const char* name;
        engine::Point place;
    } things[] = {{"season", season}, {"calendar", calendar}, {"reputation", reputation}, {"coins", coins}};
    for (const auto& thing : things) {
        album.tap(thing.place);
        // A tip is photographed soon after its tap, and the next tap follows at once.
        album.play(0.2f);
        album.save(std::string("tip-") + thing.name);
    }
    // The purse goes from 128,450 to 153,450. The listeners are told after the change, and the
    // picture after 0.3 seconds catches the purse while it counts; the three seconds later let it
    // finish.
    player().setMoney(player().getMoney() + 25'000);
    notify(ListenerKind::Player);
    album.play(0.3f);
    album.save("purse-counts");
    album.play(3);
    BWPostMessage(messageSetHighlight, engine::make<engine::ValueObject>(engine::Value("package")));
    CFloatMsg::singleton()->PushFloatMsg("Captain Marigold has found the Lantern of the Deep, and a use for it!");
    notices().NoticeFloatMessageArrived();
    // The message needs time to run into view, so the guide and the news are photographed together
    // late.
    album.play(8.5f);
    album.save("news-and-guide");
}

void showSea(Album& album) {
    album.beginGame();
    setSail(album);
    album.save("sea");
    openStore();
    album.tap(handle);
    album.play();
    album.save("sea-drawer");
    const struct {
        const char* name;
        engine::Point place;
    } things[] = {{"place", {366, 24}}, {"food", {556, 24}}, {"sailors", {678, 24}}};
    for (const auto& thing : things) {
        album.tap(thing.place);
        album.play(0.2f);
        album.save(std::string("tip-") + thing.name);
    }
}

// Where the ship has sailed by itself.
void showPortsToSailOn(Album& album) {
    album.beginGame();
    int32_t count = 0;
    for (const auto& [id, city] : CCityManager::singleton()->getCities()) {
        // Takes the first three cities on the current map and passes over the rest. They are
        // recorded before he sets sail, so that the offer to sail on finds them.
        if (count == 3 || city->getMapID() != seaDesk().getCurMapID()) continue;
        AutoSailCityRecord::singleton()->addCityToList(city);
        ++count;
    }
    setSail(album);
    album.save("sail-on");
    album.press("Sail on");
    album.play();
    album.save("sail-on-where");
}

const Room port{"Frame port", showPort}, sea{"Frame sea", showSea}, sailOn{"Frame sail on", showPortsToSailOn};

} // namespace
