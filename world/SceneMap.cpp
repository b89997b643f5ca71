#include "world/SceneMap.h"

#include <algorithm>

#include "foundation/Lookup.h"

void SceneMap::setMapID(uint32_t id) {
    mapID = id;
    reloadNeeded = true;
}

void SceneMap::loadByMapID(uint32_t id) {
    if (id == mapID && !reloadNeeded) return;
    mapID = id;
    reloadNeeded = false;
}

const _MapEntry* SceneMap::getEntryAtIndex(int32_t index) const { return elementAt(entries, index); }

const _MapEntry* SceneMap::entryAt(engine::Point point) const {
    const auto entry =
        std::ranges::find_if(entries, [&](const _MapEntry& each) { return each.area.contains(point); });
    return entry == entries.end() ? nullptr : &*entry;
}

// --- Tiles ---

_TileCoord SceneMap::tileOf(engine::Point point) {
    return {int32_t(point.x) / tileSize, int32_t(point.y) / tileSize};
}

engine::Point SceneMap::middleOf(_TileCoord tile) {
    return engine::Point{float(tile.x), float(tile.y)} * tileSize + engine::Point{tileSize, tileSize} / 2;
}

bool SceneMap::outOfRange(int32_t column, int32_t row) const {
    return column < 0 || row < 0 || column >= columns || row >= rows;
}

bool SceneMap::outOfRangeInPoint(engine::Point point) const {
    const _TileCoord tile = tileOf(point);
    return outOfRange(tile.x, tile.y);
}

SceneMap::_MapTile SceneMap::getTileAt(int32_t column, int32_t row) const {
    return outOfRange(column, row) ? blocked : tiles[size_t(row) * size_t(columns) + size_t(column)];
}

SceneMap::_MapTile SceneMap::getTileInPoint(engine::Point point) const {
    const _TileCoord tile = tileOf(point);
    return getTileAt(tile.x, tile.y);
}
