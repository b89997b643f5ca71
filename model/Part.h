#pragma once

#include <algorithm>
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
    static constexpr int64_t maxGrade = 10;

    explicit Part(uint32_t typeID);
    // The copy is not fitted to a ship, but remembers its place.
    Part(const Part& other);
    Part& operator=(const Part&) = delete;
    // None for an unknown type. Found and built parts have luck in them, bought ones don't.
    static std::unique_ptr<Part> createPartWithAddAppend(uint32_t typeID, bool withExtras);

    _PartType GetPartType() const;
    bool isInUse() const { return ship; }
    bool isMaxGrade() const { return grade >= maxGrade; }
    bool isDamaged() const { return curDurable == 0; }
    void modifyCurDurable(int64_t change) { curDurable += change; }

    // What it gives its ship, now and one grade on.
    _AppendAttrib getAppend() const { return appendAtGrade(grade); }
    _AppendAttrib getNextAppend() const { return appendAtGrade(grade + 1); }
    int64_t getMaxDurable() const;
    int64_t getPriceForUpgrade() const;
    int64_t getPriceForSale() const { return 10 * curDurable * curDurable; }

    // 0 fitted; 2 the slot is taken; 3 there is no such slot. A loaded ship already counts its parts: then `apply`
    // is false.
    int32_t equipOnShip(Ship* ship, int32_t slot, bool apply = true);
    void unequip();
    // False at the top grade.
    bool upgrade();

    uint32_t getID() const { return id; }
    int64_t getGrade() const { return grade; }
    void setGrade(int64_t number) { grade = std::clamp<int64_t>(number, 1, maxGrade); }
    int64_t getCurDurable() const { return curDurable; }
    // As far as its grade allows.
    void setCurDurable(int64_t number) { curDurable = std::min(number, getMaxDurable()); }
    // At grade 1.
    const _AppendAttrib& getAttributes() const { return attributes; }
    void setAttributes(const _AppendAttrib& values) { attributes = values; }
    // The slot on its ship; -1 for none.
    int32_t getPlace() const { return place; }
    // None while it lies in store.
    Ship* getShip() const { return ship; }

private:
    _AppendAttrib appendAtGrade(int64_t atGrade) const;

    uint32_t id;
    Count grade = 1;
    Count curDurable;
    _AppendAttrib attributes;
    int32_t place = -1;
    Ship* ship = nullptr;
};
