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
    int32_t numOfPlayerTreasures() const { return int32_t(owned.size()); }
    Treasure* getTreasureFromListWithID(uint32_t id) const;
    Treasure* getTreasureFromListAtIndex(int32_t index) const;
    // All of them together.
    int64_t GetMyTreasureCount() const;
    void InsertTreasureIntoList(Treasure* treasure) { owned.try_emplace(treasure->getID(), treasure); }
    // What goes beyond 99 is lost. False when there is no such treasure, or there were 99 already.
    bool addTreasureWithID(uint32_t id, int64_t number);
    // False, and nothing changes, when there are fewer.
    bool delTreasureWithID(uint32_t id, int64_t number);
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
        // At the grades from 1 on.
        std::array<int32_t, 3> percent{};
        int32_t coolingRound = 0;
    };

    std::map<uint32_t, Treasure> treasures;
    std::map<uint32_t, Treasure*> owned;
    std::map<int32_t, _treasureEffectData> effects;
};
