/*
 * Holds the tile grid of the current sea, with its size and its exits. loadByMapID reads or builds
 * the grid, hands its measures to PathSeeker and, on a change of sea, fills the waters anew with
 * pirates, events and merchants. The mine waters have no tile file: their grid is built from the
 * island lots, emptied for a battle and rebuilt after it.
 */
#include "world/SceneMap.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <string_view>

#include "foundation/Format.h"
#include "foundation/Lookup.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/PropertyList.h"
#include "world/CMineLotCollect.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/SeaEventMgr.h"

namespace {

constexpr float blockSize = 1024;
// Keeps columns times rows within 32 bits even at the largest size.
constexpr int32_t longestSide = 32'767;

// The grid of the mine waters, and what an island takes of it: to its right by one, and upwards.
constexpr int32_t mineTiles = 256;
// After a battle the islands block less: 10 by 11 tiles instead of 13 by 14.
constexpr _TileCoord islandTiles{13, 14}, islandTilesAfterBattle{10, 11};

// Ports that the story brings into open water, and their seas.
constexpr struct {
    uint32_t sea, city;
} minePorts[] = {{2, 2991}, {1, 1991}, {1, 1992}};
constexpr _TileCoord portTiles{20, 20};

// Copies the bytes because the offset need not be aligned for an int32_t. A file that is too short
// gives 0, which readTiles refuses as a side.
int32_t readNumber(std::string_view bytes, size_t offset) {
    int32_t number = 0;
    if (bytes.size() >= offset + sizeof number) std::memcpy(&number, bytes.data() + offset, sizeof number);
    return number;
}

} // namespace

// Loads nothing yet, but makes the next loadByMapID read the map even if the number is the same.
void SceneMap::setMapID(uint32_t id) {
    mapID = id;
    reloadNeeded = true;
}

void SceneMap::loadByMapID(uint32_t id) {
    if (id == mapID && !reloadNeeded) return;
    mapID = id;
    reloadNeeded = false;
    if (!readDescription() || !loadTiles()) {
        engine::log("can not read the sea map %u", mapID);
        // An unreadable map becomes a single blocked tile, so lookups still have a valid grid and
        // find no passage.
        columns = rows = 1;
        tiles = {blocked};
        size = {};
        entries.clear();
    }
    PathSeeker::singleton()->SetWithMapTileSize(columns, rows);
    // Reading the same sea again renews only its tiles; pirates, events and merchants stay as they
    // are.
    if (mapID != populatedID) populate();
}

void SceneMap::populate() {
    populatedID = mapID;
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    if (mapID == mineMap) {
        ResourceFight::singleton()->dealFunctionInResFight();
        // The pirates' mode also tells the branch below that the player comes from the mine
        // waters, so it must be set here, or leaving them would go unnoticed.
        pirates->updateWithModel(_gameModeMine);
    } else if (pirates->getMode() >= _gameModeMine) {
        ResourceFight::singleton()->dealFunctionOutResFight();
        pirates->updateWithModel(_gameModeSailing);
    } else {
        pirates->refreshPirates();
    }
    SeaEventMgr::singleton()->generateEvents();
    // The merchants of the former sea go before new ones are made for this one.
    NpcMgr::singleton()->clear();
    NpcMgr::singleton()->crossingRefresh(mapID);
}

bool SceneMap::readDescription() {
    const auto file = engine::PropertyList::read(StringWithFormat("map-%u.plist", mapID));
    if (!file) return false;
    const engine::Value& map = *file;
    // The file counts in blocks: 3 columns make a width of 3,072 units.
    size = engine::Size{map["Cols"].toFloat(), map["Rows"].toFloat()} * blockSize;
    entries.clear();
    for (const engine::Value& entry : map["Entries"].list()) {
        const auto number = [&](const char* key) { return entry[key].toFloat(); };
        entries.push_back({
            .mapID = entry["DestinationMapID"].toUnsigned(),
            .area = {number("OriginX"), number("OriginY"), number("Width"), number("Height")},
            .appear = {number("AppearX"), number("AppearY")},
        });
    }
    return true;
}

bool SceneMap::loadTiles() {
    if (mapID == mineMap) {
        placeMineIslands(islandTiles);
        return true;
    }
    if (!readTiles()) return false;
    for (const auto& port : minePorts) {
        const City* city = CCityManager::singleton()->GetCity(port.city);
        // Such a port blocks water only while it is shown, so its tiles are laid over those of the
        // file at each load.
        if (port.sea == mapID && city && city->getShowCity()) setTilesForMinePort(port.city);
    }
    return true;
}

// The file starts with columns and rows as 32-bit numbers, then has one byte per tile, row by row.
bool SceneMap::readTiles() {
    constexpr size_t header = 2 * sizeof(int32_t);
    const std::string file =
        engine::Files::read(StringWithFormat("assets/Mapdat/map-%u-tiles.dat", mapID)).value_or("");
    columns = readNumber(file, 0);
    rows = readNumber(file, sizeof(int32_t));
    const auto isSide = [](int32_t length) { return length >= 1 && length <= longestSide; };
    // The sides are tested first, so a negative one never reaches the conversion to size_t. Longer
    // files are accepted, and the surplus is ignored.
    if (!isSide(columns) || !isSide(rows) || file.size() < header + size_t(columns) * size_t(rows)) return false;
    tiles.resize(size_t(columns) * size_t(rows));
    std::ranges::transform(file.begin() + header, file.begin() + header + int64_t(tiles.size()), tiles.begin(),
                           [](char tile) { return tile ? blocked : free; });
    return true;
}

const _MapEntry* SceneMap::getEntryAtIndex(int32_t index) const { return elementAt(entries, index); }

// Where areas overlap, the first entry wins. The pointer holds only until the next map is read.
const _MapEntry* SceneMap::entryAt(engine::Point point) const {
    const auto entry =
        std::ranges::find_if(entries, [&](const _MapEntry& each) { return each.area.contains(point); });
    return entry == entries.end() ? nullptr : &*entry;
}

// --- Tiles ---

_TileCoord SceneMap::tileOf(engine::Point point) {
    // Records and scripts may name places that are none.
    const auto number = [](float units) { return std::abs(units) < 1e9f ? int32_t(units) / tileSize : -1; };
    // Values too large for an int32_t, and NaN, fail the comparison and give tile -1, which is
    // outside of each map.
    return {number(point.x), number(point.y)};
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

// Beyond the edge counts as blocked, so callers need no range check of their own.
SceneMap::_MapTile SceneMap::getTileAt(int32_t column, int32_t row) const {
    return outOfRange(column, row) ? blocked : tiles[size_t(row) * size_t(columns) + size_t(column)];
}

SceneMap::_MapTile SceneMap::getTileInPoint(engine::Point point) const {
    const _TileCoord tile = tileOf(point);
    return getTileAt(tile.x, tile.y);
}

// --- What blocks them ---

void SceneMap::block(_TileCoord corner, _TileCoord extent) {
    for (int32_t row = std::max(0, corner.y); row < std::min(rows, corner.y + extent.y); ++row) {
        for (int32_t column = std::max(0, corner.x); column < std::min(columns, corner.x + extent.x); ++column) {
            tiles[size_t(row) * size_t(columns) + size_t(column)] = blocked;
        }
    }
}

void SceneMap::setTilesForMinePort(uint32_t cityID) {
    const City* city = CCityManager::singleton()->GetCity(cityID);
    // The position belongs to the city's own sea; on another map it would block the wrong water.
    if (!city || city->getMapID() != mapID) return;
    const _TileCoord corner = tileOf(city->getPosition());
    block(corner, portTiles);
    // Who lay there would never get out.
    MyPlayer* ship = GameModel::singleton()->getMyPlayer();
    const _TileCoord tile = tileOf(ship->position);
    const bool isCaught = tile.x >= corner.x && tile.x < corner.x + portTiles.x && tile.y >= corner.y &&
                          tile.y < corner.y + portTiles.y;
    // The port has to lie outside the blocked square, or the ship would still be caught.
    if (isCaught) ship->position = city->getPort();
}

// Starts from empty water, so a smaller extent really frees what a larger one had blocked.
void SceneMap::placeMineIslands(_TileCoord extent) {
    clearMineWaters();
    const CMineLotCollect* lots = CMineLotCollect::singleton();
    for (int32_t i = 0; i < lots->getCount(); ++i) {
        const CMineLotCollect::Lot lot = lots->getpostion(i);
        // Lots without a picture hold no island. One in column 40 blocks columns 41 to 53 at an
        // extent of 13, and 41 to 50 after a battle.
        if (lot.picture != 0) block({lot.x / tileSize + 1, lot.y / tileSize}, extent);
    }
}

void SceneMap::clearMineWaters() {
    columns = rows = mineTiles;
    tiles.assign(size_t(columns) * size_t(rows), free);
}

// During the battle the islands block nothing; exitMineFight puts them back.
void SceneMap::enterMineFight() {
    if (mapID == mineMap) clearMineWaters();
}

void SceneMap::exitMineFight() {
    if (mapID == mineMap) placeMineIslands(islandTilesAfterBattle);
    PathSeeker::singleton()->SetWithMapTileSize(columns, rows);
}
