/*
 * Turns the time an island was held into coins, experience and ore, and sends them by letter.
 * Leaving, battles and the login each work out their own number of seconds, and
 * getIncomeByGradeTime turns it into a yield. The sums rest on shared state: beginOccupyTime,
 * totalOccupyTime, grabbedSeconds and serverTime, so a payment has to come before clearOccupy. At
 * login onLoginDeal picks the settlement by occupyState; a reply that reaches
 * onPlayerResFightInfoReslut overwrites that state and may settle an island that was lost
 * meanwhile.
 */
#include <algorithm>

#include "controller/MineCommands.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "model/Award.h"
#include "model/Player.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Value.h"
#include "world/MineIslandMgr.h"
#include "world/ResourceFight.h"

// What mine islands earn, and who gets it: when the player leaves his own, when he fights for another one, and what
// the login settles. All of it is paid by letters.

using engine::Value;

namespace {

constexpr int64_t wholeDay = 86'400;

PackSend& post() { return *PackSend::singleton(); }

// The arguments fill the localized pattern in the order given, so their number, order and types
// must suit the string behind the key.
template <class... Arguments>
std::string text(std::string_view key, const Arguments&... arguments) {
    return StringWithFormat(BWLocalizedString(key), arguments...);
}

// On the screen.
template <class... Arguments>
void tell(std::string_view key, const Arguments&... arguments) {
    mineDesk().onResourceFightFM(text(key, arguments...));
}

std::string materialName(uint32_t id) { return BWLocalizedString(StringWithFormat("PROPERTY_NAME_%u", id)); }

_GameAward coins(int64_t number) { return {.type = _AwardTypeCoin, .number = number}; }
_GameAward experience(int64_t number) { return {.type = _AwardTypeExperience, .number = number}; }
// Filled by position, so it depends on _GameAward declaring type, id and number in this order.
_GameAward material(uint32_t id, int64_t number) { return {_AwardTypeProp, id, number}; }

// Letters between the player and the holder of an island, some with a present. Where nobody holds it the game itself
// writes to the player.
struct Letters {
    // Zero means that nobody holds the island: toHolder then writes nothing, and toPlayer sends
    // with 0 as the sender.
    const int64_t holder = 0;

    void toPlayer(const std::string& content, const _GameAward& present = {}) const {
        write(0, content, present, holder);
    }
    void toHolder(const std::string& content, const _GameAward& present = {}) const {
        if (holder > 0) write(holder, content, present, playerDesk().getPlayerRoleID());
    }

private:
    // Receiver 0 is the player himself. A present with number 0 goes out as a null pointer, a
    // letter without a gift. The pointer refers to the caller's argument, often a temporary, and
    // is good only during this call.
    static void write(int64_t to, const std::string& content, const _GameAward& present, int64_t from) {
        post().sendSystemMessage(_PlatformGame, to, content, present.number > 0 ? &present : nullptr, from);
    }
};

// Looks in the grade the player is in now, not in that of the island he holds. The callers leave
// at once on null, before anything is paid or sent.
MineIsland* islandHere(int32_t id) {
    return MineIslandMgr::singleton()->getMineIslandByGradeAndID(ResourceFight::singleton()->getAtGrade(), id);
}

// Gives 0 unless somebody else holds the island, also when it is the player's own. Letters and the
// battle reports build on that 0.
int64_t holderOf(const MineIsland& island) {
    return island.getIslandState() == _islandOthers ? island.occupier.roleID : 0;
}

int64_t failPrice(_mineIslandGrade grade) { return MineIslandMgr::singleton()->mineDataByGrade(grade).failPayCoin; }

} // namespace

// --- What an island yields ---

_mineIslandIncome ResourceFight::getIncomeByGradeTime(_mineIslandGrade grade, int64_t seconds) const {
    // A clock that lies behind the start, or a time wholly grabbed by others, yields nothing
    // instead of a negative income.
    if (seconds <= 0) return {};
    const _mineGradeData& data = MineIslandMgr::singleton()->mineDataByGrade(grade);
    // Two daily limits are the most that one payment covers: dealLostIsland may pay the rest of
    // one day and the whole limit of the next in one sum.
    const int64_t time = std::min(seconds, 2 * rules.occupyTimeLimit);
    // Only full intervals count. With 5 units per 600 seconds, 3,700 seconds give 6 * 5 = 30, and
    // the last 100 seconds are dropped. An interval of 0 marks a line that yields nothing and
    // avoids the division.
    const auto yield = [&](const _uintOutput& line) {
        return line.intervalTime > 0 ? time / line.intervalTime * line.unitCount : 0;
    };
    // The binding goes by position: coins first, then experience, then ore.
    const auto& [coin, lesson, ore] = data.lines;
    return {
        .time = time,
        .protectTimeLeft = std::max<int64_t>(0, data.protectTime - time),
        .coins = yield(coin),
        .experience = yield(lesson),
        .materialCount = yield(ore),
        .materialID = ore.materialID,
    };
}

// For his own island the start is the player's beginOccupyTime, for others the one kept with the
// island. Grabbed time is not taken off here, unlike in getIncomeBySysTime.
_mineIslandIncome ResourceFight::getIncome(const MineIsland& island) const {
    const int64_t since = island.isPlayers() ? beginOccupyTime : island.getOldOccupyTimeSys();
    return getIncomeByGradeTime(island.getGrade(), now() - since);
}

// The sum that battles divide. It runs on serverTime and leaves out the seconds that earlier grabs
// took, so the same stretch is not shared out twice.
_mineIslandIncome ResourceFight::getIncomeBySysTime(const MineIsland& island) const {
    return getIncomeByGradeTime(island.getGrade(),
                                serverTime - island.getOldOccupyTimeSys() - island.getBeGrabTotalTime());
}

// --- Leaving it ---

void ResourceFight::dealEvacuateIncome(const _mineIslandIncome& income, _mineIslandGrade grade) const {
    // Coins decide: without them no letter is sent, and the other yields are not looked at.
    if (income.coins == 0) return;
    const std::string area = getAtGradeName(grade), ore = materialName(income.materialID),
                      earned = FormatNumber(income.coins), learnt = FormatNumber(income.experience);
    if (income.materialCount == 0) tell("STRING_80761", earned, learnt);
    else tell("STRING_8076", earned, ore, income.materialID, income.materialCount, learnt);
    // No holder is set, so these letters come from sender 0.
    const Letters letters;
    letters.toPlayer(text("STRING_8077", area, earned), coins(income.coins));
    letters.toPlayer(text("STRING_8078", area, learnt), experience(income.experience));
    if (income.materialCount > 0) {
        letters.toPlayer(text("STRING_8079", area, ore, income.materialID, income.materialCount),
                         material(income.materialID, income.materialCount));
    }
    post().sendRequestFriendsMSG(true);
}

// Pays for a stretch of time less what others grabbed, and uses up grabbedSeconds on the way. With
// 500 grabbed, a first call for 300 pays 0 and leaves 200; a second for 1,000 pays 800. The clamp
// needs grabbedSeconds to be 0 or more.
void ResourceFight::payForTime(_mineIslandGrade grade, int64_t seconds) {
    // What others have grabbed is missing once, also when two days are paid.
    const int64_t missing = std::clamp<int64_t>(seconds, 0, grabbedSeconds);
    grabbedSeconds -= missing;
    dealEvacuateIncome(getIncomeByGradeTime(grade, seconds - missing), grade);
}

// Reports how much of today's limit is used. Time held today adds to totalOccupyTime; if the hold
// began on an earlier day, only the seconds since the last midnight count. It reads
// beginOccupyTime, so call it before clearOccupy.
void ResourceFight::dealTotalTimeAfterEvacuate() {
    reportTotalTime(timeIsToday(beginOccupyTime) ? totalOccupyTime + serverTime - beginOccupyTime
                                                 : serverTime - midnight(serverTime));
}

// Pays nothing itself: the income must be settled before, as onMineEvacuateQuaryResult does,
// because the data it is reckoned from is cleared here.
void ResourceFight::evacuateIsland(MineIsland& island) {
    post().sendResourceFightEvacuate(island.getGrade(), island.getMineID());
    dealTotalTimeAfterEvacuate();
    island.clearOccupyData();
    clearOccupy();
}

// Leaving takes two steps. This asks the server for the island's present state;
// onMineEvacuateQuaryResult does the paying and leaving.
void ResourceFight::queryMyIslandStateBeforeEvacuate(_mineIslandGrade grade, int32_t id) {
    if (!MineIslandMgr::singleton()->getMineIslandByGradeAndID(grade, id)) return tell("STRING_4050_1");
    post().sendResourceFightQueryMine(grade, id, _queryBeforeEvacuate);
}

void ResourceFight::onMineEvacuateQuaryResult(int32_t id) {
    MineIsland* island = MineIslandMgr::singleton()->getMineIslandByGradeAndID(myIsland.grade, id);
    if (!island || !island->isPlayers()) {
        // Somebody took it in the meantime. Nothing is paid here; the query asks for the player's
        // own record under the type that leads to dealLostIsland when the reply carries it back.
        return post().sendResourceFightQueryMyResFightInfo(_resFightInfoIslandLost);
    }
    // While the island is fought for he can't leave, and he keeps it with its income unpaid.
    if (island->getIslandState() == _islandFighting) return tell("STRING_4050_2");
    if (island->getIslandState() != _islandMine && island->getIslandState() != _islandProtected) return;
    // The grabbed seconds come from the island, freshly queried, so this path doesn't go through
    // payForTime, which would take them off again.
    const int64_t held = serverTime - beginOccupyTime - island->getBeGrabTotalTime();
    dealEvacuateIncome(getIncomeByGradeTime(island->getGrade(), held), island->getGrade());
    evacuateIsland(*island);
}

// --- A battle for an island ---

void ResourceFight::shareIncome(const MineIsland& island) const {
    const _mineGradeData& data = MineIslandMgr::singleton()->mineDataByGrade(island.getGrade());
    const _mineIslandIncome income = getIncomeBySysTime(island);
    const Letters letters{island.occupier.roleID};
    if (income.coins > 0) {
        // The player's part is rounded down and the holder keeps the remainder, so both add up to
        // the whole: 1,001 coins at a ratio of 0.25 make 250 and 751.
        const auto lost = int64_t(float(income.coins) * data.ratioCoin);
        const int64_t kept = income.coins - lost;
        if (kept > 0) letters.toHolder(text("STRING_8080", FormatNumber(lost), FormatNumber(kept)), coins(kept));
        if (lost > 0) {
            letters.toPlayer(text("STRING_8081", FormatNumber(lost)), coins(lost));
            tell("STRING_8088_1");
        }
    }
    // Experience isn't divided: all of it goes to the former holder.
    if (income.experience > 0) {
        letters.toHolder(text("STRING_8082", FormatNumber(income.experience)), experience(income.experience));
    }
    if (income.materialCount > 0) {
        const uint32_t ore = income.materialID;
        // Rounded to the nearest unit, but each side gets at least one. Of 10 units at 0.25 the
        // player gets int(2.5 + 0.5) = 3 and the holder 7; a single unit gives 1 to both.
        const auto lost = std::max<int64_t>(1, int64_t(float(income.materialCount) * data.ratioMaterial + 0.5f));
        const int64_t kept = std::max<int64_t>(1, income.materialCount - lost);
        letters.toHolder(text("STRING_8083", materialName(ore), ore, lost, kept), material(ore, kept));
        letters.toPlayer(text("STRING_8084", ore, lost), material(ore, lost));
    }
}

void ResourceFight::onVictoryOccupy(int32_t id) {
    MineIsland* island = islandHere(id);
    if (!island) return;
    // Read before fallTo makes the player the occupier; the report at the end still needs the
    // former holder.
    const int64_t holder = holderOf(*island);
    if (island->getIslandState() == _islandOthers) shareIncome(*island);
    if (island->getIslandState() == _islandFree) tell("STRING_8087", getAtGradeName(atGrade));

    // The same moment goes to the player's state and to the island, and grabbedSeconds starts
    // anew, since earlier grabs hit the former holder.
    beginOccupyTime = now();
    grabbedSeconds = 0;
    island->fallTo(playerDesk().getPlayerRoleID(), beginOccupyTime);
    hold(*island);
    onExitOccupyBattle(_playerOccupyHolding);
    post().sendRequestFriendsMSG(true);
    post().sendResourceFightSuc(atGrade, id, holder);
}

void ResourceFight::onFailOccpuy(int32_t id) {
    const MineIsland* island = islandHere(id);
    if (!island) return;
    // The price of a lost battle goes to the holder as a present. On a free island toHolder is
    // silent, and the player's letter uses another text.
    const int64_t holder = holderOf(*island), price = failPrice(atGrade);
    // The record has it since before the battle.
    player().addCoins(-price);
    notify(ListenerKind::Player);
    const Letters letters{holder};
    letters.toHolder(text("STRING_8085", FormatNumber(price)), coins(price));
    tell("STRING_8088_2");
    letters.toPlayer(text(holder > 0 ? "STRING_8086" : "STRING_8088", FormatNumber(price)));
    onExitOccupyBattle(_playerOccupyNone);
    post().sendResourceFightFailed(atGrade, id, holder);
}

// --- A battle for a part of its income ---

void ResourceFight::onVictoryGrab(int32_t id) {
    MineIsland* island = islandHere(id);
    if (!island) return;
    const int64_t holder = holderOf(*island);
    int64_t grabbed = 0;
    if (holder > 0) {
        const std::string area = getAtGradeName(atGrade);
        const _mineIslandIncome income = getIncomeBySysTime(*island);
        // The part that a grab takes, as a float: coins and seconds are cut down afterwards, ore
        // is rounded to the nearest unit.
        const auto share = [&](int64_t whole) { return float(whole) * rules.grabIncomeParam; };
        const uint32_t ore = income.materialID;
        const auto gain = int64_t(share(income.coins)), units = int64_t(share(income.materialCount) + 0.5f);
        // Besides goods, a grab takes time, which later reckonings leave out. With a share of
        // 0.25, 4,000 seconds of income and 600 grabbed before, the new total is 1,000 + 600 =
        // 1,600. The report carries this total, not the increase.
        grabbed = int64_t(share(income.time)) + island->getBeGrabTotalTime();

        const Letters letters{holder};
        if (gain > 0) {
            letters.toPlayer(text("STRING_8096", area, FormatNumber(gain)), coins(gain));
            tell("STRING_8103");
        }
        if (units > 0) {
            letters.toPlayer(text("STRING_8097", area, materialName(ore), ore, units), material(ore, units));
            AchieveStatistics::singleton()->AddStatisticsRobMineResource(int32_t(ore), heldInt32(units));
        }
        letters.toHolder(units > 0 ? text("STRING_8095", area, FormatNumber(gain), ore, units)
                                   : text("STRING_80951", area, FormatNumber(gain)));
    }
    island->setGrabTimes(island->getGrabTimes() + 1);
    onExitGrabBattle();
    post().sendRequestFriendsMSG(true);
    post().sendGrabFightSuc(atGrade, id, holder, grabbed);
}

// The holder's text comes first, the player's second; both are plain strings, so the compiler
// won't notice a swap.
void ResourceFight::onFailGrab(int32_t id) { loseGrab(id, "STRING_8098", "STRING_8099"); }
void ResourceFight::onGrabEnemyRunaway(int32_t id) { loseGrab(id, "STRING_8102", "STRING_8101"); }

void ResourceFight::loseGrab(int32_t id, const char* toHolder, const char* toPlayer) {
    const MineIsland* island = islandHere(id);
    if (!island) return;
    const Letters letters{island->occupier.roleID};
    letters.toHolder(text(toHolder, getAtGradeName(atGrade)));
    letters.toPlayer(text(toPlayer, getAtGradeName(atGrade)));
    tell("STRING_8104");
    onExitGrabBattle();
    post().sendRequestFriendsMSG(true);
    post().sendGrabFightFailed(atGrade, id, letters.holder);
}

// --- The login: what happened while he was away ---

void ResourceFight::onLoginDeal() {
    switch (occupyState) {
    case _playerOccupyNone: clearOccupy(); break;
    case _playerOccupyBattle: dealFightingState(); break;
    case _playerOccupyLost: dealHitRunAwayState(); break;
    case _playerOccupyHolding: timeIsToday(beginOccupyTime) ? dealTodayLoginHaveIsland() : dealEarlierDay(); break;
    }
    if (grabbing) dealGrabFightingState();
    // Whatever he fought for, it is over.
    target = {};
}

void ResourceFight::dealTodayLoginHaveIsland() {
    const int64_t limit = rules.occupyTimeLimit;
    // Within the daily limit he keeps the island and nothing is paid yet.
    if (totalOccupyTime + serverTime - beginOccupyTime <= limit) return;
    // Only what the limit still allowed is paid. With a limit of 10,000, 4,000 used before and
    // 7,000 held now, he gets 6,000, and the full 10,000 are reported as used.
    payForTime(myIsland.grade, limit - totalOccupyTime);
    reportTotalTime(limit);
    post().sendResourceFightEvacuate(myIsland.grade, myIsland.islandID);
    clearOccupy();
}

// The hold began before today, so each day is settled against its own limit. With 10 hours
// allowed, none used, a start at 20:00 and a login at 13:00, he is paid 4 hours up to midnight and
// 10 after it, and loses the island.
void ResourceFight::dealEarlierDay() {
    const int64_t limit = rules.occupyTimeLimit, firstDay = limit - oldTotalOccupyTime;
    const int64_t dawn = midnight(beginOccupyTime, 1);
    // The first day's limit ran out by midnight, so the hold ended then and nothing of today is
    // used.
    if (beginOccupyTime + firstDay <= dawn) {
        payForTime(myIsland.grade, firstDay);
        reportTotalTime(0);
        post().sendResourceFightEvacuate(myIsland.grade, myIsland.islandID);
        return clearOccupy();
    }

    payForTime(myIsland.grade, dawn - beginOccupyTime);
    const int64_t secondDay = serverTime - dawn;
    if (secondDay > limit) {
        payForTime(myIsland.grade, limit);
        // More than a day after that midnight the second day is over as well, so today starts with
        // 0; otherwise its limit is used up.
        reportTotalTime(secondDay > wholeDay ? 0 : limit);
        post().sendAfterDealState();
        return clearOccupy();
    }
    // He still holds it, and what came before is paid.
    reportTotalTime(0);
    // The new start lies behind midnight, so the next settlement doesn't pay the first day again.
    beginOccupyTime = dawn + 20;
    post().sendPlayerBeginOccupyTime(beginOccupyTime);
}

// Settles only the time, not the income: what he held today counts towards the limit, up to the
// moment of conquest. A hold that began yesterday counts from midnight, and one that ended before
// today counts 0.
void ResourceFight::dealHitRunAwayState() {
    const int64_t dawn = midnight(beginOccupyTime, 1);
    int64_t total = 0;
    if (timeIsToday(beginOccupyTime) && timeIsToday(conqueredTime)) {
        total = totalOccupyTime + conqueredTime - beginOccupyTime;
    } else if (timeIsToday(dawn) && conqueredTime > dawn) {
        total = conqueredTime - dawn;
    }
    reportTotalTime(total);
    clearOccupy();
    post().sendAfterDealState();
}

void ResourceFight::dealFightingState() {
    // Without a known target there is nobody to report the defeat to.
    if (target.grade == _mineIslandNone) return;
    const int64_t price = failPrice(target.grade);
    post().sendResourceFightFailed(target.grade, target.mineID, target.occupyRoleID);
    tell("STRING_8090", FormatNumber(price));
    // The holder gets his price as in onFailOccpuy, but the player's coins are not touched here.
    Letters{target.occupyRoleID}.toHolder(text("STRING_8085", FormatNumber(price)), coins(price));
    clearOccupy();
    // The game goes on in port.
    player().inPort(player().getInCity());
}

void ResourceFight::dealGrabFightingState() {
    post().sendGrabFightFailed(target.grade, target.mineID, target.occupyRoleID);
    grabbing = false;
}

// --- The server's word on what he holds ---

void ResourceFight::onPlayerResFightInfoReslut(const Value& reply) {
    occupyState = _playerOccupyState(reply["rfstatus"].toInt());
    beginOccupyTime = reply["rfoccupytime"].toInt();
    conqueredTime = reply["rfbeconqueredtime"].toInt();
    grabbing = reply["rfgrabstatus"].toBool();
    grabbedSeconds = reply["rfbeGrabbedTotalTime"].toInt();
    // The settlements below reckon with serverTime, so it is set before them.
    setServerCurTime(reply["systime"].toInt64());

    const bool isLost = reply["fightInfoQueryType"].toInt() == _resFightInfoIslandLost;
    const auto grade = _mineIslandGrade(reply["rfoccypyminetype"].toInt());
    switch (occupyState) {
    case _playerOccupyNone:
    case _playerOccupyBattle: return clearOccupy();
    case _playerOccupyLost: return dealHitRunAwayState();
    case _playerOccupyHolding:
        // A hold is settled only if the query was made for a lost island; otherwise the fields
        // above are just refreshed.
        if (isLost) dealLostIsland(grade);
    }
}

// Pays a lost island up to the present serverTime, within the limits of at most two days. With a
// limit of 36,000, none used, 14,400 seconds up to midnight and 61,200 held in all, he gets
// min(61,200, 14,400 + 36,000) = 50,400.
void ResourceFight::dealLostIsland(_mineIslandGrade grade) {
    const int64_t limit = rules.occupyTimeLimit, left = std::max<int64_t>(0, limit - totalOccupyTime);
    const int64_t dawn = midnight(beginOccupyTime, 1), held = serverTime - beginOccupyTime;
    int64_t paid = std::min(held, left);
    bool isDayOver = false;
    if (serverTime >= dawn) {
        // Yesterday's time may have run out before midnight.
        const int64_t firstDay = dawn - beginOccupyTime;
        isDayOver = firstDay > left || serverTime - dawn >= wholeDay;
        if (firstDay <= left) paid = std::min(held, firstDay + limit);
    }
    payForTime(grade, paid);
    dealTotalTimeAfterEvacuate();
    // Replaces the total just reported: the hold ended on an earlier day, so nothing of today's
    // limit is used.
    if (isDayOver) reportTotalTime(0);
    clearOccupy();
    post().sendAfterDealState();
}
