/*
 * Writes and restores the section about the player himself. The `members` table covers the single
 * values, each row reaching the player or the manager that holds it; the place at sea, the contest
 * for the mines and the texts of other managers are added after it. readPlayerInfo goes the same
 * way back, and its order matters: the rows set the day stamps and the city first, which
 * forgetOtherDays and the choice between sea and port then use. A missing row is still set, from
 * an empty value, while missing statistics and achievements are left alone.
 */
#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "controller/AwardCommands.h"
#include "controller/GameRecord.h"
#include "controller/RecordMember.h"
#include "controller/RecordParts.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/QuotationGenerator.h"
#include "model/Time.h"
#include "online/AchieveStatistics.h"
#include "online/CAchieve.h"
#include "online/CLeaderRank.h"
#include "online/CVipManager.h"
#include "online/LoginActivity.h"
#include "online/MohoMgr.h"
#include "online/SailFundActivity.h"
#include "online/TodayActivityStatistic.h"
#include "online/TreasureBoxMgr.h"
#include "platform/engine/Clock.h"
#include "script/ScriptMgr.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"

using engine::Value;

namespace {

// --- What stands beside his name ---

struct InfoMember {
    std::string_view key;
    JsonText (*get)();
    void (*set)(const Value& saved);
    // The form that leaves it out.
    RecordForm notIn = RecordForm::File;
};

template <class Owner>
Owner& theOne() {
    if constexpr (std::is_same_v<Owner, Player>) return player();
    else return *Owner::singleton();
}

// Of the player, or of the one manager that keeps it.
template <auto get, auto set>
constexpr InfoMember info(std::string_view key, RecordForm notIn = RecordForm::File) {
    using Owner = typename record::Method<decltype(get)>::Owner;
    // Borrows the conversions of `member`; the key that counts in the record is the one in
    // InfoMember. The owner is looked up at each call, not when the table is built, so the table
    // can be constexpr.
    return {key, [] { return member<get, set>("").get(theOne<Owner>()); },
            [](const Value& saved) { member<get, set>("").set(theOne<Owner>(), saved); }, notIn};
}

template <RANKETYPE board>
constexpr InfoMember lastRank(std::string_view key) {
    return {key, []() -> JsonText { return CLeaderRank::singleton()->GetLastRanke(board); },
            [](const Value& saved) { CLeaderRank::singleton()->SetLastRanke(board, saved.toInt()); }};
}

// The least number of ships and adjutants that a loaded record gives: a missing number or a 0
// becomes 3, a 5 stays 5. It is an int64_t because std::max needs the same type as toInt64
// returns.
constexpr int64_t fewestPlaces = 3;

// Rows are read from top to bottom. Those written out by hand need more than a plain getter and
// setter: Coin travels as text, ShipMax has a lower limit, DefiantTimeStamp is a field. A form
// named at the end of a row leaves that row out, so vip is missing from Short but not from Upload.
constexpr InfoMember members[] = {
    info<&SailFundActivity::getIsBuyed, &SailFundActivity::setIsBuyed>("isbuyedfund", RecordForm::Short),
    info<&QuotationGenerator::getNumGenerateByCoin, &QuotationGenerator::setNumGenerateByCoin>("NumGenerateByCoin"),
    info<&QuotationGenerator::getLastTimeGenerateByCoin, &QuotationGenerator::setLastTimeGenerateByCoin>(
        "LastTimeGenerateByCoin"),
    info<&TreasureBoxMgr::getCount, &TreasureBoxMgr::setCount>("TodayOpenBoxCount"),
    info<&TreasureBoxMgr::getOpenTime, &TreasureBoxMgr::setOpenTime>("OpenBoxTimeStamp"),
    info<&TreasureBoxMgr::getFreeOpenTime, &TreasureBoxMgr::setFreeOpenTime>("OpenBoxTimeStampFree"),
    {"DefiantCount", []() -> JsonText { return BattleScene::singleton()->getTodayDefiantCount(); },
     [](const Value& saved) { BattleScene::singleton()->setDefiantCount(saved.toInt()); }, RecordForm::Upload},
    {"DefiantTimeStamp", []() -> JsonText { return BattleScene::singleton()->defiantTime; },
     [](const Value& saved) { BattleScene::singleton()->defiantTime = saved.toInt(); }, RecordForm::Upload},
    info<&AdjutantMgr::getRefreshCount, &AdjutantMgr::setRefreshCount>("RefreshAdjCount"),
    info<&AdjutantMgr::getRefreshTime, &AdjutantMgr::setRefreshTime>("RefreshAdjStamp"),
    info<&CVipManager::getPlayerVipLevel, &CVipManager::setPlayerVipLevel>("vip", RecordForm::Short),
    info<&CVipManager::getAwardCoinTime, &CVipManager::setAwardCoinTime>("viptime", RecordForm::Short),
    info<&CVipManager::getTotalGold, &CVipManager::setGoldTotal>("total_gold", RecordForm::Short),
    info<&LoginActivity::getLevel, &LoginActivity::setLevel>("LoginActivityLevel"),
    {"LastGetLoginAwardTime",
     []() -> JsonText { return std::to_string(LoginActivity::singleton()->getLastAwardTime()); },
     [](const Value& saved) { LoginActivity::singleton()->setLastAwardTime(saved.toInt()); }},
    {"Coin", []() -> JsonText { return std::to_string(player().getMoney()); },
     [](const Value& saved) { player().setMoney(saved.toInt64()); }},
    info<&Player::getPrestige, &Player::setPrestige>("Prestige"),
    info<&Player::getInCityID, &Player::setInCityID>("InCityID"),
    {"ShipMax", []() -> JsonText { return player().getShipMax(); },
     [](const Value& saved) { player().setShipMax(std::max(fewestPlaces, saved.toInt64())); }},
    {"AdjutantMax", []() -> JsonText { return AdjutantMgr::singleton()->maxOfAdjutantCur(); },
     [](const Value& saved) {
         AdjutantMgr::singleton()->setMaxAdjutantCount(std::max(fewestPlaces, saved.toInt64()));
     }},
    info<&Player::getAppStoreEvaluate, &Player::setAppStoreEvaluate>("AppStoreEvaluate"),
    {"Days", []() -> JsonText { return GameModel::singleton()->getTime()->getDays(); },
     [](const Value& saved) { GameModel::singleton()->getTime()->setDayDirect(saved.toInt()); }},
    {"LevelPrize", [] { return AwardCommands::awardToText(ChallengeController::singleton()->waitingPrize); },
     [](const Value& saved) {
         ChallengeController::singleton()->waitingPrize = AwardCommands::awardFromDict(saved);
     }},
    {"Settled", [] { return GameRecord::singleton()->settledText(); },
     [](const Value& saved) { GameRecord::singleton()->readSettled(saved); }},
    lastRank<_RankeAchieve>("Achieve"),
    lastRank<_RankeFortune>("Riches"),
    lastRank<_RankeForce>("Force"),
    lastRank<_RankeChallenge>("Challenge"),
    lastRank<_RankeAdjutant>("Adjutant"),
    lastRank<_RankeTreasure>("Treasure"),
};

// The keys run from MapPermit0 to MapPermit9; writing and reading share both the number and the
// key.
constexpr int32_t permits = 10;
std::string permitKey(int32_t map) { return "MapPermit" + std::to_string(map); }

// What he did on another day doesn't count today. The year is not looked at.
void forgetOtherDays() {
    // Compares days of the year in local time: a count stamped on day 41 is dropped on day 42. The
    // stamps come from the rows, which must have been read before this runs.
    const int32_t today = BWLocalTime(engine::Clock::seconds()).tm_yday;
    const auto isToday = [today](int64_t time) { return BWLocalTime(time).tm_yday == today; };
    if (!isToday(TreasureBoxMgr::singleton()->getOpenTime())) TreasureBoxMgr::singleton()->setCount(0);
    if (!isToday(AdjutantMgr::singleton()->getRefreshTime())) AdjutantMgr::singleton()->setRefreshCount(0);
}

// --- Where he is ---

struct Place {
    uint32_t mapID = 0;
    engine::Point position;
};

// Who sails among the mines comes back at the port that leads there.
Place placeToKeep() {
    // Normally this is the ship's own map and position. In the mine mode or on the mine map it is
    // the port that belongs to his grade there, and without such a city a Place whose mapID is 0,
    // which addPlace takes as nowhere.
    const GameModel* model = GameModel::singleton();
    const uint32_t here = model->getSceneMap()->getMapID();
    if (PirateShipMgr::singleton()->getMode() != _gameModeMine && here != SceneMap::mineMap)
        return {here, model->getMyPlayer()->position};
    const uint32_t port = ResourceFight::getPortID(ResourceFight::singleton()->getAtGrade());
    const City* city = CCityManager::singleton()->GetCity(port);
    return city ? Place{city->getMapID(), city->getPort()} : Place{};
}

void addPlace(JsonText& text) {
    const MyPlayer* ship = GameModel::singleton()->getMyPlayer();
    // A ship in port, or on a spot it can't pass, gives no place; readPlace would refuse such a
    // spot anyway.
    const Place place = player().getOutsail() && ship->canPass(ship->position) ? placeToKeep() : Place{};
    if (place.mapID != 0) {
        text.add("MapID", place.mapID);
        // Fractions are cut off: 120.7 is kept as 120.
        text.add("ShipPosX", int32_t(place.position.x));
        text.add("ShipPosY", int32_t(place.position.y));
        text.add("Direction", ship->direction);
    }
    text.add("Outsail", place.mapID != 0);
}

bool readPlace(const Value& saved) {
    SceneMap* sea = GameModel::singleton()->getSceneMap();
    if (!saved["Outsail"].toBool() || saved["MapID"].toInt() < 1) return false;
    // Loaded before canPass is asked, since whether a spot can be passed depends on the map.
    sea->loadByMapID(saved["MapID"].toUnsigned());
    MyPlayer* ship = GameModel::singleton()->getMyPlayer();
    const int32_t x = saved["ShipPosX"].toInt(), y = saved["ShipPosY"].toInt();
    const engine::Point position{float(x), float(y)};
    // A missing coordinate reads as 0 and is refused here. The saved map is already loaded by
    // then, and the caller puts the map of the city in its place.
    if (x < 1 || y < 1 || !ship->canPass(position)) return false;
    ship->position = position;
    ship->direction =
        _Direction(std::clamp(saved["Direction"].toInt(), int32_t(_DirectionUp), int32_t(_DirectionUpLeft)));
    return true;
}

// --- His part in the contest for the mine islands ---

JsonText contestText() {
    const ResourceFight* contest = ResourceFight::singleton();
    const _hitObject& target = contest->getHitObject();
    // With no island in his hands the id is written as -1, which is also what readContest takes
    // for a missing one.
    const bool holdsIsland = contest->getOccupyState() == _playerOccupyHolding;
    return {
        {"FightTimes", contest->getFightTimes()},
        {"BInitFTimes", int32_t(contest->getBInitFTimes())},
        {"BuyTimes", contest->getBuyTimes()},
        {"ResFightTimeStamp", contest->getResFightTimeStamp()},
        {"LastSysTimeMoment", contest->getLastSysTimeMoment()},
        {"MyIslandID", holdsIsland ? contest->getMyIslandInfo().islandID : -1},
        {"AtGrade", contest->getAtGrade()},
        {"HitGrade", target.grade},
        {"HitMineID", target.mineID},
        {"HitRoleID", std::to_string(target.occupyRoleID)},
    };
}

void readContest(const Value& saved) {
    ResourceFight* contest = ResourceFight::singleton();
    // A plain read would turn a missing key into 0, and 0 is a valid grade, so absence needs a
    // value of its own.
    const auto numberOr = [&](const char* key, int32_t missing) {
        return saved.has(key) ? saved[key].toInt() : missing;
    };
    // Numbers from 0 to numberOfMineGrades - 1 are taken as grades; the rest become
    // _mineIslandNone, not an enum value out of range.
    const auto gradeOf = [&](const char* key) {
        const int32_t grade = numberOr(key, _mineIslandNone);
        return grade >= 0 && grade < numberOfMineGrades ? _mineIslandGrade(grade) : _mineIslandNone;
    };
    // Without this mark the saved count isn't used, and he starts with the full limit of the
    // rules. The mark is set below, so the next record carries his real count.
    const bool isCounted = saved["BInitFTimes"].toBool();
    contest->setFightTimes(isCounted ? saved["FightTimes"].toInt64()
                                     : int64_t{contest->getRules().fightTimesLimit});
    contest->setBInitFTimes(true);
    contest->setBuyTimes(saved["BuyTimes"].toInt());
    contest->setResFightTimeStamp(saved["ResFightTimeStamp"].toInt());
    // Comes after the times and the stamp are set, because what a reset changes would be
    // overwritten by them.
    contest->checkResetFightTimes(contest->getResFightTimeStamp());
    contest->setMyIslandID(numberOr("MyIslandID", -1));
    contest->setAtGrade(gradeOf("AtGrade"));
    contest->setHitObject({gradeOf("HitGrade"), numberOr("HitMineID", -1), saved["HitRoleID"].toInt64()});
}

} // namespace

JsonText playerInfoSection(RecordForm form) {
    JsonText text = JsonText::written("{}");
    // File as notIn stands for no form at all: those rows go into every form, File included.
    for (const InfoMember& member : members)
        if (member.notIn == RecordForm::File || member.notIn != form) text.add(member.key, member.get());
    MohoMgr::singleton()->saveOpenInfo(text);
    for (int32_t map = 0; map < permits; ++map) text.add(permitKey(map), player().getMapPermit(map));
    addPlace(text);
    text.add("ResourceFight", contestText());
    text.add("Statistics", AchieveStatistics::singleton()->GetStatisticsSaveString());
    text.add("TodayStatistics", TodayActivityStatistic::singleton()->GetStatisticsSaveString());
    text.add("Achievement", CAchieve::singleton()->GetAchieveSaveString());
    text.add("ScriptTally", ScriptMgr::singleton()->saveScriptDataToObject());
    return text;
}

void readPlayerInfo(const Value& saved) {
    for (const InfoMember& member : members) member.set(saved[member.key]);
    forgetOtherDays();
    MohoMgr::singleton()->readOpenInfo(saved);
    for (int32_t map = 0; map < permits; ++map) player().setMapPermitWithValue(map, saved[permitKey(map)].toInt());
    // He is at sea only when the saved place was usable. Otherwise the scene takes the map of the
    // city from the InCityID row, read above.
    if (readPlace(saved)) player().outPort();
    else if (const City* city = player().getInCity())
        GameModel::singleton()->getSceneMap()->setMapID(city->getMapID());

    // A record without this section gives him the full fight times, no island and no target.
    readContest(saved["ResourceFight"]);
    if (saved.has("Statistics")) AchieveStatistics::singleton()->SetSattisticsSaveString(saved["Statistics"]);
    if (saved.has("TodayStatistics"))
        TodayActivityStatistic::singleton()->SetSattisticsSaveString(saved["TodayStatistics"]);
    if (saved.has("Achievement")) CAchieve::singleton()->SetAchieveSaveString(saved["Achievement"]);
    // Called even when the tally is missing, unlike the setters for statistics and achievements.
    ScriptMgr::singleton()->loadScriptDataFromObject(saved["ScriptTally"]);
}
