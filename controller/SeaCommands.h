#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/engine/Geometry.h"

enum class ShipKind : int32_t;
enum _Direction : int32_t;
enum _PirateShipAIState : int32_t;

struct _Award;
struct _GameCity;
struct _visitFriend;
struct NPCDrop;
struct SeaEvent;
struct SeaEventOutcome;

// Another fleet at sea: pirates, a boss, merchants, another player's.
struct _NpcShip {
    // Of its flagship's type; 0 for nobody.
    uint32_t id = 0;
    std::string name;
    // Of the player to whom it belongs.
    std::string title;
    int32_t vip = 0;
    ShipKind kind{};
    int32_t fleetSize = 0;
    engine::Point position;
    _Direction direction{};
    // Merchants carry what is sold there.
    uint32_t homeCity = 0;
    // It patrols for another player, who holds a mine island.
    bool ofIslandHolder = false;
};

// When he steers.
namespace courseAnswers {
enum : int32_t { changed = 1, sailsThatWay = 2 };
}

// When he buys the right to sail a sea. The bag must hold the gifts, too.
namespace permitAnswers {
enum : int32_t { bought = 1, noSuchSea = 0, goldShort = -1, bagFull = -2 };
}

// The seas, and who sails there. Ships and marks are named by their slots; some slots are empty.
class SeaCommands {
public:
    // --- The sea map ---
    // 0 before a map is loaded.
    uint32_t getCurMapID() const;
    // In map units.
    engine::Size getCurMapSize() const;
    // Among the mine islands.
    bool isLotMap() const { return getCurMapID() == 3; }
    // Open water.
    bool isPassable(engine::Point point) const;
    // The player discovers a city that lies there. All empty when there is none.
    _GameCity gameCityFind(engine::Point point);
    // The right to sail a sea, for sixty gold, and up to three gifts with it. Answers one of permitAnswers.
    int32_t buyMapPermit(int32_t mapID);
    _Award getBuyMapPermitAward(int32_t mapID, int32_t index) const;

    // --- The player's ship ---
    bool isAtSea() const;
    // He sails on: nothing on the screen holds the ship.
    bool isSailingActive() const;
    // Steers it: `courseAnswers`.
    int32_t myPlayerSailAlong(_Direction heading);
    // As near as it gets.
    void myPlayerAutoSail(engine::Point destination);
    void myPlayerStopAction();
    // To which cities of this sea it last sailed by itself.
    int32_t numOfRecordCity() const;
    std::string recordCityAtIndex(int32_t index) const;
    uint32_t recordCityIDAtIndex(int32_t index) const;

    // The crew has nothing left to eat. An officer's songs make so great a share of the supplies do; 0 when he knows none.
    float feedCrewWithSongs();

    // --- To another sea, for gold ---
    uint32_t costOfConveyance(uint32_t toMapID) const;
    // False when he can't pay it.
    bool beConveyed(uint32_t toMapID);

    // --- Marks: castaways, wrecks, storms ---
    int32_t numOfSeaEvents() const;
    SeaEvent gameSeaEventAtIndex(int32_t slot) const;
    // The player is there. The mark is gone then.
    SeaEventOutcome occurSeaEvent(int32_t slot);

    // --- Pirates and bosses ---
    int32_t numberOfPirates() const;
    _NpcShip pirateShipAtIndex(int32_t slot) const;
    int32_t numberOfBoss() const;
    // Nobody while he isn't at sea.
    _NpcShip bossShipAtIndex(int32_t slot) const;
    // What they may leave behind.
    std::vector<NPCDrop> getPirateShipDropThingsByIndex(int32_t slot) const;
    std::vector<NPCDrop> getBossShipDropThingsByIndex(int32_t slot) const;
    // Sends him on after he has met the player.
    void setBossStateAtIndex(int32_t slot, _PirateShipAIState state);
    // The player goes for him. He fights then, though he may just have let him go.
    void attackPirate(int32_t slot);
    void attackBoss(int32_t slot);

    // --- Merchants and other players ---
    int32_t numofNpc() const;
    _NpcShip npcAtIndex(int32_t index) const;
    // What a friend shows of himself.
    _visitFriend friendShipDataOnseaAtIndex(int32_t index) const;
    // A storm takes it. False when there is none, and for the best players, who ride it out.
    bool encounterStormEvent(int32_t index);

    // --- How a battle would end: 3 clearly won, 1 just won, 2 lost, 0 there can be none ---
    int32_t CaculateRelationPirate(uint32_t shipTypeID, int32_t fleetSize) const;
    int32_t CaculateRelationBoss(uint32_t shipTypeID, int32_t fleetSize) const {
        return CaculateRelationPirate(shipTypeID, fleetSize);
    }
    int32_t CaculateRelationFriend(int32_t index) const;
    // With a patrol of another player.
    int32_t CaculateRelationPatrolPlayer(int32_t slot) const;
};

SeaCommands& seaDesk();
