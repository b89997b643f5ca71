#include "content/pictures/painters/seas/SeaGround.h"

#include <algorithm>
#include <cmath>

#include "content/pictures/painters/Colour.h"
#include "content/tables/packer/Landscape.h"
#include "content/tables/packer/Noise.h"

using engine::Point;

namespace {

// Where a layer of water begins. Its edge bends the more, the farther out it is; some have an echo, as on old charts.
constexpr struct {
    float from;
    Colour colour;
    bool hasEcho = false;
} waters[] = {{-122, "#21738d"},      {-86, "#2a8299"}, {-56, "#3795a3", true},
              {-28, "#5cb3b0", true}, {-12, "#93d3c2"}, {-4.5, "#eafaf3"}};
constexpr Colour deep = "#1b6580", current = "#1e6c87", echo = "#d9f3ea";
constexpr Colour wetSand = "#d3b47a", coastLine = "#6b4a26", beach = "#f3dfae";

// The top of each step of the land, by what covers it; its bank, the bank's outline, and the edge in the light.
struct Paints {
    Colour meadow, sand, snow, bank, outline, lit;
};
constexpr Paints steps[] = {{"#a5bf62", "#ead39a", "#eef0e4", "#a97f4b", "#5b3d1f", "#cfe08c"},
                            {"#93b257", "#dfc487", "#e2e8e0", "#6f8a43", "#5f7a3a", "#bfd67c"},
                            {"#a3ae62", "#d3b577", "#d6e0de", "#75803f", "#5f7a3a", "#cdd287"}};
constexpr Colour sandBank = "#b98f56", snowBank = "#8f9a9a", sandOutline = "#8a6436", snowOutline = "#6f7c80",
                 sandLit = "#f7e9c0", snowLit = "#fffdf6";

// A colour that is painted over many times before it is done.
struct Wet {
    float red, green, blue;

    Wet(Colour colour) : red(float(colour.red)), green(float(colour.green)), blue(float(colour.blue)) {}
    void cover(const Wet& with, float share) {
        if (share <= 0) return;
        red += (with.red - red) * share;
        green += (with.green - green) * share;
        blue += (with.blue - blue) * share;
    }
    uint32_t pixel() const {
        return 0xff000000u | uint32_t(red + .5f) << 16 | uint32_t(green + .5f) << 8 | uint32_t(blue + .5f);
    }
};

// How much of a pixel lies inside an edge that is so far away.
float inside(float way) { return std::clamp(way + .5f, 0.0f, 1.0f); }
// And of a line of this width along it.
float onLine(float way, float width) { return std::clamp(width / 2 + .5f - std::abs(way), 0.0f, 1.0f); }

Wet covered(Colour meadow, Colour sand, Colour snow, SeaGround::Cover cover) {
    Wet wet(meadow);
    wet.cover(sand, inside((cover.sand - .5f) * 60));
    wet.cover(snow, inside((cover.snow - .5f) * 60));
    return wet;
}

// Finds the colour of each pixel of a part.
class Brush {
public:
    Brush(const SeaGround::Part& part, const std::vector<float>& distances,
          const std::function<SeaGround::Cover(Point)>& cover, int period)
        : part(part), distances(distances), cover(cover), period(period), bends(distances.size()) {
        for (size_t at = 0; at < bends.size(); ++at)
            if (distances[at] > farthest) bends[at] = bendAt(placeOf(at));
    }

    uint32_t colourOf(size_t at) const {
        Wet wet(deep);
        paintWater(wet, at);
        if (distances[at] > -3) paintBeach(wet, at);
        if (distances[at] > -20 && cover) paintLand(wet, at);
        return wet.pixel();
    }
    // All of it out at sea, nothing from the foam on.
    uint32_t rippleOf(size_t at) const {
        const float clear = std::clamp((-4.5f - distances[at]) / 23.5f, 0.0f, 1.0f);
        return 0xff000000u | uint32_t(clear * 255) * 0x010101u;
    }

private:
    // Beyond the widest layer.
    static constexpr float farthest = -150;

    // Chance is measured in the layers' own pixels, too.
    Point placeOf(size_t at) const {
        const float x = float(at % part.width), row = float(at / part.width);
        return part.corner + Point{x + .5f, row - SeaGround::below + .5f} * part.unit;
    }

    void paintWater(Wet& wet, size_t at) const {
        const float distance = distances[at], bend = bends[at];
        if (distance < 5) wet.cover(current, inside((drift(placeOf(at)) - .05f) * 60));
        for (const auto& water : waters) {
            if (distance < water.from - 24) break;
            wet.cover(water.colour, inside(distance - water.from + bend * std::min(16.0f, -water.from * .35f)));
            if (water.hasEcho) wet.cover(echo, .35f * onLine(distance - water.from - 7 + bend * 5, 1.2f));
        }
    }
    // Wide patches of another blue.
    float drift(Point place) const {
        const auto layer = [&](float wide, float high, uint32_t seed) {
            const auto count = [&](float cell) { return period ? int(std::lround(period / cell)) : 0; };
            return noiseAt(place.x / wide, place.y / high, seed, count(wide), count(high));
        };
        return layer(1024 / 5.0f, 1024 / 8.0f, 9) + .3f * layer(1024 / 17.0f, 1024 / 26.0f, 10);
    }

    void paintBeach(Wet& wet, size_t at) const {
        const float distance = distances[at];
        wet.cover(coastLine, inside(distance + 1.2f));
        wet.cover(wetSand, inside(distance - 1.2f));
        wet.cover(beach, inside(distance - 3.5f + bends[at] * 1.5f));
    }

    void paintLand(Wet& wet, size_t at) const {
        const SeaGround::Cover here = cover(placeOf(at));
        int foot = 0;
        for (size_t i = 0; i < std::size(landSteps) && distances[at] > landSteps[i].inland - 50; ++i) {
            const int top = foot + int(std::lround(landSteps[i].height / part.unit));
            paintStep(wet, at, i, foot, top, here);
            foot = top;
        }
    }
    // A step is raised from its foot to its top; both count in pixels.
    void paintStep(Wet& wet, size_t at, size_t number, int foot, int top, SeaGround::Cover here) const {
        const LandStep& step = landSteps[number];
        const Paints& paints = steps[number];
        const int x = int(at % part.width);
        // How far its edge is from the point that shows here when it is raised so far.
        const auto edge = [&](int rise, int aside = 0) {
            const size_t there = at - size_t(rise) * part.width + std::clamp(x + aside, 0, part.width - 1) - x;
            return distances[there] - step.inland + bends[there] * step.bend;
        };
        float bank = edge(foot);
        for (int rise = foot + 1; rise <= top; ++rise) bank = std::max(bank, edge(rise));
        if (bank < -2) return;
        wet.cover(covered(paints.outline, sandOutline, snowOutline, here), inside(bank + 1.2f));
        wet.cover(covered(paints.bank, sandBank, snowBank, here), inside(bank));
        const float inward = edge(top);
        wet.cover(covered(paints.meadow, paints.sand, paints.snow, here), inside(inward));
        if (inward <= 0 || inward >= 4) return;
        // Edges that face the upper left are in the light.
        const float right = edge(top, 1) - edge(top, -1), down = edge(top + 1) - edge(top - 1);
        const float facing = .7f * (right + down) / std::max(.1f, std::hypot(right, down));
        wet.cover(covered(paints.lit, sandLit, snowLit, here),
                  inside((facing - .25f) * 4) * onLine(inward - 1.6f, 2));
    }

    const SeaGround::Part& part;
    const std::vector<float>& distances;
    const std::function<SeaGround::Cover(Point)>& cover;
    const int period;
    std::vector<float> bends;
};

uint32_t* rowOf(cairo_surface_t* surface, int y) {
    return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface) +
                                       size_t(y) * cairo_image_surface_get_stride(surface));
}

} // namespace

SeaGround::SeaGround(const Part& part, const std::vector<float>& distances,
                     const std::function<Cover(Point)>& cover, int period)
    : colour(newSurface(part.width, part.height)), ripple(newSurface(part.width, part.height)) {
    const Brush brush(part, distances, cover, period);
    for (int y = 0; y < part.height; ++y) {
        uint32_t* const colours = rowOf(colour.get(), part.height - 1 - y);
        uint32_t* const ripples = rowOf(ripple.get(), part.height - 1 - y);
        for (int x = 0; x < part.width; ++x) {
            const size_t at = size_t(y + below) * part.width + x;
            colours[x] = brush.colourOf(at);
            ripples[x] = brush.rippleOf(at);
        }
    }
    cairo_surface_mark_dirty(colour.get());
    cairo_surface_mark_dirty(ripple.get());
}

SeaGround SeaGround::openWater(int size) {
    constexpr float farOut = -1000;
    return {{{0, 0}, size, size}, std::vector<float>(size_t(size) * (size + below), farOut), nullptr, size};
}
