/*
 * Swaps the port's view against one house's view under a fade, driven by a table that gives for a
 * house's name its builder, depth, pictures and entry hook. A door handler calls hideCityWithNext,
 * which starts reading the pictures and gives the passage two steps: the first takes the port down
 * and builds the house, the second turns on its touch and runs its hook. hideViewWithCity leads
 * back through leaveHouse and showCity. The item on the quay and the sought highlights are kept
 * here and not in the views, so they outlast a view that is taken down and are handed to the next
 * one.
 */
#include "ui/city/CityContainer.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "controller/ActivityCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/GameNotices.h"
#include "controller/SeaCommands.h"
#include "controller/SeaMusic.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "foundation/TrackMgr.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "online/RechargeMgr.h"
#include "platform/engine/PictureReader.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityLayer.h"
#include "ui/city/ExchangeLayer.h"
#include "ui/city/GovernmentLayer.h"
#include "ui/honours/AchieveView.h"
#include "ui/honours/DefendDetailsLayer.h"
#include "ui/honours/DefendList.h"
#include "ui/levels/ChallengeSelectLayer.h"
#include "ui/logbook/TaskLayer.h"
#include "ui/officers/PubLayer.h"
#include "ui/ships/ShipyardView.h"
#include "ui/shop/ActivityLayer.h"
#include "ui/shop/VipView.h"
#include "ui/social/ChatSystemLayer.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/NeophyteLayer.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/Veil.h"

using engine::Callback;
using engine::Layer;
using engine::Ref;

// What a house's name opens, where it lies, and what happens when the player stands in it. The sheets
// that it and its windows show, and the pictures of its room if it has one, are read while the port gets dark.
struct HouseRow {
    std::string_view name;
    // Plain function pointers hold no state, so the lambdas in the table capture nothing and get
    // the container as an argument.
    Ref<Layer> (*build)(CityContainer& hub);
    int z;
    // Called without a null check, so a row that has nothing to do names the empty function
    // instead.
    void (*entered)(uint32_t cityID);
    // Names without their ending. Unused places stay null and are skipped; the shipyard and the
    // activities fill all five.
    std::array<const char*, 5> sheets{};
    const char* room = nullptr;
};

namespace {

// The list of defences is a child of the container and not of the port, so it needs a depth above
// the port's 10.
constexpr int portZ = 10, houseZ = 50, popupZ = 90;
constexpr const char* townMusic = "bgm-00.mp3";

ScriptMgr* scripts() { return ScriptMgr::singleton(); }
uint32_t here() { return player().getInCityID(); }

void nothing(uint32_t) {}

void enterMarket(uint32_t city) {
    challengeDesk().onPlayerEnterMarket();
    scripts()->onEnterMarket(city);
}

// The lambdas spell out Ref<Layer> because a function pointer needs exactly that return type. The
// rows live as long as the program, so a pointer to one may be kept.
constexpr HouseRow houses[] = {
    // The market
    {"trade",
     [](CityContainer& hub) -> Ref<Layer> { return engine::make<ExchangeLayer>(hub); },
     houseZ,
     enterMarket,
     {"gui-trade", "gui-map", "gui-mine-smallmap", "gui-task"},
     "market"},
    // The pub
    {"pub",
     [](CityContainer& hub) -> Ref<Layer> { return engine::make<PubLayer>(hub); },
     houseZ,
     [](uint32_t city) { scripts()->onEnterPub(city); },
     {"gui-pub"},
     "pub"},
    // The shipyard
    {"ship",
     [](CityContainer& hub) -> Ref<Layer> { return engine::make<ShipyardView>(hub); },
     houseZ,
     [](uint32_t city) { scripts()->onEnterShipyard(city); },
     {"gui-shipyard-1", "gui-shipyard-2", "gui-stren", "gui-select", "gui-ship-transpform"},
     "shipyard"},
    // The town hall
    {"government",
     [](CityContainer& hub) -> Ref<Layer> { return engine::make<GovernmentLayer>(hub); },
     houseZ,
     [](uint32_t city) { scripts()->onEnterGovernment(city); },
     {"gui-goverment"},
     "government"},
    // The levels
    {"challenge",
     [](CityContainer& hub) -> Ref<Layer> {
         // Started while the house is built, not in its hook; onChallengeSelectReturn calls for
         // the sea's music again.
         SoundManager::singleton()->MusicPlay(townMusic, true);
         return engine::make<ChallengeSelectLayer>(hub);
     },
     houseZ,
     [](uint32_t) {
         challengeDesk().tellWhatLastWinOpened();
         scripts()->onEnterChallenge();
     }},
    // The task book
    {"task",
     [](CityContainer& hub) -> Ref<Layer> {
         return engine::make<TaskLayer>(Callback{&hub, &CityContainer::onTaskReturn});
     },
     houseZ,
     nothing,
     {"gui-task"}},
    // Chat and friends
    {"social",
     [](CityContainer& hub) -> Ref<Layer> {
         return engine::make<ChatSystemLayer>(Callback{&hub, &CityContainer::onSocialReturn});
     },
     houseZ,
     nothing,
     {"gui-chat", "gui-social"}},
    // What runs today
    {"activity",
     [](CityContainer& hub) -> Ref<Layer> {
         return engine::make<ActivityLayer>(Callback{&hub, &CityContainer::onActivityReturn});
     },
     houseZ,
     nothing,
     {"gui-shipyard-1", "gui-shipyard-2", "gui-activity", "gui-achieve", "gui-task"}},
    // Honours
    {"achieve",
     [](CityContainer& hub) -> Ref<Layer> {
         return engine::make<AchieveView>(Callback{&hub, &CityContainer::onAchieveReturn});
     },
     houseZ,
     nothing,
     {"gui-achieve"}},
    // The defence that was chosen in the list over the port
    {"defend",
     [](CityContainer& hub) -> Ref<Layer> {
         // Taking the port away does not take the list away, since the container holds it, so it
         // goes here.
         hub.onDefendReturn();
         // Read when the house is built, which is why onDefenceChosen stores the choice before it
         // starts the passage.
         return engine::make<DefendDetailsLayer>(hub.selectedDefence,
                                                 Callback{&hub, &CityContainer::hideViewWithCity});
     },
     0,
     nothing,
     {"gui-defend"}},
    // VIPs
    {"vip",
     [](CityContainer& hub) -> Ref<Layer> {
         return engine::make<VipView>(Callback{&hub, &CityContainer::onVipReturn});
     },
     houseZ, nothing},
};

// Null for a name that has no row.
const HouseRow* findHouse(std::string_view name) {
    const auto row = std::ranges::find(houses, name, &HouseRow::name);
    return row == std::end(houses) ? nullptr : row;
}

void readPicturesAhead(const HouseRow& row) {
    std::vector<std::string> names;
    // This assignment replaces the whole list, so it comes before the sheets are added. The market
    // gives its two room pictures and then four sheets, from gui-trade.png to gui-task.png.
    if (row.room) names = {House::roomPicture(row.room, 1), House::roomPicture(row.room, 2)};
    for (const char* sheet : row.sheets)
        if (sheet) names.push_back(std::string(sheet) + ".png");
    engine::PictureReader::begin(names);
}

} // namespace

// The passage moves on only through update, so the container has to be scheduled from the start.
CityContainer::CityContainer() : passage(Veil::HouseSwitch) { scheduleUpdate(); }
CityContainer::~CityContainer() = default;

void CityContainer::update(float seconds) { passage.update(seconds); }

// --- What the root view shows ---

void CityContainer::showCity() {
    // A port that already stands is left as it is, so a second call does no harm to its state.
    if (port) return;
    port = engine::make<CityLayer>(*this);
    addChild(port, portZ);
    // The port is set by now, so setCityItem stores the same values again and passes them on to
    // the new view.
    if (onQuay) setCityItem(onQuay->type, onQuay->id, onQuay->count, onQuay->place, onQuay->tag);
    showSought();
}

void CityContainer::showChallenge(bool) {
    if (here()) cityDesk().unLockChallengeByAtCity(here());
    // This way in has no passage: the house is built at once, at the port's depth, unless one
    // stands already.
    if (!house) {
        open = findHouse("challenge");
        house = open->build(*this);
        addChild(house, portZ);
    }
    // The row's entry hook does not run on this path, so the news of the last win is told here.
    challengeDesk().tellWhatLastWinOpened();
    // A house that stood already was not built anew, so its builder has not started the music.
    SoundManager::singleton()->MusicPlay(townMusic, true);
}

void CityContainer::showChallengeInitLayer(uint32_t id) {
    // The cast gives null when there is no house or another one, and the call is then dropped.
    if (const auto wall = dynamic_cast<ChallengeSelectLayer*>(house.get())) wall->showChallengeInitLayer(id);
}

void CityContainer::showGuide() {
    if (port) NeophyteLayer::show(_NeophyteCity, {this, &CityContainer::showGuideSp});
}

void CityContainer::showGuideSp() { NeophyteLayer::show(_NeophyteCityMore); }

// The house is asked first, then the port. A key that neither can show is kept and tried again
// when the next view stands.
bool CityContainer::setHighlight(std::string_view key) {
    const auto inside = dynamic_cast<House*>(house.get());
    const bool isShown = (inside && inside->setHighlight(key)) || (port && port->setHighlight(key));
    if (!isShown) sought.emplace_back(key);
    return isShown;
}

void CityContainer::showSought() {
    // The list is emptied before the loop because setHighlight appends to it; walking the member
    // itself would break as it grows. Keys that still find nothing go back in and wait on.
    for (const std::string& key : std::exchange(sought, {})) setHighlight(key);
}

// It waits for him while he is in a house.
void CityContainer::setCityItem(_AwardType type, uint32_t id, int32_t count, engine::Point place, int32_t tag) {
    onQuay = {type, id, count, place, tag};
    if (port) port->setCityItem(type, id, count, place, tag);
}

// --- Into a house, and back ---

void CityContainer::hideCityWithNext(const std::string& name) {
    if (const HouseRow* row = findHouse(name)) readPicturesAhead(*row);
    // The name is copied into the step, because the caller's string may be gone by the time it
    // runs.
    passage.begin({[this, name] { openHouse(name); },
                   [this] {
                       if (house) house->setTouchEnabled(true);
                       // Null when no house was opened, and then there is no hook to run.
                       if (open) open->entered(here());
                   }});
}

void CityContainer::openHouse(const std::string& name) {
    if (port) port->removeFromParent();
    port = nullptr;
    // The port is out of the tree and its reference dropped before this, or its textures would
    // still be in use. The house is built afterwards, so that its own are not swept away.
    BWRemoveUnusedSpriteTexture();
    const HouseRow* row = findHouse(name);
    if (!row) return;
    open = row;
    house = open->build(*this);
    addChild(house, open->z);
    // The house must be stored before this, since setHighlight asks it through that member.
    showSought();
}

void CityContainer::hideViewWithCity() {
    CityLayer::readPicturesAhead();
    // The script hears of the port in the second step, after leaveHouse has put it up.
    passage.begin({[this] { leaveHouse(); }, [] { scripts()->onEnterCity(here()); }});
}

void CityContainer::leaveHouse() {
    if (house) house->removeFromParent();
    house = nullptr;
    open = nullptr;
    // As in openHouse, the old view is let go first and the new one built after the sweep.
    BWRemoveUnusedSpriteTexture();
    showCity();
}

Layer* CityContainer::findViewByString(std::string_view name) const {
    return open && open->name == name ? house.get() : nullptr;
}

// --- The doors ---

void CityContainer::onMarketClicked() {
    // When the script returns true it has taken the click over, and the door stays shut.
    if (!scripts()->onClickTradeButton(here())) hideCityWithNext("trade");
}

void CityContainer::onChallengeClicked() {
    TrackMgr::singleton()->addTrackAction(_TrackChallenge);
    // The row of this house lists no sheets, so its view reads its pictures itself.
    ChallengeSelectLayer::readPicturesAhead();
    hideCityWithNext("challenge");
}

void CityContainer::onTaskClicked() {
    TrackMgr::singleton()->addTrackAction(_TrackTask);
    hideCityWithNext("task");
}

void CityContainer::onSocialClicked() {
    TrackMgr::singleton()->addTrackAction(_TrackSocial);
    if (!g_NetworkState) return (void)MessageBox::showOK(BWLocalizedString("STRING_2096"));
    hideCityWithNext("social");
}

void CityContainer::onAchieveClicked() {
    hideCityWithNext("achieve");
    // The queries go out only while the data has not been loaded; the passage has begun by then
    // and does not wait for an answer.
    if (activityDesk().alreadyDownLoadData()) return;
    activityDesk().sendQueryAchieve();
    activityDesk().sendQueryTopTenPlayer();
}

void CityContainer::onVipClicked() {
    VipView::readPicturesAhead();
    hideCityWithNext("vip");
}

void CityContainer::onActivityClicked() {
    ActivityLayer::readPicturesAhead();
    hideCityWithNext("activity");
    // Both the mark and the light go out here, or updateFromUnlock would light the button again in
    // the next port.
    RechargeMgr::singleton()->setDueAward(false);
    if (port) port->stopHighlight("recharge");
}

void CityContainer::onDefendClicked() {
    if (activityDesk().highlightDefend()) notices().setDefendNews(false);
    if (activityDesk().numOfDefendActivity() == 0)
        return (void)MessageBox::showOK(BWLocalizedString("STRING_DEFEND_10030"));
    // Takes down a list that is still up, so that pressing twice does not leave two.
    onDefendReturn();
    const auto list = defendList({this, &CityContainer::onDefenceChosen});
    addChild(defences = list, popupZ);
    list->show();
}

void CityContainer::onDefenceChosen(int32_t defence) {
    selectedDefence = defence;
    hideCityWithNext("defend");
    PackSend::singleton()->sendUpdateWorldBossData();
}

void CityContainer::onDefendReturn() {
    // May be called with no list up; the builder of the defence's view relies on that.
    if (defences) defences->removeFromParent();
    defences = nullptr;
}

void CityContainer::onMarketReturn() {
    // A script that returns true keeps him in the house; the other three returns below ask in the
    // same way.
    if (!scripts()->onLeaveMarket(here())) hideViewWithCity();
}
void CityContainer::onShipyardReturn() {
    if (!scripts()->onLeaveShipyard(here())) hideViewWithCity();
}
void CityContainer::onPubReturn() {
    if (!scripts()->onLeavePub(here())) hideViewWithCity();
}
void CityContainer::onGovernmentReturn() {
    if (!scripts()->onLeaveGovernment(here())) hideViewWithCity();
}

void CityContainer::onChallengeSelectReturn() {
    hideViewWithCity();
    playSeaMusic(seaDesk().getCurMapID());
}
