/*
 * Shows the mine islands to the screens, checks whether the player may take or rob one, and sends
 * his requests to the server. The state lives elsewhere: the contest's counts and rules in
 * ResourceFight, the islands in MineIslandMgr. A screen asks one of the PreDeal checks first and
 * then sends the letter; the sending calls don't repeat the check. Each letter is preceded by a
 * notice to the waiting screens and by the kind of request, which is kept in the contest.
 */
#include "controller/MineCommands.h"

#include "controller/Notify.h"
#include "controller/SeaCommands.h"
#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/MessageBox.h"
#include "world/CMineLotCollect.h"
#include "world/MineIslandMgr.h"
#include "world/MineNpcShip.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"

namespace {

ResourceFight& contest() { return *ResourceFight::singleton(); }

const MineIsland* islandOf(_mineIslandGrade grade, int32_t id) {
    return MineIslandMgr::singleton()->getMineIslandByGradeAndID(grade, id);
}

using namespace contestAnswers;

// Gives `allowed` while fights are left. Otherwise it depends on purchases: with a limit of 3, a
// player who has bought 2 must buy again, and one who has bought 3 is done for today.
int32_t withoutFights() {
    if (contest().getFightTimes() > 0) return allowed;
    return contest().getBuyTimes() < contest().getRules().buyFightLimit ? mustBuyFights : noFightsLeft;
}

// Nobody can attack an island that isn't there.
int32_t byState(const MineIsland* island) {
    if (!island || island->getIslandState() == _islandFighting) return foughtOver;
    return island->getIslandState() == _islandProtected ? isProtected : allowed;
}

// Comes before the letter is sent, so that the kind of request is already set when the answer
// arrives.
void awaitAnswer(resOpType request) {
    notify(ObserverKind::MineOccupyQuaryResult, &GameListener::eventBeginQueryOccupyBegin);
    contest().setOpType(request);
}

} // namespace

void MineCommands::onResourceFightFM(const std::string& text) { FloatMessage::showContent(text); }

bool MineCommands::checkResourceFightFun() {
    const bool isOpen = contest().getRules().isOpen;
    // The answer is returned at once, without waiting for the message box. Leaving these waters
    // happens later, when the player presses OK.
    if (!isOpen) onCloseResourceFightTip();
    return isOpen;
}

void MineCommands::onCloseResourceFightTip() {
    MessageBox::showOK(contest().getRules().closeReason, {&mineDesk(), &MineCommands::onResourceFightTipOK});
}

void MineCommands::onResourceFightTipOK() {
    GameView::singleton()->ActiveWorldLayer();
    // Whoever was there once, and touches a mine port now, stays where he is.
    if (seaDesk().isLotMap()) deadLeaveResourceFight();
}

void MineCommands::deadLeaveResourceFight() {
    // The port is looked up by the current grade, so this has to come before the grade is reset
    // below. Without a city the grade stays as it was.
    const City* city = CCityManager::singleton()->GetCity(ResourceFight::getPortID(getIslandCurrentGrade()));
    if (!city) return;
    contest().setAtGrade(_mineIslandNone);
    const engine::Point port = city->getPort();
    // The target is written as map, x and y: map 3 with its port at (120.5, 45) becomes
    // "3,120,45", as the casts drop fractions.
    GameView::singleton()->setLeaveMineFromMap(
        StringWithFormat("%u,%d,%d", city->getMapID(), int32_t(port.x), int32_t(port.y)));
}

// --- The waters ---

_mineIslandGrade MineCommands::getIslandCurrentGrade() const { return contest().getAtGrade(); }

const _mineGradeData& MineCommands::mineDataByGrade(_mineIslandGrade grade) const {
    return MineIslandMgr::singleton()->mineDataByGrade(grade);
}

_MineislandData MineCommands::getIslandDataByIndexWithGrade(_mineIslandGrade grade, int32_t id) const {
    const MineIsland* island = islandOf(grade, id);
    if (!island) return {};
    return {
        .state = island->getIslandState(),
        .roleID = island->occupier.roleID,
        .nickname = island->occupier.nickname,
        .honor = island->getHonorTitle(),
        .platformID = island->occupier.platformID,
        .occupyTime = island->getOldOccupyTimeSys(),
        .grabTimes = island->getGrabTimes(),
    };
}

_mineIslandIncome MineCommands::getIncome(_mineIslandGrade grade, int32_t id) const {
    const MineIsland* island = islandOf(grade, id);
    // An island yields only while somebody holds it and its state isn't free. Otherwise the income
    // is the empty one.
    const bool yields = island && island->isHeld() && island->getIslandState() != _islandFree;
    return yields ? contest().getIncome(*island) : _mineIslandIncome();
}

int32_t MineCommands::getPlayerNearestIslandID() const {
    // Where island 0 lies, and how far they lie apart.
    constexpr engine::Point first{265, 285};
    constexpr float apart = 400;
    // Islands are numbered in rows of ten, x within the row and y by row. A ship at (1065, 685) is
    // (800, 400) away from the first island, which is 2 and 1 spacings, so the number is 1 * 10 +
    // 2 = 12.
    const engine::Point way = (GameModel::singleton()->getMyPlayer()->position - first) / apart;
    return int32_t(way.y) * 10 + int32_t(way.x);
}

engine::Point MineCommands::getReachablePointByIslandID(int32_t id) const {
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(id);
    return {float(lot.x), float(lot.y)};
}

void MineCommands::putShipToIsland(int32_t id) {
    constexpr float step = 16;
    const engine::Point shore = getReachablePointByIslandID(id);
    const float width = seaDesk().getCurMapSize().width;
    // Looks along the shore's row for water, starting at the shore itself; y never changes. From x
    // = 500 it tries 500, 516, 532 and so on until the map's edge. On success it moves the ship
    // there and returns true by way of the comma operator.
    const auto search = [&](float way) {
        for (engine::Point place = shore; place.x >= 0 && place.x < width; place.x += way)
            if (seaDesk().isPassable(place)) return GameModel::singleton()->getMyPlayer()->position = place, true;
        return false;
    };
    // The left side is tried only when the whole right side has no passable place, even if one on
    // the left would be nearer. If both fail, the ship keeps its position.
    if (!search(step)) search(-step);
    // Whatever the ship was doing ends here, or it would go on from the new place towards its old
    // aim.
    seaDesk().myPlayerStopAction();
    notify(ListenerKind::SailAction);
}

_mineOccupyPlayer MineCommands::getOccupuPlayerByIndex(int32_t slot) const {
    // The slots hold pirates and patrols alike. The cast gives null for anything but a patrol, and
    // for an empty slot, and then the occupier is the empty one.
    const auto* patrol = dynamic_cast<const MineNpcShip*>(PirateShipMgr::singleton()->currentPirateAtIndex(slot));
    return patrol ? patrol->occupier : _mineOccupyPlayer();
}

// --- The player's own island ---

bool MineCommands::getBShowSelfIslandFlag() const {
    // Holding an island isn't enough: it must be of the same grade as the waters where the player
    // is now.
    return contest().getOccupyState() == _playerOccupyHolding &&
           contest().getMyIslandInfo().grade == getIslandCurrentGrade();
}

std::string MineCommands::getMyOccupyIslandAreaName() const {
    // A fight under way goes before an island already held; the held one's grade is used only when
    // there is no fight.
    const _mineIslandGrade fightsAt = contest().getHitObject().grade;
    return ResourceFight::getAtGradeName(fightsAt != _mineIslandNone ? fightsAt
                                                                     : contest().getMyIslandInfo().grade);
}

void MineCommands::maunalToEvacuate(int32_t) {
    // The ID that the caller passes is ignored. The island comes from the contest's own record,
    // where a negative ID or no grade means that he has none.
    const _playerMineIsland& mine = contest().getMyIslandInfo();
    if (mine.islandID < 0 || mine.grade == _mineIslandNone)
        return onResourceFightFM(BWLocalizedString("STRING_4050_1"));
    // This only asks the server for the island's state; the evacuation itself isn't done here.
    contest().queryMyIslandStateBeforeEvacuate(mine.grade, mine.islandID);
}

// --- Battles that he may still fight today ---

int64_t MineCommands::getFightTimes() const { return contest().getFightTimes(); }
int64_t MineCommands::getBuyTimes() const { return contest().getBuyTimes(); }
int64_t MineCommands::getBuyFightCountLimit() const { return contest().getRules().buyFightLimit; }
int64_t MineCommands::getBuyOnceFightTimes() const { return contest().getRules().unitFightTimes; }

int64_t MineCommands::getBuyFightTimesGoldCost() const {
    return getBuyTimes() < getBuyFightCountLimit() ? int64_t{contest().getRules().fightGoldCost} : 0;
}

int32_t MineCommands::buyFightTimes() {
    const int32_t refusal = contest().buyFightTimes();
    // A refusal changes nothing that the player's listeners show, so only a purchase is announced.
    if (refusal == fightAnswers::bought) notify(ListenerKind::Player);
    return refusal;
}

// --- May he? ---

int32_t MineCommands::onOccupyPreDeal(int32_t id) const {
    const _mineIslandGrade grade = getIslandCurrentGrade();
    // The checks run in a fixed order and the first refusal is the answer: time, fights, coins, an
    // island of his own, and at last the state of the island he wants.
    if (contest().getTotalOccupyTime() >= contest().getRules().occupyTimeLimit) return timeUsedUp;
    // This works because `allowed` is 0: any other answer counts as true and is returned.
    if (const int32_t refusal = withoutFights()) return refusal;
    // He must be able to pay for a defeat before he may begin.
    if (player().getMoney() < mineDataByGrade(grade).failPayCoin) return coinsShort;
    if (contest().getOccupyState() == _playerOccupyHolding && contest().getMyIslandInfo().grade != _mineIslandNone)
        return holdsAnother;
    return byState(islandOf(grade, id));
}

int32_t MineCommands::onGrabPreDeal(int32_t id) const {
    // May be null until byState has refused a missing island, so it mustn't be used before that
    // check.
    const MineIsland* island = islandOf(getIslandCurrentGrade(), id);
    if (const int32_t refusal = withoutFights()) return refusal;
    // His own battle or grab under way gives the same answer as an island that others fight over.
    if (contest().getOccupyState() == _playerOccupyBattle || contest().getGrabbing()) return foughtOver;
    if (const int32_t refusal = byState(island)) return refusal;
    // One earlier grab is enough to refuse another.
    return island->getGrabTimes() > 0 ? grabbedBefore : allowed;
}

// --- Letters to the server ---

void MineCommands::sendResourceFightQueryMine(_mineIslandGrade grade, int32_t id, _queryPurposeType purpose) {
    awaitAnswer(_resOpQuery);
    PackSend::singleton()->sendResourceFightQueryMine(grade, id, purpose);
    // A query made for showing also asks for the player's own contest data, in a second letter.
    if (purpose == _queryToShow) PackSend::singleton()->sendResourceFightQueryMyResFightInfo(_resFightInfoRefresh);
}

void MineCommands::sendResourceChallengeFightMine(_mineIslandGrade grade, int32_t id) {
    awaitAnswer(_resOpOccupy);
    PackSend::singleton()->sendResourceChallengeFightMine(grade, id);
}

void MineCommands::sendResourceGrabFightMine(_mineIslandGrade grade, int32_t id) {
    awaitAnswer(_resOpGrab);
    PackSend::singleton()->sendResourceGrabFightMine(grade, id);
}

void MineCommands::OnChooseNewMineIcons(int32_t id) {
    notify(ObserverKind::MineIslandUpdateState, &GameListener::eventMineChoosed, id);
}
