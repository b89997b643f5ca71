/*
 * Answers what the interface asks about the sea and carries out what the player orders there:
 * courses, permits, passages to other seas, and attacks. Ships are addressed by slot or index,
 * looked up anew in their managers on each call and handed out as plain copies, so the caller
 * holds no pointer into the world. An empty slot gives an empty view. Orders for the player's ship
 * replace its next action, and orders that change his goods notify the listeners afterwards.
 */
#include "controller/SeaCommands.h"

#include <map>

#include "battle/BattleScene.h"
#include "controller/ActivityCommands.h"
#include "controller/AwardCommands.h"
#include "controller/CityCommands.h"
#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "foundation/SoundManager.h"
#include "model/Award.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "ui/frame/GameView.h"
#include "ui/sea/AreaMap.h"
#include "world/AutoSailCityRecord.h"
#include "world/MapConvey.h"
#include "world/MineNpcShip.h"
#include "world/MyPlayer.h"
#include "world/Navigation.h"
#include "world/NpcMgr.h"
#include "world/NpcStrategy.h"
#include "world/PirateNavigation.h"
#include "world/PirateShipMgr.h"
#include "world/Sail.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

// The price is the same for each sea. Valid map numbers run from 0 to 9.
constexpr int32_t permitGold = 60, seas = 10;

// By map.
const std::map<int32_t, std::vector<_GameAward>> permitGifts = {
    {1, {{_AwardTypeProp, 3001, 2}, {_AwardTypeProp, 3002, 2}, {_AwardTypeProp, 3003, 2}}},
    {4, {{_AwardTypeProp, 5004, 5}, {_AwardTypeProp, 2005, 1}, {_AwardTypeProp, 3006, 1}}},
    {5, {{_AwardTypeProp, 5004, 5}, {_AwardTypeProp, 2023, 1}, {_AwardTypeProp, 3004, 1}}},
};

SceneMap& sea() { return *GameModel::singleton()->getSceneMap(); }
MyPlayer& ship() { return *GameModel::singleton()->getMyPlayer(); }

PirateShip* pirateAt(int32_t slot) { return PirateShipMgr::singleton()->currentPirateAtIndex(slot); }

// Asks fleetAtIndex, while friendAt and encounterStormEvent ask currentNpcAtIndex. An index must
// be used with the list it was meant for.
Robot* fleetAt(int32_t index) { return NpcMgr::singleton()->fleetAtIndex(index); }

// Null for an empty slot and also for a ship that isn't a friend's, because the cast fails on
// both. Callers need a single check.
const FriendShip* friendAt(int32_t index) {
    return dynamic_cast<const FriendShip*>(NpcMgr::singleton()->currentNpcAtIndex(index));
}

// The player who holds an island, and whose ships patrol in that slot.
const _mineOccupyPlayer* holderAt(int32_t slot) {
    const auto* patrol = dynamic_cast<const MineNpcShip*>(pirateAt(slot));
    // A patrol without an occupier has no role above 0 and counts as an ordinary pirate.
    return patrol && patrol->occupier.roleID > 0 ? &patrol->occupier : nullptr;
}

// Title, vip and homeCity aren't set here and keep their defaults. pirateShipAtIndex fills in the
// title for the ships of an island's holder.
_NpcShip viewOf(const PirateShip* pirate) {
    if (!pirate) return {};
    return {
        .id = pirate->templateID,
        .name = pirate->name,
        .kind = pirate->shipType(),
        .fleetSize = pirate->fleetSize,
        .position = pirate->position,
        .direction = pirate->direction,
    };
}

_NpcShip viewOf(const Robot* fleet) {
    if (!fleet) return {};
    return {
        .id = fleet->shipTypeID,
        .name = fleet->name,
        .title = fleet->title,
        .vip = fleet->vip,
        .kind = fleet->shipType(),
        .fleetSize = fleet->fleetSize,
        .position = fleet->position,
        .direction = fleet->direction,
        .homeCity = fleet->startCity,
    };
}

} // namespace

// --- The sea map ---

uint32_t SeaCommands::getCurMapID() const { return sea().getMapID(); }
engine::Size SeaCommands::getCurMapSize() const { return sea().getSize(); }
bool SeaCommands::isPassable(engine::Point point) const { return sea().getTileInPoint(point) == SceneMap::free; }

_GameCity SeaCommands::gameCityFind(engine::Point point) {
    const City* city = CCityManager::singleton()->FindNewCity(point);
    if (!city) return {};
    // The reputation belongs to the discovery, so it is given only when FindNewCity returns a
    // city. At any other point the answer is an empty _GameCity and nobody is notified.
    player().addReputation(city->getReputation());
    notify(ListenerKind::Player);
    notify(ObserverKind::Sail, &GameListener::eventDiscoverCity, city->getID());
    return cityDesk().gameCityByID(city->getID());
}

// The refusals come first, and nothing is changed until all of them have been passed. Gold is
// taken only when the sea exists, the price is covered and the gifts fit into the bag.
int32_t SeaCommands::buyMapPermit(int32_t mapID) {
    if (mapID < 0 || mapID >= seas) return permitAnswers::noSuchSea;
    if (GameModel::singleton()->getGold() < permitGold) return permitAnswers::goldShort;
    const auto* listed = lookUp(permitGifts, mapID);
    // A sea without a row in permitGifts can be bought too: its list is empty.
    const std::vector<_GameAward> gifts = listed ? *listed : std::vector<_GameAward>();
    if (!player().getPackage().canHoldGameAward(gifts)) return permitAnswers::bagFull;
    GameModel::singleton()->ConsumeGold(permitGold, "map passport");
    player().setMapPermitWithValue(mapID, 1);
    for (const _GameAward& gift : gifts) awardDesk().gainAward(gift);
    notify(ListenerKind::Player);
    // Last, so that the saved record holds the payment, the permit and the gifts together.
    recordDesk().saveRecord();
    return permitAnswers::bought;
}

// Reads the same table from which buyMapPermit pays out, so the gifts shown are the gifts given. A
// sea without gifts, or an index past the last one, gives an empty award.
_Award SeaCommands::getBuyMapPermitAward(int32_t mapID, int32_t index) const {
    const auto* gifts = lookUp(permitGifts, mapID);
    const _GameAward* gift = gifts ? elementAt(*gifts, index) : nullptr;
    return gift ? _Award{.type = gift->type, .propID = gift->subID, .quantity = uint32_t(gift->number)} : _Award();
}

// --- The player's ship ---

bool SeaCommands::isAtSea() const { return player().getOutsail(); }
bool SeaCommands::isSailingActive() const { return isAtSea() && GameView::singleton()->isSailingActive(); }

int32_t SeaCommands::myPlayerSailAlong(_Direction heading) {
    // The heading alone isn't enough: a ship that happens to point that way while it sails to a
    // destination has another kind of action, and must still get the new course.
    if (ship().direction == heading && ship().getCurrentAction()->type() == ActionKind::Navigation)
        return courseAnswers::sailsThatWay;
    ship().setNextAction(engine::make<Navigation>(ship(), heading));
    return courseAnswers::changed;
}

void SeaCommands::myPlayerAutoSail(engine::Point destination) {
    // The callback lets the ship know through onSailStop when this course stops.
    ship().setNextAction(engine::make<Sail>(ship(), destination, engine::Callback(&ship(), &MyPlayer::onSailStop)));
    SoundManager::singleton()->SoundPlay("sd-sailing-00.wav");
    notices().onMyPlayerAutoSailOver();
}

void SeaCommands::myPlayerStopAction() { ship().setNextAction(nullptr); }

int32_t SeaCommands::numOfRecordCity() const { return AutoSailCityRecord::singleton()->getNumofCity(); }

std::string SeaCommands::recordCityAtIndex(int32_t index) const {
    const City* city = AutoSailCityRecord::singleton()->getCityAtIndex(index);
    return city ? city->getName() : "";
}

uint32_t SeaCommands::recordCityIDAtIndex(int32_t index) const {
    const City* city = AutoSailCityRecord::singleton()->getCityAtIndex(index);
    return city ? city->getID() : 0;
}

float SeaCommands::feedCrewWithSongs() {
    const float share = SkillTotalMgr::forPlayer(skills::songs, 0);
    if (share <= 0) return 0;
    Fleet& fleet = player().getFleet();
    // The share is taken of the maximum, not of what is left: a share of 0.25 with a maximum of
    // 400 gives 100. Fractions are cut off.
    fleet.setSupply(int64_t(float(fleet.getSupplyMax()) * share));
    notify(ListenerKind::Fleet);
    return share;
}

// --- To another sea ---

uint32_t SeaCommands::costOfConveyance(uint32_t toMapID) const {
    // Prices are listed by the map numbers of AreaMap, so both seas are converted before the
    // lookup. beConveyed does the same for the point of entry.
    return MapConveyMoney::singleton()->getMoneyByMapName(AreaMap::convertMapToListMap(getCurMapID()),
                                                          AreaMap::convertMapToListMap(toMapID));
}

bool SeaCommands::beConveyed(uint32_t toMapID) {
    GameModel* model = GameModel::singleton();
    const uint32_t cost = costOfConveyance(toMapID);
    // The cost is widened so that the two are compared as signed numbers. When the gold is short,
    // nothing has been changed yet.
    if (model->getGold() < int64_t{cost}) return false;
    model->ConsumeGold(int32_t(cost), "change map");
    notify(ListenerKind::Player);
    const engine::Point entry = MapConveyPoint::singleton()->getPointByMapName(
        AreaMap::convertMapToListMap(getCurMapID()), AreaMap::convertMapToListMap(toMapID));
    // Here the passage is only paid for and announced; the change of map is left to the receiver
    // of the message. It gets sea and entry point as one text, for example 4,120.000000,80.000000.
    BWPostMessage(messageChangeMap, StringObjectWithFormat("%u,%f,%f", toMapID, entry.x, entry.y));
    return true;
}

// --- Marks ---

int32_t SeaCommands::numOfSeaEvents() const { return SeaEventMgr::singleton()->numOfEvents(); }

SeaEvent SeaCommands::gameSeaEventAtIndex(int32_t slot) const {
    const SeaEvent* mark = SeaEventMgr::singleton()->eventAtIndex(slot);
    return mark ? *mark : SeaEvent();
}

SeaEventOutcome SeaCommands::occurSeaEvent(int32_t slot) {
    // The outcome is kept before the mark is removed, since it has to be returned afterwards. Once
    // removed, the mark can't be triggered a second time.
    const SeaEventOutcome outcome = SeaEventMgr::singleton()->eventOccurAtIndex(slot);
    SeaEventMgr::singleton()->removeEventAtIndex(slot);
    notify({ListenerKind::Player, ListenerKind::Package, ListenerKind::HoldGoods, ListenerKind::Boat,
            ListenerKind::Fleet});
    return outcome;
}

// --- Pirates and bosses ---

int32_t SeaCommands::numberOfPirates() const { return PirateShipMgr::singleton()->numberOfCurPirates(); }

// The ships of an island's holder sit in the same slots as pirates, so the view is made first and
// then marked as his, with his honor title.
_NpcShip SeaCommands::pirateShipAtIndex(int32_t slot) const {
    _NpcShip view = viewOf(pirateAt(slot));
    if (const _mineOccupyPlayer* holder = holderAt(slot)) {
        view.ofIslandHolder = true;
        view.title = activityDesk().getHonorTitleByID(int32_t(holder->honorID));
    }
    return view;
}

// Until the function is open there are no bosses to ask for. After that the number is fixed, and a
// slot whose boss isn't active shows up as an empty view.
int32_t SeaCommands::numberOfBoss() const {
    return FunctionMgr::singleton()->isOpen(Function::Bosses) ? PirateShipMgr::bossesPerArea : 0;
}

_NpcShip SeaCommands::bossShipAtIndex(int32_t slot) const {
    const BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(slot);
    return boss && boss->active ? viewOf(boss) : _NpcShip();
}

std::vector<NPCDrop> SeaCommands::getPirateShipDropThingsByIndex(int32_t slot) const {
    const PirateShip* pirate = pirateAt(slot);
    return pirate ? pirate->getAllDropThings() : std::vector<NPCDrop>();
}

std::vector<NPCDrop> SeaCommands::getBossShipDropThingsByIndex(int32_t slot) const {
    const BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(slot);
    return boss ? boss->getAllDropThings() : std::vector<NPCDrop>();
}

void SeaCommands::setBossStateAtIndex(int32_t slot, _PirateShipAIState state) {
    const BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(slot);
    // Does nothing when the slot is empty or the boss has no course.
    if (BossNavigation* course = boss ? boss->getNavigation() : nullptr) course->setState(state);
}

void SeaCommands::attackPirate(int32_t slot) {
    const PirateShip* pirate = pirateAt(slot);
    if (!pirate) return;
    // The pirate may have either of these actions, so each is looked for by itself and put into
    // its state before the player's ship sets out.
    if (auto* course = pirate->findAction<PirateNavigation>()) course->setState(_PiratePatrol);
    if (auto* ambush = pirate->findAction<WaitPirateAction>()) ambush->setState(_PirateWaiting);
    // The destination is where the pirate is now. It isn't adjusted here if he moves on.
    myPlayerAutoSail(pirate->position);
}

void SeaCommands::attackBoss(int32_t slot) {
    setBossStateAtIndex(slot, _PiratePatrol);
    // The slot must hold an active boss, because the position comes from his view.
    myPlayerAutoSail(bossShipAtIndex(slot).position);
}

// --- Merchants and other players ---

int32_t SeaCommands::numofNpc() const {
    // Two sources are added up, so the number can be greater than what NpcMgr counts on its own.
    return NpcMgr::singleton()->numberOfNpcOnSea() + AchievementStrategy::singleton()->numberOnSea();
}

_NpcShip SeaCommands::npcAtIndex(int32_t index) const { return viewOf(fleetAt(index)); }

_visitFriend SeaCommands::friendShipDataOnseaAtIndex(int32_t index) const {
    const FriendShip* fleet = friendAt(index);
    return fleet ? fleet->owner : _visitFriend();
}

bool SeaCommands::encounterStormEvent(int32_t index) {
    Robot* fleet = NpcMgr::singleton()->currentNpcAtIndex(index);
    if (fleet) fleet->encounterStorm();
    // The pointer becomes the answer: true if there was a ship to meet the storm.
    return fleet;
}

// --- How a battle would end ---

int32_t SeaCommands::CaculateRelationPirate(uint32_t shipTypeID, int32_t fleetSize) const {
    return BattleScene::singleton()->CaculateAutoAttNPC(shipTypeID, fleetSize);
}

// 0 also stands for an index where no friend's ship is, so the number alone doesn't tell the two
// cases apart.
int32_t SeaCommands::CaculateRelationFriend(int32_t index) const {
    const FriendShip* fleet = friendAt(index);
    return fleet ? BattleScene::singleton()->CaculateAutoAttFriend(fleet) : 0;
}

// Works only for a patrol whose island has a holder. For ordinary pirates there is
// CaculateRelationPirate, which goes by ship type and fleet size.
int32_t SeaCommands::CaculateRelationPatrolPlayer(int32_t slot) const {
    const _mineOccupyPlayer* holder = holderAt(slot);
    return holder ? BattleScene::singleton()->CaculateAutoAttPatrolPlayer(*holder) : 0;
}
