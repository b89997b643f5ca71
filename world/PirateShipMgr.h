#pragma once

#include <array>
#include <cstdint>

#include "platform/engine/Geometry.h"
#include "world/BossShip.h"

namespace engine {
class Value;
}

// What the sea is for at the moment; the pirates follow it.
enum _gameModeType : int32_t {
    _gameModeSailing,
    _gameModeChallenge10,
    _gameModeChallenge15,
    _gameModeMine,
    _gameModeOccupyBattle,
    _gameModeGrabBattle,
};

// The pirates on this sea, and the bosses of all seas. Pirates have numbered slots, by which screens and encounters
// name them: who is beaten leaves his slot empty until all are refreshed.
class PirateShipMgr {
public:
    static constexpr int32_t maxPirates = 24, bossesPerArea = 4, areas = 9;

    static PirateShipMgr* singleton();

    // Every frame at sea.
    void update(float dt);

    // --- What the sea is for ---
    _gameModeType getMode() const { return mode; }
    // Opens and closes the functions, and refreshes the pirates.
    void updateWithModel(_gameModeType fresh);
    // Another game begins: nobody is out, wherever the last one ended.
    void clear();

    // --- Pirates ---
    // All go, and others come: by season, by sea, after a battle.
    void refreshPirates();
    // Slots in use, empty ones among them.
    int32_t numberOfCurPirates() const { return int32_t(pirates.size()); }
    // None for an empty slot and outside the list.
    PirateShip* currentPirateAtIndex(int32_t index) const;
    // False when there was none.
    bool deletePirateByIndex(int32_t index);

    // Scripts and the story put some out. They answer the slot, or -1.
    // One who lies in wait.
    int32_t addWaitPirate(uint32_t templateID, engine::Point place, engine::Point home, int32_t fleetSize);
    // One who does nothing by himself.
    int32_t addStoryPirate(uint32_t templateID, engine::Point place, engine::Point home, int32_t fleetSize);
    int32_t addTaskBoss(uint32_t templateID, engine::Point place, int32_t fleetSize);

    // --- Bosses ---
    // Of the current sea; none for another slot than 0 to 3.
    BossShip* bossAtIndex(int32_t slot) const;
    // The area is the map's id less 1.
    BossShip* bossAtIndex(int32_t area, int32_t slot) const;
    BossShip* bossByID(uint32_t templateID) const;
    void setBossShipAtIndex(uint32_t mapID, int32_t slot, engine::Ref<BossShip> boss);
    // A new year: all but the tasks' bosses are back.
    void bossRefresh();
    // A new game: the tasks' bosses leave the sea.
    void dismissTaskBosses();
    // What a beaten boss leaves behind: one draw from each of his lists, 0 to 3. Rarely nothing.
    static NPCDrop BossDropByIDWithIndex(int32_t list, uint32_t templateID);

    // What the server says at the login of the experience for bosses.
    void onConstInit(const engine::Value& reply);
    float getBossExpParam() const { return bossExpParam; }

private:
    _gameModeType mode = _gameModeSailing;
    PirateSlots pirates;
    // Area by area.
    std::array<engine::Ref<BossShip>, size_t{areas} * bossesPerArea> bosses;
    float bossExpParam = 1;
};
