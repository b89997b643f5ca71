/*
 * Draws the part of a tiled sea map that the view covers, with an animated wave picture under each
 * tile. moveTo is the one place that sets the view's corner: loadByMapID, update, setZoom and
 * moveWithOffset all go through it, and it begins reading pictures for tiles that come near. Each
 * draw then drops far tiles, turns near ones into textures and paints those in view. The view is
 * kept in map pixels, while the renderer and touches work in units, so places are converted by
 * pixelsPerUnit at both ends.
 */
#include "ui/sea/SceneMapLayer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "controller/BattleCommands.h"
#include "controller/MineCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "foundation/SoundManager.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/Touch.h"
#include "world/SceneMap.h"

using engine::Point;
using engine::Rect;

namespace {

constexpr float farthest = -90;
// The 30 ripple pictures make a loop of two seconds.
constexpr float ripplesPerSecond = 15;
// So near the view a tile is read, and comes onto the graphics card.
constexpr float readingDistance = 256, loadingDistance = 64;
// What the tile's alpha leaves of the waves, with the tile's own colours on top.
constexpr engine::Blend addition{engine::Blend::one, engine::Blend::sourceAlpha};

struct TilePictures {
    std::string colour, alpha;
};

// File names count from 1 and put the row before the column: map 3, column 0, row 2 is
// "3-3-1.jpg", with its alpha in "3-3-1-a.jpg".
TilePictures picturesOf(uint32_t map, int32_t column, int32_t row) {
    // Open water that meets itself on all sides.
    if (map == SceneMap::mineMap) return {"minelot-ground.jpg", "minelot-ground-a.jpg"};
    const std::string name = StringWithFormat("%u-%d-%d", map, row + 1, column + 1);
    return {name + ".jpg", name + "-a.jpg"};
}

void readTileAhead(uint32_t map, int32_t column, int32_t row) {
    const TilePictures pictures = picturesOf(map, column, row);
    engine::PictureReader::beginJoined(pictures.colour, pictures.alpha);
}

std::string rippleName(size_t number) { return StringWithFormat("ripple-%02d.jpg", int32_t(number)); }

} // namespace

SceneMapLayer::SceneMapLayer() {
    setAnchor({0, 0});
    setDepth(farthest);
    setTouchEnabled(true);
    std::vector<std::string> names;
    for (size_t i = 0; i < ripples.size(); ++i) names.push_back(rippleName(i));
    // With effects switched off ripple returns null, so the pictures would be read for nothing.
    if (Settings::IsOpenEffect) engine::PictureReader::begin(names);
    SoundManager::singleton()->SoundPlay("sd-waves-00.wav", true);
}

SceneMapLayer::~SceneMapLayer() {
    // The sailing sound is stopped as well, though this class starts only the waves.
    for (const char* sound : {"sd-waves-00.wav", "sd-sailing-00.wav"}) SoundManager::singleton()->SoundStop(sound);
}

void SceneMapLayer::readPicturesAhead(uint32_t mapID, Point centre) {
    // Half the render size plus the margin at which loadZone loads, so that the first frames find
    // their pictures already begun.
    const Point reach{BWRenderSize().width / 2 + loadingDistance, BWRenderSize().height / 2 + loadingDistance};
    const Zone zone = zoneOf({centre.x - reach.x, centre.y - reach.y, 2 * reach.x, 2 * reach.y});
    for (int32_t row = zone.lowerLeft.second; row <= zone.upperRight.second; ++row) {
        for (int32_t column = zone.lowerLeft.first; column <= zone.upperRight.first; ++column)
            readTileAhead(mapID, column, row);
    }
}

void SceneMapLayer::loadByMapID(uint32_t mapID) {
    if (mapID == map) return;
    map = mapID;
    tiles.clear();
    // Nothing has been begun on the new map. This value also gets moveTo past its early return
    // when the corner is the same as on the old map.
    begun = {{-1, -1}, {-1, -1}};
    const auto plan = engine::PropertyList::read(StringWithFormat("map-%u.plist", mapID));
    // Without a plan the size is zero: the view goes to 0, 0, zoneAround comes out empty, and no
    // tile is loaded.
    size = plan ? engine::Size{(*plan)["Cols"].toFloat(), (*plan)["Rows"].toFloat()} * tile : engine::Size();
    moveTo(playerDesk().gamePlayer().position);
}

// --- The view ---

void SceneMapLayer::update(float seconds) {
    // Wrapped at two seconds, so the clock stays small and keeps its precision however long he
    // sails.
    rippleClock = std::fmod(rippleClock + seconds, float(ripples.size()) / ripplesPerSecond);
    if (!isFixed && !battleDesk().isInBattle()) moveTo(playerDesk().gamePlayer().position);
}

void SceneMapLayer::moveTo(Point centre) {
    // Whole pixels: the ships stand on them, too.
    const auto corner = [](float middle, float extent, float whole) {
        // The lower bound is applied last, so a map smaller than the view starts at 0. With a map
        // 4096 wide and a view of 960, a middle at 100 gives 0, and one at 4000 gives 3136 instead
        // of 3520.
        return std::floor(std::max(0.0f, std::min(middle - extent / 2, whole - extent)));
    };
    const Point origin{corner(centre.x, view.width, size.width), corner(centre.y, view.height, size.height)};
    if (origin == Point{view.x, view.y} && begun != Zone{{-1, -1}, {-1, -1}}) return;
    view.x = origin.x;
    view.y = origin.y;
    readAhead();
}

void SceneMapLayer::setZoom(float zoom) {
    // Taken before the size changes, because the middle is worked out from it. A zoom of 0.5 makes
    // the view 1920 by 1280, and moveTo then puts the corner where the same middle needs it.
    const Point middle = viewCentre();
    setScale(zoom);
    view.width = screen.width / zoom;
    view.height = screen.height / zoom;
    moveTo(middle);
}

SceneMapLayer::Zone SceneMapLayer::zoneOf(const Rect& area) {
    const auto number = [](float place) { return int32_t(std::floor(place / tile)); };
    // The last pixel is included, hence the 1 taken off: an area from 0 with a width of 1024
    // touches column 0 only.
    return {{number(area.x), number(area.y)}, {number(area.x + area.width - 1), number(area.y + area.height - 1)}};
}

SceneMapLayer::Zone SceneMapLayer::zoneAround(float margin) const {
    const Zone zone = zoneOf({view.x - margin, view.y - margin, view.width + 2 * margin, view.height + 2 * margin});
    // Cut to the map's own tiles. On a map of no size the upper right becomes -1, and loops over
    // the zone do not run.
    return {{std::max(0, zone.lowerLeft.first), std::max(0, zone.lowerLeft.second)},
            {std::min(int32_t(size.width / tile) - 1, zone.upperRight.first),
             std::min(int32_t(size.height / tile) - 1, zone.upperRight.second)}};
}

std::vector<SceneMapLayer::Tile> SceneMapLayer::missingIn(const Zone& zone) const {
    std::vector<Tile> missing;
    for (int32_t row = zone.lowerLeft.second; row <= zone.upperRight.second; ++row) {
        for (int32_t column = zone.lowerLeft.first; column <= zone.upperRight.first; ++column)
            if (!tiles.contains({column, row})) missing.emplace_back(column, row);
    }
    return missing;
}

void SceneMapLayer::readAhead() {
    const Zone near = zoneAround(readingDistance);
    // The view moves by single pixels, but the zone changes only at a tile's edge, so most calls
    // end here.
    if (near == begun) return;
    begun = near;
    for (const auto& [column, row] : missingIn(near)) readTileAhead(map, column, row);
}

void SceneMapLayer::load(Tile place) {
    const TilePictures pictures = picturesOf(map, place.first, place.second);
    // An empty result is stored, too: missingIn then counts the tile as present and it is not
    // tried again in each frame, while draw passes over it.
    tiles[place] = EngineExtension::singleton()->createTextureFromImageAlphaFile(pictures.colour, pictures.alpha);
}

void SceneMapLayer::loadZone() {
    const Zone soon = zoneAround(loadingDistance);
    // Tiles are dropped beyond the same margin at which they are loaded, so the map holds no more
    // than the view and its rim.
    std::erase_if(tiles, [&](const auto& loaded) {
        const auto& [column, row] = loaded.first;
        return column < soon.lowerLeft.first || column > soon.upperRight.first || row < soon.lowerLeft.second ||
               row > soon.upperRight.second;
    });
    // What is in view now cannot wait, so all of it is loaded in this frame. With a view from 1060
    // to 2020, column 1 is needed at once, while columns 0 and 2 lie within the margin and come
    // one by one.
    const std::vector<Tile> needed = missingIn(zoneAround(0));
    for (const Tile& place : needed) load(place);
    if (!needed.empty()) return;
    // One in a frame, so that none takes long.
    if (const std::vector<Tile> next = missingIn(soon); !next.empty()) load(next.front());
}

// --- Drawing ---

const engine::Texture* SceneMapLayer::ripple() {
    if (!Settings::IsOpenEffect) return nullptr;
    // At 1.5 seconds this is picture 22. The remainder keeps the index in range should rounding
    // reach 30.
    const size_t number = size_t(rippleClock * ripplesPerSecond) % ripples.size();
    auto& picture = ripples[number];
    if (!picture) {
        picture = engine::TextureCache::get(rippleName(number));
        // Draw may ask for an area larger than the picture, which then has to repeat.
        if (picture) picture->setRepeats(true);
    }
    return picture.get();
}

void SceneMapLayer::draw(engine::Renderer& renderer) {
    if (map == 0) return;
    loadZone();
    const engine::Texture* waves = ripple();
    for (const auto& [place, texture] : tiles) {
        if (!texture) continue;
        const Rect whole{float(place.first) * tile, float(place.second) * tile, tile, tile};
        // Only the visible piece of a tile is drawn, and the source areas below are cut to match.
        const Rect seen = whole.intersection(view);
        if (seen.width <= 0 || seen.height <= 0) continue;
        const Rect area{(seen.x - view.x) / engine::pixelsPerUnit, (seen.y - view.y) / engine::pixelsPerUnit,
                        seen.width / engine::pixelsPerUnit, seen.height / engine::pixelsPerUnit};
        // Measured from the tile's lower left. If the piece covers heights 200 to 500, top is 500:
        // the waves are read from 1024 - 500 = 524 downwards, the upside-down tile from 500 with a
        // height of -300.
        const float left = seen.x - whole.x, top = seen.y - whole.y + seen.height;
        // The waves have to come first, because the tile's alpha weakens what is already there.
        if (waves)
            renderer.drawPicture({waves, color(), opacity(), addition}, {left, tile - top, seen.width, seen.height},
                                 area);
        // Joined pictures stand upside down.
        renderer.drawPicture({texture.get(), color(), opacity(), addition}, {left, top, seen.width, -seen.height},
                             area);
    }
}

// --- A finger on the water ---

bool SceneMapLayer::touchBegan(engine::Touch& touch) {
    // Node units become pixels, and the view's corner turns a place on the screen into one on the
    // map.
    const Point place = toNodeSpace(touch.location()) * engine::pixelsPerUnit + Point{view.x, view.y};
    seaDesk().myPlayerAutoSail(place);
    mineDesk().OnChooseNewMineIcons(-1);
    if (onTouchMap) onTouchMap(place);
    // Who drags the view by hand may have the finger, too.
    return false;
}
