/*
 * Photographs the open sea, the cards of its ports, the chart and the waters of the mines by
 * driving a running game through an Album. The show functions place data in the model's singletons
 * or hand the game a made-up server reply, then tap or press, let time play and save a picture
 * under a name. All but showChartInPort, which stays in port, begin with setSail, and both ways
 * start from the captain that makeCaptain fits out. Time has to be played between a tap and its
 * picture, and a tap relies on the screen that the steps before it have left.
 */
#include "battle/BattleScene.h"
#include "controller/Notify.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/QuotationGenerator.h"
#include "model/Ship.h"
#include "online/CChatsManager.h"
#include "online/SocialInfo.h"
#include "platform/engine/Value.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/frame/GameView.h"
#include "ui/sea/ChartPlace.h"
#include "ui/sea/WorldLayer.h"
#include "world/CMineLotCollect.h"
#include "world/MineIslandMgr.h"

// What stands around the sea, the cards of its ports, and the chart.

namespace {

using engine::Point;

// Ids for city(). The ship is still near home when showChart draws its way, so the drag there is
// measured from the flag of home.
constexpr uint32_t home = 2013, capital = 2017;

// Handed to beginGame as the set-up of a new game. The ship comes first, so that there is a fleet
// for the crew and supply to go to; INT32_MAX asks for as much as can be had.
void makeCaptain() {
    openEverything();
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
    player().getFleet().changeSailor(INT32_MAX);
    player().getFleet().changeSupply(INT32_MAX);
    player().addCoins(20'000);
    GameModel::singleton()->setGold(200);
}

// The played second gives the sea time to appear before a caller saves or taps.
void setSail(Album& album) {
    album.beginGame(makeCaptain);
    album.setSail();
    album.play(1);
}

// The result is dereferenced at once, so the id has to be one that the city manager knows.
City& city(uint32_t id) { return *CCityManager::singleton()->GetCity(id); }

void showHud(Album& album) {
    setSail(album);
    // Unread messages and a line of chat are in place before the first picture, so that the sea
    // has something to tell.
    SocialInfo::singleton()->unreadMessages = 5;
    CChatsManager::singleton()->initWorldChatData(
        engine::Value::List{engine::Value::Dict{{"content", "Who has seen my hat?"}, {"timestamp", "1699999000"}}});
    notify(ListenerKind::Unlock);
    album.save("sea");
    album.press("Tasks");
    album.play();
    album.save("tasks");
    album.tap({900, 578});
    album.play(1);
    // No time is played between the three highlights, so the picture shows what stands after the
    // last of them has been posted.
    for (const char* key : {"task", "map", "func"})
        BWPostMessage(messageSetHighlight, StringObjectWithFormat("%s", key));
    album.play(1);
    album.save("guide");
    BWPostMessage(messageEnterMine, StringObjectWithFormat("%d", _mineIslandMiddling));
    album.play(3);
    album.save("mine-waters");
    album.tap({480, 60});
    album.play();
    album.press("Leave");
    album.play(3);
    album.save("left-them");
}

void showHelpers(Album& album) {
    setSail(album);
    FunctionMgr::singleton()->switchByName("buff-all");
    std::vector<JsonText> offers;
    // The four offers differ in nothing but their id, which keeps their rows comparable in the
    // pictures.
    for (const int32_t id : {1, 2, 3, 4})
        offers.push_back({{"id", id},
                          {"payment", 0},
                          {"price", 30},
                          {"effect_type", 0},
                          {"effect_val", 2},
                          {"addtion_type", 1},
                          {"speed", 10},
                          {"title", "Wind"},
                          {"desc", "It blows"}});
    album.reply(20, 1, {{"buffskills", offers}});
    album.play();
    album.save("folded");
    // This is the point that Frame.cpp calls the handle of the drawer, which is why the pictures
    // go from folded to unfolded.
    album.tap({40, 46});
    album.play();
    album.tapAndSave({42, 453}, "under-the-bag");
    album.tap({908, 586});
    album.play();
    album.tap({922, 381});
    album.play();
    album.save("unfolded");
}

void showOffline(Album& album) {
    setSail(album);
    // The network has to be down before the battle is left, because leaving it is what should meet
    // the lost connection. Only a tenth of a second is played, to catch the first thing shown.
    g_NetworkState = false;
    GameView::singleton()->world()->exitBattlefield(_BattlePirate, _OverWon);
    album.play(0.1f);
    album.save("1");
}

// What he finds when he touches it on the water.
void showPorts(Album& album) {
    setSail(album);
    constexpr uint32_t figs = 1103, wine = 1801;
    const Point port{480, 430};
    // Goods are added to the same port from round to round, and 0 adds none. The picture 0 shows
    // the port as it is, 1103 is taken after the figs have been added, and 1801 after the wine has
    // been added as well.
    for (const uint32_t goods : {0u, figs, wine}) {
        if (goods != 0) city(home).addHotGoods(goods, 12);
        album.tap(port);
        album.play();
        album.save(std::to_string(goods));
        // The next round begins by touching the port again, so this tap has to clear the way to
        // it.
        album.tap({706, 494});
        album.play();
    }
}

// The flag of a port, as the chart shows it.
Point flagOf(uint32_t id) { return ChartPlace::of(city(id).getPosInChart()) + Point{10, 20}; }

void showChart(Album& album) {
    setSail(album);
    MineIslandMgr::singleton()->initMineAreaData(engine::Value::Dict{
        {"commonres", engine::Value::List{engine::Value::Dict{{"productcoin", "40"},
                                                              {"productcoincycle", "60"},
                                                              {"productadjutantexp", "12"},
                                                              {"productadjutantexpcycle", "60"},
                                                              {"productmaterialcycle", "3600"},
                                                              {"productmaterialid", "3001"}}}}});
    // Cities are made visible before the chart opens, since the taps below aim at the flags of two
    // of them.
    for (const auto& port : CCityManager::singleton()->getCities()) port.second->setShowCity(true);
    city(capital).addHotGoods(1103, 9);
    album.press("Chart");
    album.play();
    album.save("ports");
    album.tap(flagOf(capital));
    album.play();
    album.save("under-a-finger");
    // The first press on a name chooses the port and the second one opens it, hence two presses
    // and two pictures. The Tin Door below is pressed twice for the same reason.
    album.pressAndSave("High Anselm", "chosen");
    album.press("High Anselm");
    album.play();
    album.save("port");
    album.tap({706, 589});
    album.play();
    album.tap({480, 30});
    album.play();
    album.tap(flagOf(2991));
    album.play();
    album.press("The Tin Door");
    album.press("The Tin Door");
    album.play();
    album.save("mine-port");
    album.tap({706, 589});
    album.play();
    album.tap({100, 300});
    album.play();
    album.press("Draw a way");
    album.play();
    const Point ship = flagOf(home);
    // The drag starts 50 and 60 away from the flag of home and ends at -150 and -60, so it covers
    // 200 by 120 points and passes close to the ship.
    album.drag(ship + Point{50, 60}, ship + Point{-150, -60}, 1);
    album.play();
    album.save("way");
    album.press("No");
    album.play();
    album.press("All seas");
    album.play();
    album.save("seas");
    album.press("The Parrot Isles");
    album.play();
    album.save("parrot-isles");
    album.press("Pilot");
    album.play();
    album.save("travel");
    album.press("Good night");
    // The voyage needs longer than the windows before it, so more time is played until the
    // arrival.
    album.play(3);
    album.save("arrived");
}

void showChartInPort(Album& album) {
    album.beginGame(makeCaptain);
    // The quotations are set up with an empty dictionary before the market is opened.
    QuotationGenerator::singleton()->initWithData(engine::Value::Dict{});
    album.press("Market");
    album.play(2);
    album.press("News");
    album.play();
    album.save("chart");
    album.press("Hear news");
    album.play();
    album.save("news");
    album.press("For gold");
    album.play();
    album.save("told");
}

// A hundred islands, and who holds those near the entry.
void showMineChart(Album& album) {
    setSail(album);
    // The message carries its number as text, so the kind of waters is formatted before it is
    // posted. The reply below has to name the same kind.
    BWPostMessage(messageEnterMine, StringObjectWithFormat("%d", _mineIslandMiddling));
    album.play(3);
    std::vector<JsonText> islands;
    for (int32_t id = 0; id < 25; ++id) {
        constexpr int32_t fought = 3, held = 5;
        // Ids that divide by three share the holder 1000, so one captain has several islands, and
        // the others get a holder of their own, such as 2002 for island 2.
        const int64_t holder = id % 3 == 0 ? 1000 : 2000 + id;
        // Being free goes before the other rules: island 5 has role 0 and status 0 although 5
        // divides by five. Island 10 belongs to 2010 and is fought over, island 3 belongs to 1000
        // and is held. Odd ids have an empty nickname.
        islands.push_back({{"mineid", id},
                           {"roleid", id % 4 == 1 ? 0 : holder},
                           {"status", id % 4 == 1   ? 0
                                      : id % 5 == 0 ? fought
                                                    : held},
                           {"nickname", id % 2 == 0 ? "Bertha Barnacle" : ""}});
    }
    album.play(3);
    album.reply(15, 2, {{"minetype", int32_t{_mineIslandMiddling}}, {"minelist", islands}});
    // The officer has something to say there.
    album.tap({480, 60});
    album.play();
    album.press("Chart");
    album.play();
    album.save("page-1");
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(2);
    // Scales a lot from a square of 2048 to a chart of 844 by 469 whose corner is at 70, 100. A
    // lot at 1024, 1024 would be tapped at 492, 334.5. The casts to float come first, as whole
    // numbers would lose the fraction in the division.
    const Point island{float(lot.x) / 2048 * 844 + 70, float(lot.y) / 2048 * 469 + 100};
    album.tap(island);
    album.play();
    album.save("under-a-finger");
    album.tap({480, 30});
    album.play();
    constexpr Point left{57, 336}, right{919, 336}, up{488, 582};
    constexpr struct {
        const char* page;
        Point arrow;
    } pages[] = {{"page-2", right}, {"page-4", up}, {"page-3", left}};
    // The order is a walk over four pages, since an arrow starts from the page before: right from
    // 1 to 2, up from 2 to 4, left from 4 to 3. Another order would put wrong names on the
    // pictures.
    for (const auto& page : pages) {
        album.tap(page.arrow);
        album.play();
        album.save(page.page);
    }
}

void showLevel(Album& album) {
    setSail(album);
    constexpr uint32_t escort = 10;
    // The fields travel as one text, here 10,-1,0,-1,-1, with the level in front.
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,-1,0,-1,-1", escort));
    album.play(6);
    album.save("1");
}

const Room hud{"HUD", showHud};
const Room level{"HUDInLevel", showLevel};
const Room mineChart{"ChartOfMines", showMineChart};
const Room helpers{"HUDHelpers", showHelpers};
const Room offline{"HUDOffline", showOffline};
const Room ports{"Ports", showPorts};
const Room chart{"Chart", showChart};
const Room chartInPort{"ChartInPort", showChartInPort};

} // namespace
