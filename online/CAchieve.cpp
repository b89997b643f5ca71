/*
 * Keeps the player's way through the achievements, his titles and his place among the best
 * captains. The server's lists are held apart from the player's record, and the achievement's id
 * joins the two. Update moves an achievement from open to reached, GetAchieveAward from reached to
 * taken, and taking it pays out points, award and title. UpdateAchieve renews the place title from
 * the ranking, so it has to be called once a new ranking is in. The player's part is written and
 * read back as a JSON record.
 */
#include "online/CAchieve.h"

#include <algorithm>
#include <tuple>

#include "battle/BattleScene.h"
#include "controller/ActivityCommands.h"
#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/RecordCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/JsonText.h"
#include "foundation/Lookup.h"
#include "foundation/SoundManager.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Value;

CAchieve* CAchieve::singleton() {
    static CAchieve achievements;
    return &achievements;
}

// --- What the server describes ---

void CAchieve::ClearConfig() {
    // The player's statuses stay, since they are held by id and fit whatever lists come next. With
    // placeAwards empty, GetHaveDownAchieve says false until a place is added again.
    categories.clear();
    honorNames.clear();
    placeAwards.clear();
}

void CAchieve::AddAchieveData(int32_t category, CAchieveData achievement) {
    categories[category].push_back(std::move(achievement));
}

// --- The achievements ---

int32_t CAchieve::GetAchieveAmount() const {
    int32_t sum = 0;
    for (const auto& [category, list] : categories) sum += int32_t(list.size());
    return sum;
}

int32_t CAchieve::GetAchieveFinishAmount() const {
    return int32_t(
        std::ranges::count_if(statuses, [](const auto& saved) { return saved.second.status == _AchieveTaken; }));
}

int32_t CAchieve::numberOfAchieveWithType(int32_t category) const {
    const auto* list = lookUp(categories, category);
    return list ? int32_t(list->size()) : 0;
}

const CAchieveData* CAchieve::GetAchieveData(int32_t category, int32_t index) const {
    const auto* list = lookUp(categories, category);
    return list ? elementAt(*list, index) : nullptr;
}

// An id without an entry reads as open. _AchieveSaveStatus has to name that default, as the enum's
// zero means reached.
_AchieveSaveStatus CAchieve::GetAchieveSaveStatus(int32_t id) const {
    const _AchieveSaveStatus* saved = lookUp(statuses, id);
    return saved ? *saved : _AchieveSaveStatus();
}

bool CAchieve::hasWaitGainAchieve() const {
    return std::ranges::any_of(statuses, [](const auto& saved) { return saved.second.status == _AchieveReached; });
}

bool CAchieve::hasWaitGainAchieveWithType(int32_t category) const {
    const auto* list = lookUp(categories, category);
    return list && std::ranges::any_of(*list, [this](const CAchieveData& achievement) {
               return GetAchieveSaveStatus(achievement.id).status == _AchieveReached;
           });
}

void CAchieve::SortAchieve() {
    // The enum's values give the order: reached 0, open 1, taken 2, then the smaller id. With 3
    // taken, 7 open and 9 reached the list becomes 9, 7, 3, so an index or pointer from before may
    // now mean another achievement.
    const auto order = [this](const CAchieveData& achievement) {
        return std::pair(GetAchieveSaveStatus(achievement.id).status, achievement.id);
    };
    for (auto& [category, list] : categories) std::ranges::sort(list, {}, order);
}

void CAchieve::Update() {
    for (const auto& [category, list] : categories) {
        for (const CAchieveData& achievement : list) {
            if (achievement.getProgress() < achievement.condGoal) continue;
            // Only open ones go on, so the next call doesn't announce it again, and one that was
            // reached stays so even if its progress falls later.
            if (GetAchieveSaveStatus(achievement.id).status != _AchieveOpen) continue;
            statuses[achievement.id] = {_AchieveReached, ""};
            FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_4087"), achievement.name));
            SoundManager::singleton()->SoundPlay("sd-tone-02.wav");
        }
    }
}

int32_t CAchieve::GetAchieveAward(int32_t category, int32_t index) {
    const CAchieveData* found = GetAchieveData(category, index);
    if (!found) return achieveAnswers::noSuchThing;
    const _AchieveStatus status = GetAchieveSaveStatus(found->id).status;
    if (status == _AchieveTaken) return achieveAnswers::takenBefore;
    if (status != _AchieveReached) return achieveAnswers::notReached;
    // Checked before anything changes: with a full bag the status stays reached, and he can come
    // back for the award.
    if (player().isPackageFull()) return achieveAnswers::bagFull;

    // Sorting moves it.
    const CAchieveData achievement = *found;
    awardDesk().gainAward(achievement.award);
    const std::tm now = BWLocalTime(gameClock().getServerTime());
    statuses[achievement.id] = {_AchieveTaken, StringWithFormat("%d-%d-%d %d:%d:%d", now.tm_year, now.tm_mon,
                                                                now.tm_mday, now.tm_hour, now.tm_min, now.tm_sec)};
    // Added in 64 bits, so that the sum can't overflow before heldInt32 gets it.
    points = heldInt32(int64_t{points} + achievement.point);
    FloatMessage::showContent(achievement.GetShowString());
    if (achievement.honorID != 0) grantHonor(achievement);
    SortAchieve();
    notices().updateAchieveScore();
    // Comes after status, points and titles are set, so that GetAchieveSaveString already gives
    // them with the award taken.
    if (achievement.award.type == _AwardTypeGold) recordDesk().saveAndUploadRecord();
    return achieveAnswers::taken;
}

void CAchieve::grantHonor(const CAchieveData& achievement) {
    titles.push_back({0, achievement.honorID});
    const std::string honor = GetHonorFromServer(achievement.honorID);
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_4088"), honor));
    const std::string name = captainName(SocialInfo::singleton()->getPlatformName(), player().getRoleID());
    PackSend::singleton()->sendFloatMsg(
        StringWithFormat(BWLocalizedString("STRING_4089"), name, achievement.name, honor), "");
}

// --- Titles ---

int32_t CAchieve::getTitleTypeWithID(int32_t honorID) const {
    const auto title = std::ranges::find(titles, honorID, &_achieveTitle::honorID);
    return title == titles.end() ? 0 : title->type;
}

std::string CAchieve::GetHonorFromServer(int32_t honorID) const {
    const std::string* name = lookUp(honorNames, honorID);
    return name ? *name : "";
}

int32_t CAchieve::GetHonorIndex(const std::string& name) const {
    const auto honor = std::ranges::find(honorNames, name, [](const auto& entry) { return entry.second; });
    return honor == honorNames.end() ? -1 : honor->first;
}

// --- The captains with the most achievements ---

void CAchieve::ClearTopPlayer() {
    topPlayers.clear();
    drops.clear();
}

// Places count from 1, topPlayers and placeAwards from 0: for place 2 ownBonus asks for index 1.
// Without a place it asks for index -1, which must give an empty _AchieveAwards so that nothing is
// added.
int32_t CAchieve::ownPlace() const {
    for (int32_t place = 1; place <= 3; ++place) {
        const _AchieveTopPlayer* captain = elementAt(topPlayers, place - 1);
        if (captain && captain->roleID == player().getRoleID()) return place;
    }
    return 0;
}

_AchieveAwards CAchieve::GetAchieveAwards(int32_t index) const {
    const _AchieveAwards* place = elementAt(placeAwards, index);
    return place ? *place : _AchieveAwards();
}

void CAchieve::UpdateAchieve() {
    // Place titles are made anew each time; those for achievements (type 0) stay. A captain who
    // falls from place 1 to 3 loses {1, 1001} and gets {3, 1003} in front.
    std::erase_if(titles, [](const _achieveTitle& title) { return title.type != 0; });
    const int32_t place = ownPlace(), honorID = GetHonorByLeaderSort(place);
    if (place != 0) titles.insert(titles.begin(), {place, honorID});
    // He may still wear the one that he has lost.
    const bool wearsPlace = currentHonor >= GetHonorByLeaderSort(1) && currentHonor <= GetHonorByLeaderSort(3);
    // Without a place honorID is 0, so a worn 1001 to 1003 comes off. It also comes off when his
    // place has changed, and the new title isn't put on for him.
    if (wearsPlace && currentHonor != honorID) currentHonor = 0;
}

_BattleInfo CAchieve::DealAchieveDropThing() const {
    // For a full bag there is timber.
    constexpr uint32_t timber = 2006;
    constexpr int32_t logs = 20;
    BattleScene* battle = BattleScene::singleton();
    const bool room = !player().isPackageFull();
    if (!room) {
        battle->AddDropToRecord(NPCDrop::goods, timber, logs);
        return {_BattleInfo::goodsFound, timber, logs};
    }
    // One roll serves the whole list, so at most one drop falls. With chances of 30 and 20, a roll
    // of 45 misses the first, becomes 15 and hits the second; 50 and above find nothing.
    int32_t roll = randomIntBetween(0, 99);
    for (const auto& [award, probability] : drops) {
        if (roll < probability) {
            const bool goods = award.type == _AwardTypeGoods;
            const auto id = int32_t(award.subID), number = int32_t(award.number);
            battle->AddDropToRecord(goods ? NPCDrop::goods : NPCDrop::prop, award.subID, number);
            return {goods ? _BattleInfo::goodsFound : _BattleInfo::honourDrop, id, number, room};
        }
        // A negative chance counts as 0; subtracted as it is, it would raise the roll and take
        // chances from the drops after it.
        roll -= std::max(0, probability);
    }
    return {};
}

// --- The player's record ---

JsonText CAchieve::GetAchieveSaveString() const {
    // SetAchieveSaveString reads these same keys, so the two have to change together. The status
    // is saved as the enum's number, so renumbering _AchieveStatus would give old records another
    // meaning.
    std::vector<JsonText> honors, achievements;
    for (const _achieveTitle& title : titles) {
        honors.push_back({{"sta_type", title.type}, {"sta_honor", title.honorID}});
    }
    for (const auto& [id, saved] : statuses) {
        achievements.push_back(
            {{"sta_id", id}, {"sta_status", saved.status}, {"sta_finish_time", saved.finishTime}});
    }
    return {{"honor", honors}, {"achievesave", achievements}, {"curhonor", currentHonor}, {"points", points}};
}

// Clearing first keeps entries of an earlier record from mixing with these. For an id listed twice
// the last entry holds.
void CAchieve::SetAchieveSaveString(const Value& saved) {
    Clear();
    for (const Value& title : saved["honor"].list()) {
        titles.push_back({title["sta_type"].toInt(), title["sta_honor"].toInt()});
    }
    for (const Value& entry : saved["achievesave"].list()) {
        statuses[entry["sta_id"].toInt()] = {_AchieveStatus(entry["sta_status"].toInt()),
                                             entry["sta_finish_time"].text()};
    }
    currentHonor = saved["curhonor"].toInt();
    points = saved["points"].toInt();
}

void CAchieve::Clear() {
    statuses.clear();
    titles.clear();
    points = currentHonor = 0;
}
