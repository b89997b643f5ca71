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

    uint32_t getID() const { return id; }
    const std::string& getName() const { return name; }
    _PartType getType() const { return type; }
    int64_t GetPrice() const { return 80 * durable * durable; }
    // Of the part itself, not what it adds to its ship.
    int64_t getDurable() const { return durable; }
    const _AppendAttrib& getAttributes() const { return attributes; }
    // The most that luck adds to a new part.
    const _AppendAttrib& getGrowth() const { return growth; }

private:
    static std::map<uint32_t, PartBase> pool;

    uint32_t id;
    std::string name;
    _PartType type;
    Count durable;
    _AppendAttrib attributes, growth;
};
