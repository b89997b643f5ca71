#pragma once

#include <cstdint>
#include <string>

#include "model/Attributes.h"
#include "model/PartBase.h"

// A part that the player owns, or a type of part.
struct _GamePart {
    uint32_t id = 0;
    std::string name, icon;
    _PartType type = 0;
    int64_t curDurable = 0, maxDurable = 0;
    // Of the next grade; of a type, of the part itself.
    int64_t price = 0;
    int64_t salePrice = 0;
    int64_t grade = 0;
    bool isMaxGrade = false, inUse = false;
    // What it gives its ship, and what it would give one grade on.
    _AppendAttrib append, nextAppend;
    // The most that luck adds to a new one.
    _AppendAttrib growth;
};

// Where parts are sold and made better.
namespace partAnswers {
enum : int32_t { done = 0, coinsShort = -1, noRoom = -2, impossible = -3 };
}

// To who fits a part to a ship.
namespace fittingAnswers {
enum : int32_t { fitted, hasOneOfThatType, slotTaken, noSuchThing };
}

// The player's parts, those that the city store sells, and how they are fitted to ships. He names a part by its place
// among those of its type; type 0 stands for all.
class PartCommands {
public:
    // A type of part.
    _GamePart gamePartWithID(uint32_t id) const;

    // --- The player's own ---
    int32_t getOnekindPartNum(_PartType type) const;
    // How many he can buy.
    int32_t maxOfParts() const;
    _GamePart gamePartByTypeIndex(_PartType type, int32_t index) const;
    void sellPartWithTypeAtIndex(_PartType type, int32_t index);
    // To the next grade: `partAnswers`. No part, or one at the top grade, is impossible.
    int32_t gameUadatePart(_PartType type, int32_t index);

    // --- On his ships ---
    _GamePart gamePartOnShipAtSlot(int32_t shipIndex, int32_t slot) const;
    // One of `fittingAnswers`.
    int32_t equipPartOnShip(int32_t shipIndex, _PartType type, int32_t partIndex, int32_t slot);
    void uninstallPartOnShip(int32_t shipIndex, int32_t slot);

    // --- In the city store ---
    int32_t numOfPartOnSale() const;
    _GamePart gamePartOnSaleAtIndex(int32_t index) const;
    // One of `partAnswers`.
    int32_t buyPartAtIndex(int32_t index);
};

PartCommands& partDesk();
