#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Geometry.h"
#include "world/PathSeeker.h"

// A way into another sea: who sails into the area appears there at that place.
struct _MapEntry {
    uint32_t mapID = 0;
    engine::Rect area;
    engine::Point appear;
};

// The same, as the screens hear of it.
struct _GameMapEntry {
    uint32_t mapID = 0;
    engine::Point appear;
};

// The sea map on which the player sails: its size, its ways into other seas, and a grid that tells water from land.
// Maps 1 to 9 are the sea areas; among the mine islands of map 3 the islands make the grid.
class SceneMap {
public:
    // The mine waters.
    static constexpr uint32_t mineMap = 3;
    // Map units.
    static constexpr int32_t tileSize = 16;
    enum _MapTile : uint8_t { free, blocked };

    uint32_t getMapID() const { return mapID; }
    // Without loading it: the next load does that.
    void setMapID(uint32_t id);
    // Nothing for the map that is loaded. Another sea comes with pirates, marks and merchants of its own.
    void loadByMapID(uint32_t id);

    // In map units; 0 x 0 when the map could not be read.
    engine::Size getSize() const { return size; }
    int32_t numOfEntries() const { return int32_t(entries.size()); }
    // None outside the list.
    const _MapEntry* getEntryAtIndex(int32_t index) const;
    // The first one that holds this point; none in open water.
    const _MapEntry* entryAt(engine::Point point) const;

    // --- Tiles: beyond the edge all are blocked ---
    static _TileCoord tileOf(engine::Point point);
    static engine::Point middleOf(_TileCoord tile);
    bool outOfRange(int32_t column, int32_t row) const;
    bool outOfRangeInPoint(engine::Point point) const;
    _MapTile getTileAt(int32_t column, int32_t row) const;
    _MapTile getTileInPoint(engine::Point point) const;

    // --- What blocks them ---
    // A port at the mine islands' passage has appeared. Only in its own sea; a ship that lies there moves to the
    // port point.
    void setTilesForMinePort(uint32_t cityID);
    // The mine islands make way for a battle, and come back after it. Nothing on other maps.
    void enterMineFight();
    void exitMineFight();

private:
    // Its own pirates and marks, and what the mine waters close.
    void populate();
    // False when a file is missing or damaged.
    bool readDescription();
    bool loadTiles();
    bool readTiles();
    void clearMineWaters();
    void placeMineIslands(_TileCoord extent);
    void block(_TileCoord corner, _TileCoord extent);

    uint32_t mapID = 0;
    // The sea whose pirates and marks are there.
    uint32_t populatedID = 0;
    int32_t columns = 1, rows = 1;
    engine::Size size;
    // Row by row from the bottom.
    std::vector<_MapTile> tiles{blocked};
    std::vector<_MapEntry> entries;
    bool reloadNeeded = true;
};
