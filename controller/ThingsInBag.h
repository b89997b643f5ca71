#pragma once

#include <cstdint>

// The bag is sorted, so the place of a thing moves when others come or go. Who remembers one remembers its id.

// The first one with that id, or -1.
int32_t indexInPackage(uint32_t id);

// --- For gold somebody fetches the treasure to which a map leads ---
enum class Finding { Possible, NoMap, GoldShort, CantRead, Enough };
Finding canFindTreasure(uint32_t mapID);
// The map is used up, and the game saved. Nothing changes when it isn't possible.
Finding findTreasure(uint32_t mapID);
