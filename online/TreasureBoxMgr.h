#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "model/Award.h"

namespace engine {
class Value;
}

// The treasure box of the store. Each opening draws one award from each of its four slots, and the chances grow with
// the number of boxes opened today. One a day is free. The server says once in each run of the game what is in it.
class TreasureBoxMgr {
public:
    static constexpr int32_t goldCost = 12;
    static constexpr size_t numOfSlots = 4, numOfLevels = 4;
    using Slots = std::array<std::vector<_Award>, numOfSlots>;

    static TreasureBoxMgr* singleton();

    void initFromServer(const engine::Value& reply);
    bool isLoaded() const { return loaded; }
    const Slots& mayGetFromBox() const { return slots; }

    // Of the chances; -1 without any.
    int32_t getLevel() const;
    // What the player got. Nothing, and it costs nothing, while the box is unknown. Who may not open it for free has
    // the gold.
    std::vector<_Award> onOPenTreasureBox(bool free);

    // --- The player's record ---
    // Openings today, and the time of the last.
    int32_t getCount() const { return count; }
    void setCount(int32_t number) { count = number; }
    int64_t getOpenTime() const { return openTime; }
    void setOpenTime(int64_t time) { openTime = time; }
    // When the last free one was, by the server's clock.
    int64_t getFreeOpenTime() const { return freeOpenTime; }
    void setFreeOpenTime(int64_t time) { freeOpenTime = time; }
    // Contrary to its name: whether today's free opening is still to be had.
    bool CantOpenFree() const;

private:
    // The place of the drawn award in its slot; -1 for none.
    int32_t draw(size_t slot, size_t level) const;

    Slots slots;
    // For each award of a slot, by level, in tenths of a percent.
    std::array<std::vector<std::array<int32_t, numOfLevels>>, numOfSlots> chances;
    std::vector<int32_t> openLimits;
    bool loaded = false;
    int32_t count = 0;
    int64_t openTime = 0, freeOpenTime = 0;
};
