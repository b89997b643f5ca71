#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "foundation/Held.h"
#include "model/Attributes.h"

namespace engine {
class Value;
}

// The category of a ship part, as the table numbers it; a ship carries one of each. 0 asks for all.
using _PartType = int32_t;

// A type of ship part, one row of the game's part table.
class PartBase {
public:
    explicit PartBase(const engine::Value& row);

    static void initWithDictionary(const engine::Value& data);
    static const PartBase* GetPartBase(uint32_t id);
    static const std::map<uint32_t, PartBase>& PartBasePool() { return pool; }

    int64_t GetPrice() const;

    uint32_t id = 0;
    std::string name;
    _PartType type = 0;
    // Of the part itself, not what it adds to its ship.
    Count durable;
    _AppendAttrib attributes;
    // The most that luck adds to a new part.
    _AppendAttrib growth;

private:
    static std::map<uint32_t, PartBase> pool;
};
