/*
 * Draws a sea as a picture with flags for its ports, and turns touches on it into choices.
 * updateCityIcon is the centre: it sets shownMap, rebuilds the flags, places the ship and picks
 * the buttons. Opening the chart, choosing a sea and closing the news all lead there. Fingers go
 * to the pen while it is out, otherwise to showCitiesAt, whose list answers through onCityClicked.
 * A conveyance passes through exeConvey, confirm and convey, all working on shownMap. When the
 * mine chart exists, it takes over the ship and the choice of islands.
 */
#include "ui/sea/AreaMap.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/MineCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/City.h"
#include "model/FunctionMgr.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "platform/engine/Touch.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameView.h"
#include "ui/honours/HeroLeaderboardLayer.h"
#include "ui/sea/ChartPlace.h"
#include "ui/sea/CityListLayer.h"
#include "ui/sea/DrawLayer.h"
#include "ui/sea/MineChart.h"
#include "ui/sea/RefreshInforLayer.h"
#include "ui/sea/SeaList.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Point;

namespace {

constexpr int chartPriority = -178;
// The larger number lies in front: pin over ship over flags, the lists over the buttons, and the
// pen highest of these.
constexpr int flagZ = 10, shipZ = 11, pinZ = 12, menuZ = 15, listZ = 20, newsZ = 50, heroesZ = 80, penZ = 100;
constexpr float reach = 40;
// Of its picture: the staff stands on the port.
constexpr Point flagFoot{0.15f, 0.06f};

bool isOpen(Function function) { return FunctionMgr::singleton()->isOpen(function); }

// A square around the point, not a circle: 40 across and 40 up still counts as near.
bool isNear(Point a, Point b) { return std::abs(a.x - b.x) <= reach && std::abs(a.y - b.y) <= reach; }

// Each sea by its row in the list, and what opens it.
struct Sea {
    uint32_t mapID;
    Function opens;
};
// The position in this table is the row, so reordering it changes what convertListMapToMap
// returns. The first entry's function is never asked for, since isCheckAreaButtonOpen answers for
// map 2 before it looks here.
constexpr Sea seaRows[] = {{2, Function::count},
                           {1, Function::CheckMediterranean},
                           {5, Function::CheckAtlantic},
                           {4, Function::CheckCaribbean},
                           {6, Function::CheckSouthAtlantic},
                           {7, Function::CheckSouthPacific},
                           {8, Function::CheckNorthPacific},
                           {9, Function::CheckEastAsia}};

std::string flagPicture(const _GameCity& city) {
    const bool isHot = city.hotGoods[0].id != 0 || city.hotGoods[1].id != 0;
    // A mine port has a picture of its own, by its id, but only without hot goods; with them it
    // gets the flag of its type like other ports. A defence island borrows the flag of type 1.
    if (city.type == minePort && !isHot) return BWLocalizedString(StringWithFormat("MINE_ENTER_ICON_%u", city.id));
    return StringWithFormat("city-flag-icon-%d.png", city.type == defenceIsland ? 1 : city.type);
}

} // namespace

// --- The list of seas ---

_MapList AreaMap::convertMapToListMap(uint32_t mapID) {
    // By the map's id; the mine waters belong to the sea around them.
    static constexpr _MapList rows[] = {North_Sea,      Mediterranean,  North_Sea,     Mediterranean, Caribbean,
                                        North_Atlantic, South_Atlantic, South_Pacific, North_Pacific, East_Asia};
    // The id is the index: 3 gives Mediterranean, as 1 does. An id outside the table gives null
    // and falls back to North_Sea.
    const _MapList* row = elementAt(rows, int32_t(mapID));
    return row ? *row : North_Sea;
}

uint32_t AreaMap::convertListMapToMap(int32_t row) {
    // Row 2 gives map 5, for example.
    const Sea* sea = elementAt(seaRows, row);
    return sea ? sea->mapID : 0;
}

bool AreaMap::isCheckAreaButtonOpen(uint32_t mapID) {
    constexpr uint32_t home = 2, mineWaters = 3;
    // The mine waters have no row in the table, so without this line they would count as closed,
    // as any other id missing there does.
    if (mapID == home || mapID == mineWaters) return true;
    const auto sea = std::ranges::find(seaRows, mapID, &Sea::mapID);
    return sea != std::end(seaRows) && isOpen(sea->opens);
}

// --- What stands on it ---

AreaMap::AreaMap(std::function<bool()> staysOpen)
    : staysOpen(std::move(staysOpen)), openedInPort(!seaDesk().isAtSea()) {
    // Whether he is in port has been read once, in the initialiser, and is constant for the life
    // of this chart. The chart has no picture, title or flags until updateCityIcon runs.
    setTouchPriority(chartPriority);
    setVisible(false);
    addChild(WindowBackground::window());
    chart = placePicture(this, "", ChartPlace::picture.middle());
    constexpr struct {
        const char* picture;
        Point place;
    } frame[] = {{"map-frame-left.png", {57, 336}},
                 {"map-frame-right.png", {919, 336}},
                 {"map-frame-top.png", {488, 582}},
                 {"map-frame-bottom.png", {488, 91}}};
    for (const auto& side : frame) placePicture(this, side.picture, side.place, 1);
    title = placeText(this, "", {488, 618}, fonts::raisedLarge, inks::cream, Align::Center, 500);
    addChild(flags = engine::make<engine::Node>(), flagZ);
    ship = placePicture(this, "myship-icon.png", {}, shipZ);
    pin = placePicture(this, "city-point.png", {}, pinZ);
    pin->setAnchor({0.4f, 0});
    pin->setVisible(false);
    addChild(pen = engine::make<DrawLayer>(), penZ);
    pen->clear();
    addChild(cities = engine::make<CityListLayer>(engine::Callback{this, &AreaMap::onCityClicked}), listZ);
    // Has to come before the mine chart, which is given the menu made in here.
    placeButtons();
    // Elsewhere mines stays null, and the other methods take that as the sign of an ordinary sea.
    if (!seaDesk().isLotMap()) return;
    addChild(mines = engine::make<MineChart>(menu), flagZ);
}

// Defined here because the header only declares classes such as SeaList and MineChart, while here
// they are complete when the references to them are destroyed.
AreaMap::~AreaMap() = default;

void AreaMap::placeButtons() {
    constexpr const char* picture = "common-button-bg-2.png";
    constexpr Point left{130, 48}, second{300, 48}, right{830, 48};
    menu = placeMenu(this, engine::Menu::defaultPriority, menuZ);
    close = placeButton(menu, "close-2.png", {918, 606}, {this, &AreaMap::onCloseClick});
    // Drawing and refreshing share the left place. That works because showButtons shows the first
    // only at sea and the second only in port.
    draw = placeButton(menu, picture, left, {this, &AreaMap::showDrawpen}, BWLocalizedString("STRING_0051"));
    refresh = placeButton(menu, picture, left, {this, &AreaMap::onRefreshInforClick},
                          BWLocalizedString("STRING_REFRESH_10008"));
    allSeas =
        placeButton(menu, picture, second, {this, &AreaMap::viewAllMap}, BWLocalizedString("STRING_CONVEY_00013"));
    hint = placeRichText(this, BWLocalizedString("STRING_0051_02"), {506, 61}, 190, fonts::small, inks::brown,
                         Align::Center);
    conveyance =
        placeButton(menu, picture, right, {this, &AreaMap::exeConvey}, BWLocalizedString("STRING_0051_01"));
    // Stays off until onSeaChosen gets a sea other than the current one.
    conveyance->setEnabled(false);
    gold = placePicture(this, "gold-icon.png", {650, 48}, menuZ);
    price = placeText(this, "0", {680, 48}, fonts::large, inks::dark, Align::Left, 60, menuZ);
}

void AreaMap::showButtons() {
    const bool isAmongMines = seaDesk().isLotMap();
    // A level is played in its own sea, and without gold.
    const bool canBeConveyed = !openedInPort && !isAmongMines && !challengeDesk().isInChallenge();
    draw->setVisible(canSailThere() && !isAmongMines && isOpen(Function::CustomRoute));
    refresh->setVisible(openedInPort);
    allSeas->setVisible(!isAmongMines);
    hint->setVisible(!isAmongMines);
    conveyance->setVisible(canBeConveyed);
    gold->setVisible(canBeConveyed);
    price->setVisible(canBeConveyed);
}

bool AreaMap::canSailThere() const { return !openedInPort && shownMap == seaDesk().getCurMapID(); }

void AreaMap::show() {
    // Each opening goes back to the ship's own sea, whichever one he looked at last.
    updateCityIcon(seaDesk().getCurMapID());
    if (mines) mines->showShip();
    ViewLayer::show();
}

void AreaMap::updateCityIcon(uint32_t mapID) {
    shownMap = mapID;
    chart->setPicture(StringWithFormat("area-map-%u.jpg", mapID));
    title->setText(BWLocalizedString(StringWithFormat("MAP_NAME_%d", mapID)));
    // The old flags go first, or the ports of two seas would stand on one chart.
    flags->removeAllChildren();
    for (int32_t i = 0; i < cityDesk().numOfCitiesInMap(mapID); ++i) {
        const _GameCity city = cityDesk().gameCityInMapAtIndex(mapID, i);
        if (city.shown && (city.type != minePort || challengeDesk().IsShowMinePort())) placePort(city);
    }
    // Hidden when he looks at another sea, and among the mines, where the mine chart shows the
    // ship itself.
    ship->setVisible(!mines && mapID == seaDesk().getCurMapID());
    ship->setPositionInPixels(shipOnChart());
    // Comes after shownMap is set, because canSailThere compares it with the current sea.
    showButtons();
}

void AreaMap::placePort(const _GameCity& city) {
    const auto flag = placePicture(flags.get(), flagPicture(city), ChartPlace::of(city.posInChart));
    flag->setAnchor(flagFoot);
    // The tag is how a flag is found again: setHighlight, showCitiesAt and onCityClicked all go
    // from tag to port or back.
    flag->setTag(city.id);
    if (city.hotGoods[0].id == 0 && city.hotGoods[1].id == 0) return;
    if (const auto glow = engine::Particles::create("ps-hot-goods.plist")) placeNode(flag.get(), glow, {22, 40}, 1);
}

Point AreaMap::shipOnChart() const {
    const engine::Size sea = seaDesk().getCurMapSize();
    const Point place = playerDesk().gamePlayer().position;
    // The position becomes a share of the sea: 500 in a width of 2000 is 0.25. A sea without size
    // would mean a division by zero, so the ship is put at the chart's origin instead.
    if (sea.width <= 0 || sea.height <= 0) return ChartPlace::of({});
    return ChartPlace::of({place.x / sea.width, place.y / sea.height});
}

bool AreaMap::setHighlight(std::string_view key) {
    // In "city-1023" the id starts at place 5 and takes 4 characters. A key shorter than 9, other
    // than "closemap", finds nothing.
    constexpr size_t idAt = 5, idLength = 4;
    engine::Node* found = nullptr;
    if (key == "closemap") {
        found = close->sprite();
    } else if (key.size() >= idAt + idLength) {
        found = flags->childByTag(std::atoi(std::string(key.substr(idAt, idLength)).c_str()));
    }
    BWSetSpriteHighlight(dynamic_cast<engine::Sprite*>(found), true);
    return found != nullptr;
}

// --- What lies under a finger ---

bool AreaMap::touchBegan(engine::Touch& touch) {
    // The pen gets the ship's place along with the finger's, so that it can tell where the way has
    // to start. The touch is taken in any case, as touchEnded needs it for the ports too.
    if (pen->isOut()) pen->take(touch.location() * engine::pixelsPerUnit, ship->positionInPixels());
    return true;
}

void AreaMap::touchMoved(engine::Touch& touch) {
    if (pen->isDrawing()) pen->draw(touch.location() * engine::pixelsPerUnit);
}

void AreaMap::touchEnded(engine::Touch& touch) {
    // While the list of seas is open, a finger neither picks ports nor ends a way. Without the pen
    // the touch looks for ports; with it, the question comes only once the pen accepts the way as
    // finished. Declining leads to showDrawpen, which clears a pen that is still out.
    if (seas && seas->isVisible()) return;
    if (!pen->isOut()) return showCitiesAt(touch.location() * engine::pixelsPerUnit);
    if (!pen->isDrawing() || !pen->finish()) return;
    TRMessageBox::showConfirmCancel(BWLocalizedString("DIALOG_ADJ_1001"), {this, &AreaMap::sailAlongRoute},
                                    {this, &AreaMap::showDrawpen});
}

void AreaMap::showCitiesAt(Point finger) {
    std::vector<CityListLayer::Entry> found;
    if (mines) found = mines->islandsAt(finger);
    for (const auto& flag : flags->children()) {
        // The flag's middle is turned into pixels first, as the finger already is. Ports close
        // together can all match, and the list lets him choose among them.
        if (!isNear(flag->boundingBox().middle() * engine::pixelsPerUnit, finger)) continue;
        const _GameCity city = cityDesk().gameCityByID(uint32_t(flag->tag()));
        found.push_back({flag->tag(), city.name, city.hotGoods[0].id != 0 || city.hotGoods[1].id != 0, ""});
    }
    if (found.empty()) return;
    cities->updateList(found, finger);
    // Among the mines the list holds islands, which selectedCity doesn't track.
    if (!mines) cities->highlight(selectedCity);
    cities->show();
}

void AreaMap::onCityClicked(Button* entry) {
    if (mines) return onMineIconClicked(entry);
    const uint32_t id = uint32_t(entry->tag());
    cities->highlight(id);
    // The first click on a port selects it and drops the pin; a second on the same one opens it.
    // For a defence island that means the leaderboard, for others the subclass's onSelectCity.
    if (id == selectedCity) {
        if (cityDesk().gameCityByID(id).type != defenceIsland) return onSelectCity(id);
        onHeroLeaderboardClose();
        heroes = engine::make<HeroLeaderboardLayer>(engine::Callback{this, &AreaMap::onHeroLeaderboardClose});
        addChild(heroes, heroesZ);
        return heroes->show();
    }
    selectedCity = id;
    const engine::Node* flag = flags->childByTag(id);
    if (!flag) return;
    constexpr float sky = 480;
    // An earlier fall is stopped first, or two movements would pull at the pin. It then starts at
    // height 480 straight above the port and takes half a second to come down.
    pin->stopActions();
    pin->setVisible(true);
    pin->setPositionInPixels({flag->positionInPixels().x, sky});
    pin->run(engine::actions::moveTo(0.5f, flag->position()));
}

void AreaMap::onMineIconClicked(Button* entry) {
    const int32_t island = int32_t(entry->tag());
    cities->highlight(island);
    // An island that the mine chart turns down ends it here: the ship gets no target and doesn't
    // set sail.
    if (!mines->choose(island)) return;
    mineDesk().putShipToIsland(island);
    GameView::singleton()->autoSailStart();
}

void AreaMap::onHeroLeaderboardClose() {
    // Also called before a new leaderboard is made, so it must cope with there being none, and two
    // never stand on the chart at once.
    if (heroes) heroes->removeFromParent();
    heroes = nullptr;
}

// --- A way of his own ---

void AreaMap::showDrawpen() {
    // The button works as a switch: pressed while the pen is out, it puts the pen away. Otherwise
    // the list of seas is hidden first, since touchEnded ignores fingers while it shows.
    if (pen->isOut()) return pen->clear();
    if (seas) seas->hide();
    pen->lay(ship->positionInPixels());
}

void AreaMap::sailAlongRoute() { BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%d", 0)); }

// --- Other seas ---

void AreaMap::viewAllMap() {
    // Made at the first use and then kept, until onRefreshInforClick throws it away.
    if (!seas) addChild(seas = engine::make<SeaList>(engine::Callback{this, &AreaMap::onSeaChosen}), listZ);
    pen->clear();
    seas->show();
}

void AreaMap::onSeaChosen(int row) {
    const uint32_t mapID = convertListMapToMap(row);
    conveyance->setEnabled(mapID != seaDesk().getCurMapID());
    price->setText(std::to_string(seaDesk().costOfConveyance(mapID)));
    // The pin and the selection belong to a port of the sea just left, whose flag is about to be
    // removed. With 0 the next click on any port counts as a first one.
    pin->setVisible(false);
    selectedCity = 0;
    updateCityIcon(mapID);
}

void AreaMap::exeConvey() {
    // The price is asked for the sea in view, which is also where convey will take him.
    MessageBox::showFree(
        StringWithFormat(BWLocalizedString("STRING_CONVEY_0001"), seaDesk().costOfConveyance(shownMap)),
        BWLocalizedString("STRING_CONVEY_0002"), BWLocalizedString("STRING_CONVEY_0003"),
        {this, &AreaMap::confirm});
}

void AreaMap::confirm() {
    // Exactly enough gold passes: with a price of 500, 499 brings the message and 500 goes on.
    // Only then is convey handed to the loading layer.
    if (playerDesk().gamePlayer().gold < int64_t{seaDesk().costOfConveyance(shownMap)})
        return FloatMessage::showContent(BWLocalizedString("STRING_CONVEY_0004"));
    LoadingLayer::singleton()->showWithDelegate({this, &AreaMap::convey});
}

void AreaMap::convey() { seaDesk().beConveyed(shownMap); }

// --- News of the markets, and the end ---

void AreaMap::onRefreshInforClick() {
    // Any earlier news is removed first, which also brings the chart back to the current sea.
    onRefreshInforLayerClose();
    addChild(news = engine::make<RefreshInforLayer>(engine::Callback{this, &AreaMap::onRefreshInforLayerClose}),
             newsZ);
    if (seas) seas->removeFromParent();
    seas = nullptr;
    news->show();
}

void AreaMap::onRefreshInforLayerClose() {
    if (!news) return;
    news->removeFromParent();
    news = nullptr;
    // Draws the flags again from the desk, so ports whose hot goods have changed get the right
    // flag and glow.
    updateCityIcon(seaDesk().getCurMapID());
}

void AreaMap::onCloseClick() {
    // Holds the chart until the end of this method: staysOpen or hide may let go of it, and its
    // members are still used after them.
    const engine::Ref<AreaMap> hold = this;
    if (staysOpen && staysOpen()) return;
    BWSetSpriteHighlight(close->sprite(), false);
    hide();
    // The script hears of the closing only in port, and only when the chart has really been
    // hidden.
    if (openedInPort) ScriptMgr::singleton()->onCloseQuotation2();
}
