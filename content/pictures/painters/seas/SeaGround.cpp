#include "content/pictures/painters/seas/SeaGround.h"

#include <algorithm>
#include <cmath>

#include "content/pictures/painters/Colour.h"
#include "content/tables/packer/Landscape.h"
#include "content/tables/packer/Noise.h"

using engine::Point;

namespace {

// Where a layer of water begins. Its edge bends the more, the farther out it is.
constexpr struct {
    float from;
    Colour colour;
} waters[] = {{-122, "#21738d"}, {-86, "#2a8299"}, {-56, "#3795a3"},
              {-28, "#5cb3b0"},  {-12, "#93d3c2"}, {-4.5, "#eafaf3"}};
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

uint32_t* rowOf(cairo_surface_t* surface, int y) {
    return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface) +
                                       size_t(y) * cairo_image_surface_get_stride(surface));
}

} // namespace

SeaGround::SeaGround(const Part& part, std::vector<float> distances, std::function<Cover(Point)> cover)
    : part(part) {
    paint(distances, cover);
}

SeaGround SeaGround::openWater(int size) {
    constexpr float farOut = -1000;
    SeaGround ground({{0, 0}, 0, 0}, {}, nullptr);
    ground.part = {{0, 0}, size, size};
    ground.period = size;
    ground.paint(std::vector<float>(size_t(size) * (size + below), farOut), nullptr);
    return ground;
}

void SeaGround::paint(const std::vector<float>& distances, const std::function<Cover(Point)>& cover) {
    const auto [corner, width, height, unit] = part;
    colour = newSurface(width, height);
    ripple = newSurface(width, height);
    if (distances.empty()) return;

    // Chance is measured in the layers' own pixels, too.
    const auto placeOf = [&](int x, int row) {
        return Point{corner.x + (x + .5f) * unit, corner.y + (row - below + .5f) * unit};
    };
    std::vector<float> bends(distances.size());
    for (int row = 0; row < height + below; ++row) {
        for (int x = 0; x < width; ++x) {
            const size_t at = size_t(row) * width + x;
            if (distances[at] > -150) bends[at] = bendAt(placeOf(x, row));
        }
    }

    const auto wrapped = [&](float cell) { return period ? int(std::lround(period / cell)) : 0; };
    for (int row = below; row < height + below; ++row) {
        uint32_t* const colours = rowOf(colour.get(), height - 1 - (row - below));
        uint32_t* const ripples = rowOf(ripple.get(), height - 1 - (row - below));
        for (int x = 0; x < width; ++x) {
            const size_t at = size_t(row) * width + x;
            const float distance = distances[at], bend = bends[at];
            const Point place = placeOf(x, row);

            Wet wet(deep);
            if (distance < 5) {
                constexpr float wide = 1024 / 5.0f, high = 1024 / 8.0f, less = 1024 / 17.0f, least = 1024 / 26.0f;
                const float drift =
                    noiseAt(place.x / wide, place.y / high, 9, wrapped(wide), wrapped(high)) +
                    .3f * noiseAt(place.x / less, place.y / least, 10, wrapped(less), wrapped(least));
                wet.cover(current, inside((drift - .05f) * 60));
            }
            for (const auto& water : waters) {
                if (distance < water.from - 24) break;
                wet.cover(water.colour, inside(distance - water.from + bend * std::min(16.0f, -water.from * .35f)));
                // The echo lines of an old chart.
                if (water.from == -56 || water.from == -28)
                    wet.cover(echo, .35f * onLine(distance - water.from - 7 + bend * 5, 1.2f));
            }
            const float clear = std::clamp((-4.5f - distance) / 23.5f, 0.0f, 1.0f);
            ripples[x] = 0xff000000u | uint32_t(clear * 255) * 0x010101u;

            if (distance > -3) {
                wet.cover(coastLine, inside(distance + 1.2f));
                wet.cover(wetSand, inside(distance - 1.2f));
                wet.cover(beach, inside(distance - 3.5f + bend * 1.5f));
            }
            if (distance > -20 && cover) {
                const Cover here = cover(place);
                int lifted = 0;
                for (size_t i = 0; i < std::size(landSteps); ++i) {
                    const LandStep& step = landSteps[i];
                    if (distance < step.inland - 50) break;
                    // How far the step's edge is from the point that shows here when it is raised so far.
                    const auto edge = [&](int rise, int aside = 0) {
                        const size_t there = at - size_t(rise) * width + std::clamp(x + aside, 0, width - 1) - x;
                        return distances[there] - step.inland + bends[there] * step.bend;
                    };
                    const int high = int(std::lround(step.height / unit));
                    float bank = edge(lifted);
                    for (int rise = 1; rise <= high; ++rise) bank = std::max(bank, edge(lifted + rise));
                    if (bank > -2) {
                        wet.cover(covered(steps[i].outline, sandOutline, snowOutline, here), inside(bank + 1.2f));
                        wet.cover(covered(steps[i].bank, sandBank, snowBank, here), inside(bank));
                        lifted += high;
                        const float top = edge(lifted);
                        wet.cover(covered(steps[i].meadow, steps[i].sand, steps[i].snow, here), inside(top));
                        // Edges that face the upper left are in the light.
                        if (top > 0 && top < 4) {
                            const float right = edge(lifted, 1) - edge(lifted, -1);
                            const float down = edge(lifted + 1) - edge(lifted - 1);
                            const float facing = .7f * (right + down) / std::max(.1f, std::hypot(right, down));
                            wet.cover(covered(steps[i].lit, sandLit, snowLit, here),
                                      inside((facing - .25f) * 4) * onLine(top - 1.6f, 2));
                        }
                    } else {
                        lifted += high;
                    }
                }
            }
            colours[x] = wet.pixel();
        }
    }
    cairo_surface_mark_dirty(colour.get());
    cairo_surface_mark_dirty(ripple.get());
}
