/*
 * Puts one desk in front of the managers for achievements, gold awards, leaderboards and the
 * defence against the world boss. The class keeps no data itself: getters read what the singletons
 * hold at that moment, and mostly hand out copies. Queries go out through PackSend and return
 * nothing here, so lists such as the top captains or the heroes are read later by separate
 * getters. Where an entry is missing, the helpers at the top supply a blank record, so the getters
 * built on them need no null checks. Starting the boss fight is the one path that also changes the
 * map and the scene.
 */
#include "controller/ActivityCommands.h"

#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "controller/AwardCommands.h"
#include "controller/CityCommands.h"
#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/GameModel.h"
#include "online/AchieveStatistics.h"
#include "online/CAchieve.h"
#include "online/CLeaderRank.h"
#include "online/PackSend.h"
#include "online/ProtectActivityMgr.h"
#include "online/RechargeMgr.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Value.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/NeophyteLayer.h"
#include "world/RefreshFreeMode.h"
#include "world/SceneMap.h"

namespace {

// The pointer is dereferenced unchecked, here and in defence(), so both managers must exist before
// a method that uses them is called.
CAchieve& achievements() { return *CAchieve::singleton(); }
ProtectActivityMgr& defence() { return *ProtectActivityMgr::singleton(); }

// Without an activity this yields a shared blank record instead of null. It is static because a
// reference is returned, and a local one would be gone by the time the caller reads it.
const ProtectActivityLiancourtRocks& defendedRock() {
    static const ProtectActivityLiancourtRocks none;
    const ProtectActivityLiancourtRocks* rock = defence().GetActivity(ProtectActivityMgr::firstActivity);
    return rock ? *rock : none;
}

// An index without a record gives the blank one, so the getters for type, state, condition and
// awards return its default fields.
const _rechargeData& recharge(int32_t index) {
    static const _rechargeData none;
    const _rechargeData* award = RechargeMgr::singleton()->getRecharge(index);
    return award ? *award : none;
}

// Returns a copy, since the blank entry is a temporary that couldn't be returned by reference.
// Changing the result therefore leaves the list as it was.
template <class List>
auto entryOf(const List& list, int32_t index) {
    const auto* entry = elementAt(list, index);
    return entry ? *entry : typename List::value_type();
}

// Its picture and number.
std::string markedUp(const _GameAward& award) {
    // An empty frame name means that the picture is a file of its own, drawn at half size;
    // otherwise it is a sprite frame at 0.8. The number is left-aligned and padded to ten
    // characters, so that awards set one after another keep apart: a number of three characters is
    // followed by seven spaces.
    const std::string frame = awardDesk().iconFrameNameWithAward(award.type, award.subID);
    const std::string picture =
        frame.empty()
            ? StringWithFormat("<image=%s\nscale=0.5>", awardDesk().iconFileNameWithAward(award.type, award.subID))
            : StringWithFormat("<sprite=%s\nscale=0.8>", frame);
    return picture + StringWithFormat("<color=96,73,45>*%-10s<color=default>", FormatNumber(award.number));
}

// Both texts get the same six values in the same order: attack, defence and durability now, then
// the same three after the next encouragement. Placeholders in either text must keep to that
// order. The second text is chosen once the count has reached mostInvigorate.
std::string effectOfInspiring() {
    const _InvigorateProp now = defence().GetInvigorateProp(), next = defence().GetInvigorateNextProp();
    const bool canGrow = defendedRock().invigorate < ProtectActivityMgr::mostInvigorate;
    return StringWithFormat(BWLocalizedString(canGrow ? "STRING_DEFEND_10025" : "STRING_DEFEND_10032"), now.attack,
                            now.defense, now.durable, next.attack, next.defense, next.durable);
}

} // namespace

void ActivityCommands::onShareSuccess() { AchieveStatistics::singleton()->AddStatisticsShareGame(); }
void ActivityCommands::showGuide() { NeophyteLayer::show(_NeophyteProps); }

// --- Awards for buying gold ---

int32_t ActivityCommands::GetSizeofRecharge() const { return RechargeMgr::singleton()->getSizeOfRech(); }
_rechargeType ActivityCommands::GetRechargeType(int32_t index) const { return recharge(index).type; }
_actType ActivityCommands::getActType(int32_t index) const { return recharge(index).state; }
_rechCondition ActivityCommands::GetRechCondition(int32_t index) const { return recharge(index).condition; }
std::vector<_GameAward> ActivityCommands::GetRechargeAward(int32_t index) const { return recharge(index).awards; }
void ActivityCommands::RechargeGet(int32_t index) { RechargeMgr::singleton()->RechargeGet(index); }
void ActivityCommands::CheckRechCondition() { RechargeMgr::singleton()->CheckRecharge(); }
void ActivityCommands::sendQueryLoginAward() { PackSend::singleton()->sendQueryLoginAward(); }

// --- Achievements ---

void ActivityCommands::sendQueryAchieve() {
    // Once the descriptions are there, opening the page again costs no further request.
    if (!alreadyDownLoadData()) PackSend::singleton()->sendQueryAchieve();
}

bool ActivityCommands::alreadyDownLoadData() const { return achievements().GetHaveDownAchieve(); }
int32_t ActivityCommands::numberOfTotalAchieve() const { return achievements().GetAchieveAmount(); }
int32_t ActivityCommands::numberOfFinishAchieve() const { return achievements().GetAchieveFinishAmount(); }
int32_t ActivityCommands::scoreOfAchieve() const { return achievements().getAchieveAllPoint(); }

int32_t ActivityCommands::numberOfAchieveWithType(int32_t category) const {
    return achievements().numberOfAchieveWithType(category);
}

// Joins two sources: name, points and award come from the achievement's description, status and
// finish time from the player's progress, looked up by the achievement's ID rather than by its
// index.
_AchieveItem ActivityCommands::achieveDataByIndexWithType(int32_t category, int32_t index) const {
    const CAchieveData* achievement = achievements().GetAchieveData(category, index);
    // The blank item has status 1, so an unknown achievement reads as not yet reached.
    if (!achievement) return {};
    const _AchieveSaveStatus progress = achievements().GetAchieveSaveStatus(achievement->id);
    return {
        .status = progress.status,
        .name = achievement->name,
        .description = achievement->GetDescription(),
        .points = achievement->point,
        .award = achievement->award,
        .honor = getHonorTitleByID(achievement->honorID),
        .finishTime = progress.finishTime,
    };
}

// Builds the whole item to take one field from it, so an unknown achievement yields a blank award.
_GameAward ActivityCommands::GetAchieveAwards(int32_t category, int32_t index) const {
    return achieveDataByIndexWithType(category, index).award;
}

bool ActivityCommands::hasWaitGainAchieve() const { return achievements().hasWaitGainAchieve(); }

bool ActivityCommands::hasWaitGainAchieveWithType(int32_t category) const {
    return achievements().hasWaitGainAchieveWithType(category);
}

int32_t ActivityCommands::gainAchieveAward(int32_t category, int32_t index) {
    return achievements().GetAchieveAward(category, index);
}

// --- Titles ---

int32_t ActivityCommands::numberOfHoldTitle() const { return int32_t(achievements().getTitles().size()); }
_achieveTitle ActivityCommands::titleByIndex(int32_t index) const {
    return entryOf(achievements().getTitles(), index);
}
int32_t ActivityCommands::GetcurrentHonor() const { return achievements().GetCurrentHonor(); }
void ActivityCommands::SetCurrentHonor(int32_t honorID) { achievements().SetCurrentHonor(honorID); }

std::string ActivityCommands::getHonorTitleByID(int32_t honorID) const {
    return achievements().GetHonorFromServer(honorID);
}

int32_t ActivityCommands::GetHonorIndex(const std::string& title) const {
    return achievements().GetHonorIndex(title);
}

int32_t ActivityCommands::getTitleTypeWithID(int32_t honorID) const {
    return achievements().getTitleTypeWithID(honorID);
}

// --- The captains with the most achievements ---

void ActivityCommands::sendQueryTopTenPlayer() { PackSend::singleton()->sendQueryTopTenPlayer(); }

int32_t ActivityCommands::GetAchieveTopPlayerAmount() const {
    return int32_t(achievements().getTopPlayers().size());
}

_AchieveTopPlayer ActivityCommands::GetAchieveTopPlayer(int32_t place) const {
    return entryOf(achievements().getTopPlayers(), place);
}

// The place alone can't tell the first captain from a stranger, as both give 0, so the name is
// compared again. With captains A and B, asking for C finds place 0, which is A; the names differ
// and a blank captain is returned.
_AchieveTopPlayer ActivityCommands::GetAchieveTopPlayer(const std::string& name) const {
    const _AchieveTopPlayer captain = GetAchieveTopPlayer(GetAchieveTopPlayerLeaderSort(name));
    return captain.name == name ? captain : _AchieveTopPlayer();
}

// Goes in two steps: the place gives the ID of a title, and the ID gives its text.
std::string ActivityCommands::GetHonorByLeaderSort(int32_t place) const {
    return getHonorTitleByID(CAchieve::GetHonorByLeaderSort(place));
}

// Searches from the best place down, so of two equal names the better placed one counts.
int32_t ActivityCommands::GetAchieveTopPlayerLeaderSort(const std::string& name) const {
    for (int32_t place = 0; place < GetAchieveTopPlayerAmount(); ++place) {
        if (GetAchieveTopPlayer(place).name == name) return place;
    }
    return 0;
}

_AchieveAwards ActivityCommands::GetAchieveAwards(int32_t place) const {
    return achievements().GetAchieveAwards(place);
}

int32_t ActivityCommands::GetChallengeAwardsAmount() const {
    return int32_t(achievements().getChallengeAwards().size());
}

// The list's entries hold more than the award; an index outside it gives the award of a blank
// entry.
_GameAward ActivityCommands::GetChallengeAwards(int32_t index) const {
    return entryOf(achievements().getChallengeAwards(), index).award;
}

_BattleInfo ActivityCommands::DealAchieveDropThing() { return achievements().DealAchieveDropThing(); }

// --- Leaderboards ---

void ActivityCommands::SendRankeRequeset(RANKETYPE board) {
    // The board is an enum that may have been cast from a number, so anything outside the range is
    // dropped, and so is the reputation board.
    if (board < _RankeFortune || board > _RankeAchieve || board == _RankeReputation) return;
    CLeaderRank* ranks = CLeaderRank::singleton();
    if (ranks->isFresh(board)) return;
    PackSend::singleton()->sendRankeRequest(board);
    // The time noted is that of sending, not of the answer.
    ranks->setRequestTime(board, engine::Clock::seconds());
}

// --- The defence ---

int32_t ActivityCommands::numOfDefendActivity() const { return defence().numOfActivity(); }

// The index is ignored, because only the first activity is ever shown.
_GameDefendActivity ActivityCommands::getDefendActivityByIndex(int32_t) const {
    const ProtectActivityLiancourtRocks& rock = defendedRock();
    // An ID of 0 marks the blank record that defendedRock() gives when there is no activity.
    if (rock.id == 0) return {};
    _GameDefendActivity view{
        .name = rock.name,
        .inspireCount = rock.invigorate,
        .inspireEffect = effectOfInspiring(),
        .inspireCost = defence().GetInVigorateCost(),
        .time = rock.timeText,
        .intro = rock.intro,
        .isOpen = rock.GetOpenState() && RefreshFreeMode::singleton()->getAdjustWorldBossInfo().durable > 0,
    };
    // Bounded by both lists, as the view has room for six tiers and the activity may bring another
    // number. With four tiers, the last two texts stay empty; the awards within a tier are joined
    // into one text.
    for (size_t tier = 0; tier < view.awards.size() && tier < rock.awards.size(); ++tier) {
        for (const _GameAward& award : rock.awards[tier]) view.awards[tier] += markedUp(award);
    }
    return view;
}

std::string ActivityCommands::getOccupyName() const { return defendedRock().heroName; }

bool ActivityCommands::highlightDefend() const { return notices().isDefendNews() && defendedRock().GetOpenState(); }

bool ActivityCommands::defendInspire(int32_t) {
    // BeginInvigorate() answers 0 for success. The player's listeners are told in either case, so
    // they refresh after a failure too.
    const bool works = defence().BeginInvigorate() == 0;
    notify(ListenerKind::Player);
    return works;
}

// Both checks come before anything is changed, so a refused start only shows a message and leaves
// flag, map and scene alone.
void ActivityCommands::defendBeginFight(int32_t index) {
    constexpr uint32_t battleground = 9;
    RefreshFreeMode* boss = RefreshFreeMode::singleton();
    if (!cityDesk().canLeave()) return FloatMessage::showContent(BWLocalizedString("STRING_DEFEND_10026"));
    if (boss->getAdjustWorldBossInfo().durable < 1)
        return FloatMessage::showContent(BWLocalizedString("STRING_DEFEND_10029"));
    // The flag is already set when the message goes out and the map and the battle scene are
    // loaded. The message carries the index and the kind of battle, joined by "@".
    boss->worldBossFight = true;
    BWPostMessage(messageEncounterManual, StringObjectWithFormat("%d@%d", index, _BattleWorldBoss));
    GameModel::singleton()->getSceneMap()->loadByMapID(battleground);
    GameView::singleton()->enterWorldBossBattleScene();
}

// --- Its heroes ---

void ActivityCommands::requestDowanloadHero() {
    PackSend::singleton()->sendQueryActivityRank(ProtectActivityMgr::firstActivity);
}

int32_t ActivityCommands::numOfHeroOnLeaderboard() const { return int32_t(defence().heroes.size()); }
_GameHeroContent ActivityCommands::getMyInfoOnLeaderboard() const { return defence().getProtectRankeOwn(); }

// Entry 0 is the player himself, so the index is moved on by one. In a list of four, indexes 0 to
// 2 give entries 1 to 3, and index 3 gives a blank hero.
_GameHeroContent ActivityCommands::getGameHeroContentByIndex(int32_t index) const {
    constexpr int32_t nameWidth = 10;
    _GameHeroContent hero = entryOf(defence().heroes, index + 1);
    // Only the copy's name is fitted to the width; the stored hero keeps his full one.
    hero.name = getStringWithLength(hero.name, nameWidth);
    return hero;
}

std::tm ActivityCommands::getHeroLeaderboardTime() const { return BWLocalTime(defence().heroesTime); }
