/*
 * Keeps the player's state in the contest for the mine islands: the server's clock, the rules, his
 * daily battles, the island he holds and the battle he is in. Most decisions rest on serverTime,
 * the last time heard, and on now(), which carries it forward by the device's clock. A battle is
 * first paid for and saved, then entered, and its exit returns PirateShipMgr to the mine mode. The
 * rules must have arrived before limits, prices or the area mean anything.
 */
#include "world/ResourceFight.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "controller/GameNotices.h"
#include "controller/GameRecord.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Value.h"
#include "world/MineIslandMgr.h"
#include "world/PirateShipMgr.h"

using engine::Value;

namespace {

// What is left of one day's battles goes on to the next, up to here.
constexpr int64_t mostFightTimes = 35;

// One list serves both directions, so whatever is closed on the way in is opened again on the way
// out.
void openSea(bool on) {
    for (const Function function : {Function::Bosses, Function::NpcShip, Function::AutoSailCities}) {
        FunctionMgr::singleton()->setOpen(function, on);
    }
}

} // namespace

ResourceFight* ResourceFight::singleton() {
    static ResourceFight fight;
    return &fight;
}

ResourceFight::ResourceFight() : heardAt(engine::Clock::seconds()) {}

void ResourceFight::update() {
    if (occupyState != _playerOccupyHolding || !currentIsland) return;
    // At midnight his time begins anew.
    currentIsland->setOccupyTimeSys(std::max(currentIsland->getOccupyTimeSys(), midnight(now())));

    constexpr int64_t patience = 30;
    const int64_t clock = engine::Clock::seconds();
    // The first query goes out at once, as evacuateQueriedAt starts at 0. The absolute difference
    // matters when the device's clock is set back: without it, no query would go out until the
    // clock had caught up.
    if (isOccupyTimeUp() && std::abs(clock - evacuateQueriedAt) >= patience) {
        // Another captain may be fighting for it, or the answer be lost.
        evacuateQueriedAt = clock;
        queryMyIslandStateBeforeEvacuate(myIsland.grade, myIsland.islandID);
    }

    // Protection is measured from getOldOccupyTimeSys, not from the start that midnight moves on
    // above. The change of state makes the notice go out only once.
    const int64_t protection = MineIslandMgr::singleton()->mineDataByGrade(currentIsland->getGrade()).protectTime;
    if (currentIsland->getIslandState() == _islandProtected &&
        now() - currentIsland->getOldOccupyTimeSys() >= protection) {
        currentIsland->setIslandState(_islandMine);
        notices().updateIslandState(currentIsland->getMineID());
    }
}

// --- The server's clock ---

void ResourceFight::setServerCurTime(int64_t time) {
    if (time <= 0) return;
    // The new time must be in place before timeIsToday is asked, because that compares with
    // serverTime. The first time heard follows 0 and so doesn't wipe the total.
    const int64_t before = std::exchange(serverTime, time);
    heardAt = engine::Clock::seconds();
    if (before > 0 && !timeIsToday(before)) reportTotalTime(0);
}

// Only the difference on the device's clock counts, so it may show a wrong hour. With 1000 heard
// at 50, the answer at 80 is 1030.
int64_t ResourceFight::now() const { return engine::Clock::seconds() - heardAt + serverTime; }
// Today is the day of the last time heard. After midnight even now() isn't today until a new time
// arrives.
bool ResourceFight::timeIsToday(int64_t time) const { return BWIsSameDay(time, serverTime); }

int64_t ResourceFight::midnight(int64_t time, int32_t daysLater) {
    std::tm day = BWLocalTime(time);
    day.tm_mday += daysLater;
    day.tm_hour = day.tm_min = day.tm_sec = 0;
    // Summer time may begin or end in between.
    day.tm_isdst = -1;
    return BWTimeLocal(day);
}

void ResourceFight::reportTotalTime(int64_t seconds) {
    totalOccupyTime = std::min<int64_t>(seconds, rules.occupyTimeLimit);
    PackSend::singleton()->sendOccupyTotalTime();
}

// --- The rules, and where the player is ---

void ResourceFight::setOpen(bool open, const std::string& reason) {
    rules.isOpen = open;
    if (!open) rules.closeReason = reason;
}

std::string ResourceFight::getAtGradeName(_mineIslandGrade grade) {
    const uint32_t port = getPortID(grade);
    return port != 0 ? BWLocalizedString(StringWithFormat("CITY_NAME_%u", port)) : "NULL";
}

// Any grade without an entry, _mineIslandNone among them, gives 0, and getAtGradeName then answers
// "NULL".
uint32_t ResourceFight::getPortID(_mineIslandGrade grade) {
    constexpr uint32_t ports[numberOfMineGrades] = {2991, 1991, 1992};
    const uint32_t* port = elementAt(ports, grade);
    return port ? *port : 0;
}

void ResourceFight::dealFunctionInResFight() { openSea(false); }
void ResourceFight::dealFunctionOutResFight() { openSea(true); }

// With 100 players to an area and 3 areas, role 10250 becomes 250, then 2, and lands in area 3. A
// count of 0 would divide by zero, so areaID then stays as it was.
void ResourceFight::calAreaID() {
    constexpr int64_t firstCaptain = 10'000;
    if (rules.areaCount == 0 || rules.playersPerArea == 0) return;
    int64_t roleID = playerDesk().getPlayerRoleID();
    if (roleID > firstCaptain) roleID -= firstCaptain;
    areaID = int32_t(roleID / rules.playersPerArea % rules.areaCount + 1);
}

// --- Battles that he may still fight today ---

int32_t ResourceFight::buyFightTimes() {
    // Both refusals come before anything is charged, and the daily limit is reported even if gold
    // is short as well.
    if (buyTimes >= rules.buyFightLimit) return 2;
    GameModel* model = GameModel::singleton();
    if (model->getGold() < rules.fightGoldCost) return 1;
    model->ConsumeGold(int32_t(rules.fightGoldCost), "fighttimes");
    fightTimes += rules.unitFightTimes;
    buyTimes += 1;
    return 0;
}

void ResourceFight::checkResetFightTimes(int64_t stamp) {
    // Without the server nobody knows the day.
    if (serverTime == 0 || timeIsToday(stamp)) return;
    buyTimes = 0;
    // With 5 free battles a day, 2 left over become 5, 12 stay 12, and 40 are cut to 35.
    fightTimes = std::min<int64_t>(std::max<int64_t>(fightTimes, rules.fightTimesLimit), mostFightTimes);
    resetTime = serverTime;
    GameRecord::singleton()->saveFightTimesOnly(playerDesk().getPlayerRoleID());
}

// The battle is taken off before the day is checked, so the first one on a new day comes out of
// yesterday's rest.
void ResourceFight::spendFight() {
    fightTimes -= 1;
    checkResetFightTimes(resetTime);
}

// --- The island that he holds ---

void ResourceFight::hold(MineIsland& island) {
    occupyState = _playerOccupyHolding;
    // Only a pointer is kept, so the island must outlive the occupation. The grade and number in
    // myIsland still tell which it is when there is no pointer.
    currentIsland = &island;
    myIsland = {island.getGrade(), island.getMineID()};
}

void ResourceFight::clearOccupy() {
    occupyState = _playerOccupyNone;
    currentIsland = nullptr;
    myIsland = {};
    beginOccupyTime = conqueredTime = 0;
    grabbedSeconds = 0;
}

void ResourceFight::onEnterMyResourceArea(MineIsland* island) {
    if (occupyState != _playerOccupyHolding) return;
    if (island) return hold(*island);
    // In another area it is no surprise that his island isn't found. In its own area it may be
    // lost, so the server is asked, and the state stays until it answers.
    if (myIsland.grade != atGrade) return;
    PackSend::singleton()->sendResourceFightQueryMyResFightInfo(_resFightInfoIslandLost);
}

bool ResourceFight::isOccupyTimeUp() const {
    if (occupyState != _playerOccupyHolding || !currentIsland) return false;
    // After midnight the total is yesterday's until the server has spoken.
    const int64_t limit = rules.occupyTimeLimit, used = timeIsToday(now()) ? int64_t{totalOccupyTime} : 0;
    // With a limit of 7200 and 3600 used, time is up after 3601 seconds here. Once the total has
    // reached the limit, this answers false.
    return used < limit && used + now() - currentIsland->getOccupyTimeSys() > limit;
}

// --- Battles ---

void ResourceFight::preTakeoffLose() {
    // The spent battle stays spent; coins, sailors and durability are lowered just for the record
    // and then put back. The save has to stand between the two, and the fleet must keep its ships
    // and their order meanwhile.
    spendFight();
    Fleet& fleet = player().getFleet();
    const int64_t coins = player().getMoney(), sailors = fleet.getSailor();
    std::vector<int64_t> durability;

    player().addCoins(-MineIslandMgr::singleton()->mineDataByGrade(atGrade).failPayCoin);
    fleet.changeSailor(0);
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        durability.push_back(fleet.getShipAtIndex(i)->getCurDurable());
        fleet.getShipAtIndex(i)->setCurDurable(0);
    }
    reportTotalTime(totalOccupyTime);
    recordDesk().saveRecord();

    player().setMoney(coins);
    fleet.changeSailor(sailors);
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) fleet.getShipAtIndex(i)->setCurDurable(durability[size_t(i)]);
}

void ResourceFight::preDealGrabBattle() {
    spendFight();
    recordDesk().saveRecord();
}

void ResourceFight::onEnterOccupyBattle() {
    PirateShipMgr::singleton()->updateWithModel(_gameModeOccupyBattle);
    occupyState = _playerOccupyBattle;
    leftAt = awaySeconds = 0;
}

void ResourceFight::onEnterGrabBattle() {
    PirateShipMgr::singleton()->updateWithModel(_gameModeGrabBattle);
    // A flag of its own, so that occupyState, and with it an island he holds, survives the grab.
    grabbing = true;
    leftAt = awaySeconds = 0;
}

void ResourceFight::onExitOccupyBattle(_playerOccupyState state) {
    occupyState = state;
    leaveBattle();
}

void ResourceFight::onExitGrabBattle() {
    grabbing = false;
    leaveBattle();
}

// Forgets the target too, so whoever needs getHitObject has to read it before the exit.
void ResourceFight::leaveBattle() {
    PirateShipMgr::singleton()->updateWithModel(_gameModeMine);
    leftAt = awaySeconds = 0;
    target = {};
}

bool ResourceFight::battleUpdate(float clock) const {
    // With a limit of 300, 250 on the battle's clock and 60 away make 310: the countdown shows 0
    // and the battle is over.
    const float passed = clock + float(awaySeconds), limit = float(rules.battleTimeLimit);
    notices().excavationCountdown(int32_t(std::max(0.0f, limit - passed)));
    return passed > limit;
}

void ResourceFight::onEnterBackGround() {
    if (isFighting()) leftAt = engine::Clock::seconds();
}

void ResourceFight::onEnterForeground() {
    // Several absences in one battle add up. Each return needs its own onEnterBackGround before
    // it, as leftAt is 0 when a battle begins.
    if (isFighting()) awaySeconds += engine::Clock::seconds() - leftAt;
}

// --- Login ---

void ResourceFight::onConstInit(const Value& reply) {
    const Value& sent = reply["RFConst"];
    if (!sent.isDict()) return;
    const auto number = [&](const char* key) { return sent[key].toInt(); };
    // Both parameters are percentages: 150 gives 1.5. An experience factor of 0 or less becomes 1,
    // and a share that isn't between 0 and 100 becomes 0.
    const float fightExp = sent["mineFightExpParam"].toFloat() / 100;
    const float grabShare = sent["mineFightGrabParam"].toFloat() / 100;
    rules = {
        .occupyTimeLimit = number("occupyTimeLimit"),
        .battleTimeLimit = number("battleTimeUplimit"),
        .fightTimesLimit = number("fightTimesLimit"),
        .fightGoldCost = number("buyFightGoldCost"),
        .unitFightTimes = number("unitFightTimes"),
        .buyFightLimit = number("buyFightCount"),
        .areaCount = number("areaCount"),
        .playersPerArea = number("playerCountEveryArea"),
        .fightExpParam = fightExp > 0 ? fightExp : 1,
        .grabIncomeParam = grabShare > 0 && grabShare < 1 ? grabShare : 0,
        .isOpen = sent["mineislandactivity"].toBool(),
        .closeReason = sent["mineisland_close_reason"].text(),
    };
    // Comes after the rules, since it divides by their counts.
    calAreaID();
}

// The reply gives the island's grade but not its number, which setMyIslandID or hold supplies.
void ResourceFight::onLoadResFightInfo(const Value& reply) {
    occupyState = _playerOccupyState(reply["RFStatus"].toInt());
    beginOccupyTime = reply["RFOccupyTime"].toInt();
    totalOccupyTime = reply["RFOccupyTotalTime"].toInt();
    oldTotalOccupyTime = reply["RFOldOccupyTotalTime"].toInt();
    myIsland.grade = _mineIslandGrade(reply["RFOccypyMineType"].toInt());
    conqueredTime = reply["RFBeConqueredTime"].toInt();
    grabbing = reply["RFGrabStatus"].toBool();
    grabbedSeconds = reply["RFBeGrabbedTotalTime"].toInt();
}

void ResourceFight::initResData() {
    fightTimes = rules.fightTimesLimit;
    // Without the rules the limit is 0, and the battles then still pass for uncounted.
    fightTimesKnown = fightTimes > 0;
    buyTimes = 0;
    myIsland.islandID = -1;
    atGrade = _mineIslandNone;
}
