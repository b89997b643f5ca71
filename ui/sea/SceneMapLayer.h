#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <utility>
#include <vector>

#include "platform/engine/Layer.h"
#include "platform/engine/Texture.h"

// The sea beneath everything else: the tiles of its great picture on which the view looks, usually four, with small
// waves that drift under them. The view follows the player's ship; a battle moves it by hand. Places are map units, from
// the lower left.
class SceneMapLayer : public engine::Layer {
public:
    SceneMapLayer();
    ~SceneMapLayer() override;

    // For a view that has its middle there.
    static void readPicturesAhead(uint32_t mapID, engine::Point centre);
    void loadByMapID(uint32_t mapID);
    // The world's screen tells it how much time has passed.
    void update(float seconds) override;

    // As near as the view gets: it never leaves the map.
    void moveTo(engine::Point centre);
    // Below 1 he sees more of the sea, from farther away. The middle stays.
    void setZoom(float zoom);
    float zoom() const { return scaleX(); }
    void moveWithOffset(engine::Point offset) { moveTo(viewCentre() + offset); }
    void setIsViewFixed(bool fixed) { isFixed = fixed; }
    const engine::Rect& viewRect() const { return view; }
    engine::Point viewCentre() const { return view.middle(); }
    engine::Size mapSize() const { return size; }

    // He has tapped the water, and his ship is on her way.
    std::function<void(engine::Point place)> onTouchMap;

    bool touchBegan(engine::Touch& touch) override;
    void draw(engine::Renderer& renderer) override;

private:
    // Column and row.
    using Tile = std::pair<int32_t, int32_t>;
    struct Zone {
        Tile lowerLeft, upperRight;
        bool operator==(const Zone&) const = default;
    };
    static Zone zoneOf(const engine::Rect& area);
    // Around the view, as far as there are tiles.
    Zone zoneAround(float margin) const;
    std::vector<Tile> missingIn(const Zone& zone) const;
    void readAhead();
    void load(Tile place);
    void loadZone();
    const engine::Texture* ripple();

    uint32_t map = 0;
    engine::Size size{tile, tile};
    static constexpr engine::Size screen{960, 640};
    engine::Rect view{0, 0, screen.width, screen.height};
    // What has been begun to be read.
    Zone begun{{-1, -1}, {-1, -1}};
    std::map<Tile, engine::Ref<engine::Texture>> tiles;

    static constexpr float tile = 1024;
    std::array<engine::Ref<engine::Texture>, 30> ripples;
    float rippleClock = 0;
    bool isFixed = false;
};
