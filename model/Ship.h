#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "foundation/Held.h"
#include "model/Attributes.h"
#include "model/PartBase.h"

class Fleet;
class Part;

// A ship that the player owns. Its maxima start with its type's attributes; building, forging, remaking and fitted
// parts add to them.
class Ship {
public:
    static constexpr int64_t maxForgeLevel = 5;

    // Id 0 for an unknown type.
    explicit Ship(uint32_t typeID);
    // The copy has no parts, and sails in no fleet.
    Ship(const Ship& other);
    Ship& operator=(const Ship&) = delete;

    bool isCanForge() const { return forgeLevel < maxForgeLevel; }
    // Its maxima without the parts.
    _AppendAttrib GetBaseAppend() const;
    int64_t GetShipPrice() const;
    int64_t getPriceForSale() const { return GetShipPrice() / 2; }

    // For one point of durability in the city where the player is, before and after the adjutant's skills.
    static float GetBaseRepairValue();
    static float GetRepairValue();
    static int64_t GetRePairByData(int64_t points);

    bool hasPartWithType(_PartType type) const;
    int32_t numOfPartSlots() const { return int32_t(parts.size()); }
    // None for an empty or missing slot.
    Part* getPartAtSlot(int32_t slot) const;
    void addPartAtSlot(Part* part, int32_t slot);
    void removePart(const Part* part);

    // Its fleet follows.
    void increaseMaxAttrib(const _AppendAttrib& gain);
    void decreaseMaxAttrib(const _AppendAttrib& loss) { increaseMaxAttrib(-loss); }

    uint32_t getID() const { return id; }
    int64_t getCurDurable() const { return curDurable; }
    void setCurDurable(int64_t number) { curDurable = number; }
    // What it lacks to its maximum.
    int64_t getDamage() const { return std::max<int64_t>(0, maxAttrib.durable - curDurable); }
    void repair(int64_t points) { curDurable += points; }
    void repairFully() { curDurable = maxAttrib.durable; }
    // Its share of the fleet's sailors.
    int64_t getCurSailor() const { return curSailor; }
    void setCurSailor(int64_t number) { curSailor = number; }
    // 0 to 5.
    int64_t getForgeLevel() const { return forgeLevel; }
    void setForgeLevel(int64_t level) { forgeLevel = level; }
    const _AppendAttrib& getMaxAttrib() const { return maxAttrib; }
    void setMaxAttrib(const _AppendAttrib& maxima) { maxAttrib = maxima; }

    // -1 while it stays in port.
    int32_t getIndexInFleet() const { return indexInFleet; }
    void joinFleet(Fleet* newFleet, int32_t index);
    void leaveFleet() { joinFleet(nullptr, -1); }

private:
    uint32_t id = 0;
    Count curDurable, curSailor, forgeLevel;
    _AppendAttrib maxAttrib;
    Fleet* fleet = nullptr;
    int32_t indexInFleet = -1;
    // The player owns them.
    std::vector<Part*> parts;
};
