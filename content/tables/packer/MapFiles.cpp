/*
 * Turns a sea's plan into what the game loads: a grid of land and water as bytes, and a value with
 * the sea's size, its ways to other seas and the sprites on its shores. The grid is filled from
 * the plan when it is made, can get more blocked tiles afterwards, and is then packed; tiles
 * blocked later do not reach bytes already packed. The map's value needs the plans of the other
 * seas too, because the place where a ship arrives stands in the plan of the sea it sails to.
 */
#include "content/tables/packer/MapFiles.h"

#include <algorithm>

#include "content/tables/packer/Landscape.h"
#include "world/SceneMap.h"

namespace {

// Lowest byte first, whatever the machine's own order: 258 becomes the bytes 2, 1, 0, 0.
void appendNumber(std::string& bytes, uint32_t number) {
    for (int i = 0; i < 4; ++i) bytes += char(number >> 8 * i);
}

engine::Value sheet(const std::string& name) {
    engine::Value files;
    files.set("Frame", name + ".plist");
    files.set("Texture", name + ".png");
    return files;
}

engine::Value packedScenery(const SeaPlan& sea) {
    const Coast coast(sea);
    const Landscape landscape(sea, coast);
    engine::Value sprites = engine::Value::List();
    // Sprites carry no size of their own. That is enough because hills, the only things with
    // scaled sizes, never get into this list.
    for (const Landscape::Thing& thing : landscape.standing()) {
        // A thing is known by its foot on the map, the sprite by the lower left corner of its
        // picture.
        const engine::Point corner = thing.foot - thing.scenery->foot;
        engine::Value sprite;
        sprite.set("Name", std::string(thing.scenery->drawing) + ".png");
        sprite.set("X", engine::Value(int(corner.x)));
        sprite.set("Y", engine::Value(int(corner.y)));
        sprites.append(std::move(sprite));
    }
    engine::Value scenery = sheet("sea-things");
    scenery.set("Sprites", std::move(sprites));
    return scenery;
}

} // namespace

MapTiles::MapTiles(const SeaPlan& sea)
    : columns(sea.width() / SceneMap::tileSize), rows(sea.height() / SceneMap::tileSize) {
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column)
            tiles += char(sea.isLand(SceneMap::middleOf({column, row})) ? SceneMap::blocked : SceneMap::free);
    }
}

bool MapTiles::isBlocked(int column, int row) const {
    // Outside the grid all is blocked. These tests must come before the lookup, which would
    // otherwise read beyond the string or in a neighbouring row.
    return column < 0 || row < 0 || column >= columns || row >= rows ||
           tiles[size_t(row) * columns + column] == SceneMap::blocked;
}

void MapTiles::block(engine::Point corner, int size) {
    const _TileCoord first = SceneMap::tileOf(corner);
    // The square may hang over any edge of the grid, and only the part inside is blocked. A first
    // column of -2 with size 5 blocks columns 0 to 2.
    for (int row = std::max(first.y, 0); row < std::min(first.y + size, rows); ++row) {
        for (int column = std::max(first.x, 0); column < std::min(first.x + size, columns); ++column)
            tiles[size_t(row) * columns + column] = SceneMap::blocked;
    }
}

// Two numbers of four bytes, then one byte a tile, so 8 + columns * rows bytes in all.
std::string MapTiles::packed() const {
    std::string bytes;
    appendNumber(bytes, uint32_t(columns));
    appendNumber(bytes, uint32_t(rows));
    return bytes + tiles;
}

engine::Value packedMap(const SeaPlan& sea, const std::vector<SeaPlan>& seas) {
    engine::Value entries = engine::Value::List();
    for (const SeaPlan& other : seas) {
        const SeaPlan::Way* way = sea.wayTo(other.id);
        const SeaPlan::Way* back = other.wayTo(sea.id);
        // A way counts only when both charts have it, since the entry takes its square from this
        // sea and its point of arrival from the other.
        if (!way || !back) continue;
        engine::Value entry;
        const auto set = [&](const char* key, float number) { entry.set(key, engine::Value(int(number))); };
        entry.set("DestinationMapID", engine::Value(other.id));
        set("OriginX", way->squares.x);
        set("OriginY", way->squares.y);
        set("Width", way->squares.width);
        set("Height", way->squares.height);
        set("AppearX", back->arrival.x);
        set("AppearY", back->arrival.y);
        entries.append(std::move(entry));
    }
    engine::Value map;
    map.set("Cols", engine::Value(sea.columns));
    map.set("Rows", engine::Value(sea.rows));
    map.set("Entries", std::move(entries));
    map.set("Trees", packedScenery(sea));
    map.set("Cities", sheet("sea-ports"));
    return map;
}
