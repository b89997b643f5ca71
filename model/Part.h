#pragma once

#include <cstdint>
#include <memory>

#include "foundation/Held.h"
#include "model/Attributes.h"
#include "model/PartBase.h"

class Ship;

// A part that the player owns: cannons, armour, a figurehead. Fitted to a ship it raises the ship's attributes;
// its grade, 1 to 10, raises what it gives.
class Part {
public:
    explicit Part(uint32_t typeID);
    // The copy is not fitted to a ship.
    Part(const Part& other);
    Part& operator=(const Part&) = delete;
    // None for an unknown type. Found and built parts have luck in them, bought ones don't.
    static std::unique_ptr<Part> createPartWithAddAppend(uint32_t typeID, bool withExtras);

    _PartType GetPartType() const;
    bool isInUse() const { return place >= 0; }
    bool isMaxGrade() const;
    bool isDamaged() const { return curDurable <= 0; }
    void modifyCurDurable(int32_t change) { curDurable += change; }

    // What it gives its ship, now and one grade on.
    _AppendAttrib getAppend() const;
    _AppendAttrib getNextAppend() const;
    int32_t getMaxDurable() const;
    int64_t getPriceForUpgrade() const;
    int64_t getPriceForSale() const;

    // 0 fitted; 2 the slot is taken; 3 there is no such slot. A loaded ship already counts its parts: then `apply`
    // is false.
    int32_t equipOnShip(Ship* ship, int32_t slot, bool apply = true);
    void unequip();
    // False at the top grade.
    bool upgrade();

    uint32_t id = 0;
    Count grade = 1;
    Count curDurable;
    // At grade 1.
    _AppendAttrib attributes;
    // The slot on its ship; -1 while it lies in store.
    int32_t place = -1;
    Ship* ship = nullptr;
};
