#include "script/StoryMgr.h"

#include <algorithm>

#include "battle/ChallengeController.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

constexpr int32_t numberOfStories = 9, unlimited = -1;

std::string textOf(int32_t number, const char* what) {
    const std::string key = "STORY_" + std::to_string(number) + "_" + what;
    const std::string text = BWLocalizedString(key);
    // Where no text stands, the key comes back.
    return text == key ? "" : text;
}

int32_t numberOf(int32_t number, const char* what) { return Value(textOf(number, what)).toInt(); }

// Each item ends with its sign; the last one needs none.
std::vector<std::string> itemsOf(std::string_view text, char sign = '~') {
    std::vector<std::string> items;
    while (!text.empty()) {
        const size_t end = std::min(text.find(sign), text.size());
        items.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return items;
}

// Groups of so many numbers. A group that isn't closed doesn't count.
std::vector<std::array<float, 4>> numbersOf(std::string_view text, size_t size) {
    std::vector<std::array<float, 4>> groups;
    for (const std::string& item : itemsOf(text.substr(0, text.rfind('~') + 1))) {
        const std::vector<std::string> parts = itemsOf(item, ',');
        std::array<float, 4>& group = groups.emplace_back();
        for (size_t i = 0; i < std::min(size, parts.size()); ++i) group[i] = Value(parts[i]).toFloat();
    }
    return groups;
}

bool hasPassed(uint32_t level) {
    const Challenge* challenge = ChallengeController::singleton()->getChallengeWithID(level);
    return challenge && challenge->passed;
}

bool isPlaying(uint32_t level) {
    const Challenge* challenge = ChallengeController::singleton()->getCurChallenge();
    return challenge && challenge->id == level;
}

// Who comes to a place whose name holds these words hears one of these stories, the first that is for him.
constexpr struct {
    std::string_view place;
    struct {
        int32_t story;
        bool (*isForHim)();
    } stories[5];
} places[] = {
    {"CITY",
     {{1, nullptr},
      {6, [] { return AdjutantMgr::singleton()->numOfPLayerAdjutant() > 0; }},
      {8, [] { return hasPassed(1); }},
      {2, [] { return isPlaying(1); }},
      {4, [] { return isPlaying(5); }}}},
    {"ADDSHIP", {{7, nullptr}}},
    {"FUNCTIONBAR", {}},
    {"UNLOCK_CHALL_1", {{5, [] { return hasPassed(1); }}}},
    {"UNLOCK_CHALL_2", {{9, [] { return hasPassed(2); }}}},
    {"UNLOCK_CHALL_", {}},
    {"SEA", {{3, [] { return isPlaying(2); }}}},
};

} // namespace

StoryMgr* StoryMgr::singleton() {
    static StoryMgr manager;
    return &manager;
}

void StoryMgr::init() {
    stories.clear();
    current = nullptr;
    waiting = false;
    for (int32_t number = 1; number <= numberOfStories; ++number) stories[number].storyId = number;
}

Story* StoryMgr::getStoryByKey(int32_t number) { return lookUp(stories, number); }

bool StoryMgr::onStartStory(std::string_view place) {
    const auto row =
        std::ranges::find_if(places, [&](const auto& each) { return place.find(each.place) != place.npos; });
    if (row == std::end(places)) return false;
    return std::ranges::any_of(row->stories, [&](const auto& each) {
        return each.story != 0 && (!each.isForHim || each.isForHim()) && startStory(each.story, place);
    });
}

bool StoryMgr::shouldStartStory(int32_t number, std::string_view place) {
    const Story* story = getStoryByKey(number);
    // Without a text there is nothing to tell.
    const std::string count = textOf(number, "MAXCOUNT");
    if (!story || count.empty() || (waiting && current == story)) return false;
    const std::vector<std::string> where = itemsOf(textOf(number, "POS"));
    if (!where.empty() && where.front() != place) return false;
    const int32_t most = Value(count).toInt();
    return most == unlimited || (story->playCount < most && !waiting);
}

bool StoryMgr::startStory(int32_t number, std::string_view place) {
    if (!shouldStartStory(number, place)) return false;
    readStoryData(number);
    BWPostMessage(messageStartStory);
    // It begins at the first.
    current->positionIndex = 1;
    return true;
}

bool StoryMgr::shouldContinueStory(std::string_view place) {
    const std::string* next = waiting && current ? elementAt(current->positions, current->positionIndex) : nullptr;
    if (!next || *next != place) return false;
    ++current->positionIndex;
    return true;
}

void StoryMgr::clear() {
    waiting = false;
    if (!current) return;
    *current = {.storyId = current->storyId,
                .storyType = current->storyType,
                .mode = current->mode,
                .maxCount = current->maxCount,
                .playCount = current->playCount};
}

void StoryMgr::readStoryData(int32_t number) {
    current = getStoryByKey(number);
    clear();
    Story& story = *current;
    story.storyId = numberOf(number, "ID");
    story.mode = numberOf(number, "MODE");
    story.steps = itemsOf(textOf(number, "PRO"));
    story.maxCount = numberOf(number, "MAXCOUNT");
    story.storyType = numberOf(number, "TYPE") == 1;
    story.scripts = itemsOf(textOf(number, "SCRIPT"));
    story.positions = itemsOf(textOf(number, "POS"));
    story.effectNames = itemsOf(textOf(number, "EFFECTNAME"));
    for (const auto& [x, y, width, height] : numbersOf(textOf(number, "EFFECTPOS"), 2))
        story.effectPositions.push_back({x, y});
    for (const auto& [x, y, width, height] : numbersOf(textOf(number, "RECT"), 4))
        story.touchRects.push_back({x, y, width, height});
    // Whoever serves on board speaks.
    story.charNames = {"adj", "adj"};
}
