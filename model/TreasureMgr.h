#pragma once

#include <array>
#include <cstdint>
#include <map>

#include "model/Treasure.h"

// All treasures of the game, those that the player owns, and what they do in battle.
class TreasureMgr {
public:
    static TreasureMgr* singleton();

    void initTreasures(const engine::Value& data);

    int32_t numOfTreasures() const { return int32_t(treasures.size()); }
    // None when there is no such treasure; indexes follow the ids.
    Treasure* getTreasureWithID(uint32_t id);
    Treasure* getTreasureAtIndex(int32_t index);

    // --- The player's ---
    Treasure* getTreasureFromListWithID(uint32_t id) const;
    Treasure* getTreasureFromListAtIndex(int32_t index) const;
    int32_t GetMyTreasureCount() const;
    void InsertTreasureIntoList(Treasure* treasure) { owned.try_emplace(treasure->id, treasure); }
    // 1 done. What goes beyond 99 is lost; 0 when there were 99 already.
    int32_t addTreasureWithID(uint32_t id, int32_t number);
    // 1 done; 0 when there are fewer.
    int32_t delTreasureWithID(uint32_t id, int32_t number);
    void clearAllTreasure();

    // --- Battle ---
    // In percent.
    int32_t getEffectWithTypeAndGrade(int32_t fightType, int32_t grade) const;
    int32_t getCoolingRoundWithType(int32_t fightType) const;
    static int32_t getFightEffectLastRound(int32_t grade);
    // Uses up a treasure of this kind, if one is owned, and gives the player its skill. False while he still has
    // it.
    bool checkUseForBattle(int32_t fightType);

private:
    struct _treasureEffectData {
        std::array<int32_t, 3> percent{};
        int32_t coolingRound = 0;
    };

    std::map<uint32_t, Treasure> treasures;
    std::map<uint32_t, Treasure*> owned;
    std::map<int32_t, _treasureEffectData> effects;
};
