#pragma once

#include <cstdint>
#include <vector>

#include "foundation/Held.h"
#include "model/Attributes.h"
#include "model/PartBase.h"

class Part;

// A ship that the player owns. Its maxima start with its type's attributes; building, forging, remaking and fitted
// parts add to them, and the fleet that it sails in grows with them.
class Ship {
public:
    // Id 0 for an unknown type.
    explicit Ship(uint32_t typeID);
    // The copy has no parts.
    Ship(const Ship& other);
    Ship& operator=(const Ship&) = delete;

    bool isCanForge() const;
    // Its maxima without the parts.
    _AppendAttrib GetBaseAppend() const;
    int64_t GetShipPrice() const;
    int64_t getPriceForSale() const;

    // For one point of durability in the city where the player is, before and after the adjutant's skills.
    static float GetBaseRepairValue();
    static float GetRepairValue();
    static int64_t GetRePairByData(uint32_t points);

    bool hasPartWithType(_PartType type) const;
    int32_t numOfPartSlots() const { return int32_t(parts.size()); }
    // None for an empty or missing slot.
    Part* getPartAtSlot(int32_t slot) const;
    void addPartAtSlot(Part* part, int32_t slot);
    void removePart(const Part* part);

    // The player's fleet follows when the ship sails in it.
    void increaseMaxAttrib(const _AppendAttrib& gain);
    void decreaseMaxAttrib(const _AppendAttrib& loss);

    uint32_t id = 0;
    Count curDurable;
    // Its share of the fleet's sailors.
    Count curSailor;
    // 0 to 5.
    Count forgeLevel;
    // -1 while it stays in port.
    int32_t indexInFleet = -1;
    _AppendAttrib maxAttrib;

private:
    void changeMaxAttrib(const _AppendAttrib& change);

    // The player owns them.
    std::vector<Part*> parts;
};
