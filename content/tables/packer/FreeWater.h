#pragma once

#include <string>
#include <vector>

#include "content/tables/packer/Coast.h"
#include "content/tables/packer/MapFiles.h"

struct _ChallenAreaData;

// Reports land, and the map's end, where the game needs water: round battles, on the courses of those who sail
// without looking, and on the ways between ports and seas.
class FreeWater {
public:
    explicit FreeWater(const SeaPlan& sea) : sea(sea), coast(sea) {}
    void check() const;

private:
    void checkBattlefields() const;
    void checkBattlefield(const _ChallenAreaData& area, uint32_t challenge) const;
    void checkLanes() const;
    void checkLanes(const MapTiles& tiles) const;
    void need(float room, const std::vector<engine::Point>& places, const std::string& who) const;
    // How far the coast is away; below 0 on land and beyond the map.
    float roomAt(engine::Point place) const;

    const SeaPlan& sea;
    const Coast coast;
};
