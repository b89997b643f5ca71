#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {
class Value;
}

enum _AwardType : int32_t;
class JsonText;
struct _GameAward;

// What awards give, how they look, and how the server writes them.
class AwardCommands {
public:
    // He gets it, and the screens hear of it.
    void gainAward(const _GameAward& award);
    // The same for what the server has handed out: it outlasts the level, and the battle that he gives up.
    void gainForGood(const _GameAward& award);
    // The same, but only as much as his bag takes. A count below 0 takes coins, gold or the like away.
    void pickupItem(_AwardType type, uint32_t id, int32_t count, bool notForSale);

    // The types' names in letters from the server: "prop", "part", "coin" and so on. Some types have none.
    static std::string awardTypeToString(int32_t type);
    static _AwardType awardStringToType(std::string_view name);
    static _GameAward awardFromDict(const engine::Value& dict);
    static JsonText awardToText(const _GameAward& award);

    // No text for what has no name.
    std::string nameWithAward(int32_t type, uint32_t id) const;
    // Pictures of an award: a frame of the common sheet for what has no id, and a file. No text for none.
    std::string iconFrameNameWithAward(int32_t type, uint32_t id) const;
    std::string iconFileNameWithAward(int32_t type, uint32_t id) const;
    // The picture as a marked-up text shows it.
    std::string iconTextWithAward(const _GameAward& award) const;
};

AwardCommands& awardDesk();
