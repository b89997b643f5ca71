#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/Geometry.h"

// A lesson of the guide: sentences, spots that he shall touch, and places where it waits for him. All of it stands in
// the texts whose keys begin with "STORY_", the story's number and "_".
struct Story {
    int32_t storyId = 0;
    int32_t storyType = 0;
    int32_t mode = 0;
    // How often it is told; -1 as often as he comes.
    int32_t maxCount = 0;
    // How often it has been, by whoever shows it.
    int32_t playCount = 0;

    std::vector<std::string> steps, scripts, charNames, effectNames;
    // The first is where it begins.
    std::vector<std::string> positions;
    std::vector<engine::Point> effectPositions;
    std::vector<engine::Rect> touchRects;

    // How far it has come in each of its lists; -1 not yet.
    int32_t positionIndex = -1, stepIndex = -1, scriptIndex = -1, effectIndex = -1, rectIndex = -1;
};

// The guide's nine stories, of which one is told at a time.
class StoryMgr {
public:
    static StoryMgr* singleton();

    // None has been told; for a new game, too.
    void init();
    void clearAll() { init(); }
    Story* getStoryByKey(int32_t number);
    Story* getCurrentStory() const { return current; }
    // It stops until the player comes to its next place. The story's screen says so.
    bool waiting = false;

    // Begins the story of this place, a name like "CITY". False when there is none for him.
    bool onStartStory(std::string_view place);
    // Whether the one that waits goes on there. It then looks ahead to its next place.
    bool shouldContinueStory(std::string_view place);
    // What was read of the current story is forgotten.
    void clear();

private:
    bool shouldStartStory(int32_t number, std::string_view place);
    bool startStory(int32_t number, std::string_view place);
    void readStoryData(int32_t number);

    std::map<int32_t, Story> stories;
    Story* current = nullptr;
};
