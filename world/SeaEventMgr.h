#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "world/SeaEvent.h"

// The marks on the current sea: castaways, wrecks, storms. Each lies in a slot, by which screens name it; a slot
// that was emptied stays empty until all marks are scattered anew.
class SeaEventMgr {
public:
    static SeaEventMgr* singleton();

    // New marks in open water, in place of the old ones.
    void generateEvents();
    // Scripts and storms leave some. Answers its slot.
    int32_t addEvent(const SeaEvent& event);
    // Answers its slot, or -1.
    int32_t removeEventByTag(int32_t tag);
    void removeEventAtIndex(int32_t slot);

    // Slots, empty ones among them.
    int32_t numOfEvents() const { return int32_t(slots.size()); }
    // None for an empty slot and outside the list.
    const SeaEvent* eventAtIndex(int32_t slot) const;
    // The captain is there: draws what the mark brings, and lets it happen. Whoever calls this removes the mark.
    SeaEventOutcome eventOccurAtIndex(int32_t slot) const;

    // How many marks the officer's foresight has added. The screen that tells it sets this back to 0.
    int32_t extraCount = 0;

private:
    std::vector<std::optional<SeaEvent>> slots;
};
