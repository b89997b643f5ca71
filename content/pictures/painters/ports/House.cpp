/*
 * Draws a house from the ground up as SVG, seen slantwise from the front and above. Points are
 * given in the house's own space, where x runs along its width, y away from the front and z up; at
 * turns them and puts them on the picture. Faces and lines gather in one open layer with a common
 * ink outline, and finishLayer moves it onto what is done. There is no sorting by depth between
 * calls: walls must be drawn before their roof, and horns after it.
 */
#include "content/pictures/painters/ports/House.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using std::numbers::pi;

namespace {

// What the slant leaves of a length away from us, and of a height.
constexpr double across = 0.50, rising = 0.87;
// Both are about one long, so a dot product with a normal of length one is close to the cosine
// between them.
constexpr Space towardsUs{0, -0.87, 0.50}, toLight{-0.62, -0.42, 0.66};
constexpr Colour glass = "#4a4250", door = "#5a371d", lamp = "#ffd77a", beamEnd = "#5d2f1c";

} // namespace

Colour toneInPort(Colour colour, Space normal) {
    // Light runs from .64, turned away, to about 1.16, in steps of .04. A level face has .64 + .52
    // * .66 = .98, which rounds to 1 and leaves the colour nearly as it is. A face turned away
    // goes 34 parts in a hundred towards the shade.
    const double light = std::round((.64 + .52 * std::max(0.0, dot(normal, toLight))) / .04) * .04;
    return light > 1 ? mix(colour, palette::cream, (light - 1) * 1.7)
                     : mix(colour, palette::shade, (1 - light) * .95);
}

House::House(Spot place, Size size, double degrees, double up, double outline)
    : place(place), size(size), cosine(std::cos(degrees * pi / 180)), sine(std::sin(degrees * pi / 180)), up(up),
      outline(outline), layer(outline) {}

Space House::turned(Space way) const {
    // Turns against the clock as seen from above; heights stay.
    return {way.x * cosine - way.y * sine, way.x * sine + way.y * cosine, way.z};
}

Spot House::at(Space point) const {
    const Space there = turned(point + Space{0, 0, up});
    // Both farther and higher mean further up on the picture: a point 10 back and 10 high lies 5 +
    // 8.7 = 13.7 above the place.
    return {place.x + there.x, place.y - there.y * across - there.z * rising};
}

// Above 0 the face is turned to us, below 0 away. Without a turn, the front wall has .87 and the
// side walls 0.
double House::facing(Space normal) const { return dot(turned(normal), towardsUs); }
Colour House::tone(Colour colour, Space normal) const { return toneInPort(colour, turned(normal)); }

std::vector<House::Wall> House::walls() const {
    std::vector<Wall> seen;
    for (const Space normal : {Space{0, 1, 0}, Space{0, -1, 0}, Space{1, 0, 0}, Space{-1, 0, 0}}) {
        const bool isLong = normal.x == 0;
        // Of two opposite walls at most one passes, so there are one or two. The small limit drops
        // a wall seen edge-on, which would be a mere sliver.
        if (facing(normal) > .03)
            seen.push_back({normal, isLong ? size.width : size.depth, (isLong ? size.depth : size.width) / 2});
    }
    return seen;
}

void House::face(const std::vector<Space>& corners, Colour colour) {
    Line line;
    for (const Space& corner : corners) line.push_back(at(corner));
    layer.face(line, colour);
}

void House::line(const std::vector<Space>& points, Colour colour, double width, double opacity) {
    Line line;
    for (const Space& point : points) line.push_back(at(point));
    layer.line(line, colour, width, opacity);
}

void House::beam(Space from, Space to, Colour colour, double width) {
    const std::string path = straight({at(from), at(to)}, false);
    // Goes straight to what is finished, so it lies below the layer still open, even below faces
    // drawn earlier in it. The wider stroke leaves .85 of ink on both sides.
    under += stroke(path, palette::ink, width + 1.7) + stroke(path, colour, width);
}

void House::drawBox(Colour colour, double high) {
    for (const Wall& wall : walls()) {
        const double half = wall.length / 2;
        face({wall.at(-half, 0), wall.at(half, 0), wall.at(half, high), wall.at(-half, high)},
             tone(colour, wall.normal));
    }
}

void House::finishLayer() {
    // What comes next covers this and gets an outline of its own; faces that should share one
    // belong in the same layer.
    under += layer.svg();
    layer = Part(outline);
}

std::string House::svg() {
    // The open layer would be missing otherwise. A second call adds only an empty layer and so
    // gives the same text.
    finishLayer();
    return "<g stroke-linecap=\"round\">" + under + "</g>";
}

// --- Walls ---

void House::drawPatch(const Wall& wall, double along, double high, double width, double height, Colour colour,
                      bool hasArch) {
    const double left = along - width / 2, right = along + width / 2, top = high + height;
    Line line{at(wall.at(left, high)), at(wall.at(right, high)), at(wall.at(right, top))};
    // The arch is a single point in the middle, .55 of the width above the top. It must come
    // between the two upper corners to keep the outline in order.
    if (hasArch) line.push_back(at(wall.at(along, top + width * .55)));
    line.push_back(at(wall.at(left, top)));
    // Laid on the faces and not added as one, so it gets no ink and later faces of the same layer
    // don't cover it.
    layer.lay(shape(straight(line), colour));
}

void House::drawTimber(const Wall& wall, const People& people, double scale, int floors, int columns) {
    const Colour timber = tone(people.timber, wall.normal);
    const double half = wall.length / 2, high = size.height / floors;
    // One beam just below the top of each floor, the last one under the roof.
    for (int floor = 1; floor <= floors; floor++)
        line({wall.at(-half, floor * high - .8), wall.at(half, floor * high - .8)}, timber, 1.5 * scale);
    for (int i = 0; i <= columns; i++) {
        // The posts span 97 parts in a hundred of the wall, so that the outer ones stay inside its
        // edges: with two columns and a length of 100 they are at -48.5, 0 and 48.5.
        const double along = (double(i) / columns - .5) * wall.length * .97;
        line({wall.at(along, 0), wall.at(along, size.height)}, timber, (i > 0 && i < columns ? 1.2 : 1.7) * scale);
    }
    if (people.hasPosts || floors < 2 || columns < 2) return;
    // A slanting brace in the first and last column, across the second floor, which is why two
    // floors are needed.
    for (const int i : {0, columns - 1}) {
        const double along = ((i + .5) / columns - .5) * wall.length * .97, reach = wall.length / columns * .45;
        line({wall.at(along - reach, high), wall.at(along + reach, high * 2)}, timber, 1.1 * scale);
    }
}

void House::drawWalls(Colour colour, const People& people, const Front& front, Dice& dice) {
    drawBox(colour, size.height);
    const std::vector<Wall> seen = walls();
    // The wall turned most towards us gets the door. There is at least one wall in view, whatever
    // the turn.
    const auto nearest = std::ranges::max_element(seen, {}, [&](const Wall& wall) { return facing(wall.normal); });
    const double scale = front.scale;
    for (auto wall = seen.begin(); wall != seen.end(); ++wall) {
        const double towards = facing(wall->normal);
        // A wall this narrow on the picture keeps its plain face, and rolls no dice.
        if (towards < .16) continue;
        // Without a given number, a floor is about 15 high at scale 1: a height of 40 gives 3.
        const int floors = front.floors ? front.floors : std::max(1, int(std::lround(size.height / (15 * scale))));
        // Rounded down, so that columns don't get tighter than 10.5: a length of 32 gives 3.
        const int columns = std::max(1, int(wall->length / (10.5 * scale)));
        const double high = size.height / floors, half = wall->length / 2;
        if (people.hasBoards) {
            for (int z = 4; z < size.height; z += 4)
                line({wall->at(-half, z), wall->at(half, z)}, palette::ink, .5, .22);
        }
        if (!people.timber.empty()) drawTimber(*wall, people, scale, floors, columns);
        if (people.hasBeams) {
            for (int i = 0; i < columns * 2; i++) {
                // Two beam ends to a column, spread evenly in a row below the roof.
                drawPatch(*wall, ((i + .5) / columns / 2 - .5) * wall->length, size.height - 4 * scale, 1.7 * scale,
                          1.7 * scale, beamEnd);
            }
        }
        const Colour pane = mix(glass, tone(colour, wall->normal), .12);
        const bool hasArches = people.roof == "hip" || people.roof == "flat";
        for (int floor = 0; floor < floors; floor++) {
            for (int i = 0; i < columns; i++) {
                // The middle of the column: with three, the first lies .32 of the length left of
                // the centre.
                const double along = ((i + .5) / columns - .5) * wall->length * .96;
                // The sill is at .30 of the floor and the height at most .46, so without its arch
                // a window ends by .76 and stays within its floor.
                const double width = 4.3 * scale, height = std::min(high * .46, 6.6 * scale);
                if (front.hasDoor && floor == 0 && wall == nearest && i == columns / 2) {
                    drawPatch(*wall, along, 0, 5.6 * scale, std::min(high * .7, 9.5 * scale), door, true);
                    // The door takes the place of a window and leaves before the rolls below.
                    continue;
                }
                if (people.hasBeams && dice.share() < .45) continue;
                const bool isLit = dice.share() < front.lit;
                if (!people.shutters.empty() && towards > .4) {
                    // The shutters are one wide patch with the pane laid over its middle, so .45
                    // of the pane's width shows on both sides. They have to come first.
                    drawPatch(*wall, along, floor * high + high * .30, width * 1.9, height,
                              tone(people.shutters, wall->normal));
                }
                drawPatch(*wall, along, floor * high + high * .30, width, height, isLit ? lamp : pane, hasArches);
            }
        }
    }
}

// --- Roofs ---

void House::drawRoof(const std::string& kind, Colour colour, double rise, double over) {
    if (kind == "flat") return drawTerrace(colour);
    const double top = size.height, width = size.width / 2 + over, depth = size.depth / 2 + over;
    if (kind == "gable") {
        for (const Wall& wall : walls()) {
            // Only the two ends of the width have a gable. Its tip stays a little below the ridge,
            // so that the slopes cover it.
            if (wall.normal.x == 0) continue;
            face({wall.at(-wall.length / 2, top), wall.at(wall.length / 2, top), wall.at(0, top + rise * .96)},
                 tone(colour, wall.normal));
        }
    }
    // Half the ridge's length. A gable's runs the full width; the others draw it in by a share of
    // the depth. A hip roof of 20 by 10, in halves, has 20 - 9.5 = 10.5. At 0 the sides meet in
    // one point.
    const double ridge = kind == "gable" ? width : std::max(0.0, width - depth * (kind == "hip" ? .95 : .62));
    const auto slopeFacing = [&](int side) {
        constexpr Space ways[] = {{0, -1, 0}, {1, 0, 0}, {0, 1, 0}, {-1, 0, 0}};
        // Keeps the divisions below from dividing by zero when a roof has neither run nor rise.
        const double run = side % 2 ? width - ridge : depth, length = std::max(1e-6, std::hypot(run, rise));
        return facing(ways[side] * (rise / length) + Space{0, 0, run / length});
    };
    std::vector<int> sides{0, 1, 2, 3};
    // Those turned furthest from us go first, so that nearer slopes cover them.
    std::ranges::sort(sides, {}, slopeFacing);
    for (const int side : sides) {
        // Slopes out of sight are left out, and a gable roof has none at its two ends.
        if (slopeFacing(side) > .02 && (kind != "gable" || side % 2 == 0))
            drawSlope(kind, side, colour, ridge, rise, over);
    }
    const auto drawRidge = [&](double reach, double lift, Colour paint, double thick) {
        line({{-reach, 0, top + rise + lift}, {reach, 0, top + rise + lift}}, paint, thick);
    };
    if (kind == "court") {
        drawRidge(ridge + 1, .6, mix(colour, palette::ink, .25), 2.6);
        drawRidge(ridge + 1, 1.2, mix(colour, palette::cream, .45), 1.1);
    } else if (ridge > 0) {
        drawRidge(ridge, 0, mix(colour, palette::cream, .42), 1.4);
    }
}

// One side of a roof: 0 in front, then round against the clock. Those of the courts sag, and their corners lift.
void House::drawSlope(const std::string& kind, int side, Colour colour, double ridge, double rise, double over) {
    const double top = size.height, width = size.width / 2 + over, depth = size.depth / 2 + over;
    const Spot corners[] = {{-width, -depth}, {width, -depth}, {width, depth}, {-width, depth}};
    // Each corner has the ridge end of the same number: side n lies between corners n and n + 1,
    // and after 3 comes 0 again.
    const Spot ends[] = {{-ridge, 0}, {ridge, 0}, {ridge, 0}, {-ridge, 0}};
    constexpr Space ways[] = {{0, -1, 0}, {1, 0, 0}, {0, 1, 0}, {-1, 0, 0}};
    const int next = (side + 1) % 4;
    const bool isCourt = kind == "court";
    const double lift = isCourt ? rise * .20 : 0, sag = isCourt ? rise * .16 : 0;
    // A gable's slopes go on down past the wall, so the eave lies lower than the wall's top. With
    // a depth of 12, an overhang of 2 and a rise of 6 it is 1 lower, and the slope passes .17
    // above the wall's edge.
    const double eave = kind == "gable" ? top - over * rise / depth : top;
    const double run = side % 2 ? width - ridge : depth, length = std::max(1e-6, std::hypot(run, rise));
    const Space normal = ways[side] * (rise / length) + Space{0, 0, run / length};

    // From a corner up to the ridge.
    const auto hip = [&](int corner, double t) {
        const Spot spot = lerp(corners[corner], ends[corner], t);
        // The whole lift at the corner, a quarter of it at t = .125, and none from t = .25 on.
        const double curl = lift * std::pow(std::max(0.0, 1 - t * 4), 2);
        // The sag is deepest halfway up and nothing at both ends, so eave and ridge keep their
        // heights.
        return Space{spot.x, spot.y, lerp(eave, top + rise, t) - sag * std::sin(pi * t) + curl};
    };
    // A row of tiles.
    const auto row = [&](double t) {
        std::vector<Space> points;
        // Only the eave of a court is bent; any other row needs just its two ends.
        const int steps = isCourt && t == 0 ? 8 : 1;
        for (int i = 0; i <= steps; i++) {
            Space point = lerp(hip(side, t), hip(next, t), double(i) / steps);
            // Both corners come in lifted, and so would the line between them. This takes nothing
            // off at the corners and the whole lift in the middle, back to the eave's height.
            if (steps > 1) point.z -= lift * (1 - std::pow(std::abs(2.0 * i / steps - 1), 3));
            points.push_back(point);
        }
        return points;
    };
    std::vector<Space> outline = row(0);
    const int steps = isCourt ? 6 : 1;
    // Along the eave, up the next corner's edge, then down this one's. The last loop stops at 1,
    // since the eave's first point is already there.
    for (int i = 1; i <= steps; i++) outline.push_back(hip(next, double(i) / steps));
    for (int i = steps; i >= 1; i--) outline.push_back(hip(side, double(i) / steps));
    face(outline, tone(colour, normal));

    // Rows are about 4.5 apart along the slope: a length of 18 gives 4 rows and so 3 lines. Two is
    // the least, which leaves one line.
    const int rows = std::max(2, int(length / 4.5));
    for (int i = 1; i < rows; i++) line(row(double(i) / rows), palette::ink, .6, .20);
    if (isCourt) {
        for (const int corner : {side, next}) {
            std::vector<Space> edge;
            for (int i = 0; i <= 6; i++) edge.push_back(hip(corner, i / 6.0));
            line(edge, mix(colour, palette::cream, .35), 1.3);
        }
        line(row(0), mix(colour, palette::ink, .35), 1.6);
    } else if (side != 2) {
        line(row(0), mix(tone(colour, normal), palette::ink, .28), 1.1);
    }
}

// A flat roof behind a low wall.
void House::drawTerrace(Colour colour) {
    const auto floor = [&](double inset) {
        const double width = size.width / 2 - inset, depth = size.depth / 2 - inset, z = size.height;
        return std::vector<Space>{{-width, -depth, z}, {width, -depth, z}, {width, depth, z}, {-width, depth, z}};
    };
    // The whole top in a pale tone; what the inner floor leaves of it, 2 wide, reads as the top of
    // the low wall.
    face(floor(0), mix(colour, palette::cream, .35));
    Line inner;
    for (const Space& corner : floor(2)) inner.push_back(at(corner));
    // Laid on without ink, so that no outline runs round the inner floor.
    layer.lay(shape(straight(inner), mix(colour, palette::shade, .22)));
}

// Along the edge of a flat roof.
void House::drawHorns(Colour colour, double scale) {
    // The horns start a layer of their own, to be outlined against the roof and to lie over it.
    finishLayer();
    for (const Wall& wall : walls()) {
        const int count = std::max(2, int(wall.length / (8 * scale)));
        // One more than the count, as both corners get a horn: a wall of 24 at scale 1 has them at
        // -12, -4, 4 and 12.
        for (int i = 0; i <= count; i++) {
            // The foot starts a little below the wall's top, so that no gap opens between them.
            const double along = (double(i) / count - .5) * wall.length, foot = size.height - .5;
            face({wall.at(along - 1.7 * scale, foot), wall.at(along + 1.7 * scale, foot),
                  wall.at(along + .3 * scale, size.height + 4.6 * scale),
                  wall.at(along - .3 * scale, size.height + 4.6 * scale)},
                 tone(colour, wall.normal));
        }
    }
}
