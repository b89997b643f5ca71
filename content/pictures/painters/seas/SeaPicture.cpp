/*
 * Turns the plan of a sea into pictures, either a part at full size or the small chart of the
 * whole. Both roads first find a signed distance to the coast for each pixel, above 0 on land, and
 * hand it to SeaGround together with the cover of sand and snow. For a part, the distances come
 * from the coast through a coarse net, and then quays, boats and scenery are painted over the
 * ground. The chart measures its distances on its own small raster and shows the ground alone.
 * Stamps of scenery are painted once and kept for later parts.
 */
#include "content/pictures/painters/seas/SeaPicture.h"

#include <algorithm>
#include <cmath>

#include "content/pictures/painters/Colour.h"
#include "content/tables/packer/Noise.h"

using engine::Point;

namespace {

// Distances are asked for at the knots of a net, and drawn smoothly through them.
constexpr int net = 8;
// Greater distances are cut to this. It lies beyond the 150 at which SeaGround stops bending its
// layers, so nothing visible is lost.
constexpr float farthest = 160;

constexpr Scenery boat{"sea/boat", 36, 38, {18, 9}};

// The share that each of the four knots around a point has.
struct Shares {
    // Weights of a cubic B-spline, which add up to 1 for t from 0 to 1. At t = 0 they are 1/6,
    // 4/6, 1/6 and 0; at t = .5 about .02, .48, .48 and .02. The result passes near the knots
    // without kinks, not exactly through them.
    float of[4];
    explicit Shares(float t)
        : of{(1 - t) * (1 - t) * (1 - t) / 6, (3 * t * t * t - 6 * t * t + 4) / 6,
             (-3 * t * t * t + 3 * t * t + 3 * t + 1) / 6, t * t * t / 6} {}
};

// The distance to the nearest place where the sign changes, for each pixel of a small picture.
std::vector<float> distancesOn(const std::vector<float>& shape, int width, int height) {
    // Stands for "not reached yet". If the sign changes nowhere, it remains, and the whole picture
    // counts as far from any coast.
    constexpr float unknown = 1e6;
    std::vector<float> found(shape.size(), unknown);
    const auto at = [&](int x, int y) { return size_t(y) * width + x; };
    // The outermost pixels lack a neighbour and cannot start a distance; they get theirs from the
    // sweeps below.
    for (int y = 1; y + 1 < height; ++y) {
        for (int x = 1; x + 1 < width; ++x) {
            const float here = shape[at(x, y)];
            const float beside[] = {shape[at(x - 1, y)], shape[at(x + 1, y)], shape[at(x, y - 1)],
                                    shape[at(x, y + 1)]};
            if (std::ranges::none_of(beside, [&](float other) { return (here > 0) != (other > 0); })) continue;
            // Value divided by slope tells how far off the zero is. With .2 here, -.3 to the left,
            // .7 to the right and no change up or down, the slope is .5 and the distance .4. The
            // small floor keeps a flat spot from dividing by zero.
            const float slope = std::hypot(beside[1] - beside[0], beside[3] - beside[2]) / 2;
            found[at(x, y)] = std::min(1.2f, std::abs(here) / std::max(slope, 1e-6f));
        }
    }
    const auto hear = [&](int x, int y) {
        const float a = std::min(x ? found[at(x - 1, y)] : unknown, x + 1 < width ? found[at(x + 1, y)] : unknown);
        const float b = std::min(y ? found[at(x, y - 1)] : unknown, y + 1 < height ? found[at(x, y + 1)] : unknown);
        // Solves (d - a)² + (d - b)² = 1 for the distance d, where a and b are the nearer
        // neighbours across and along. With both at 1, d is 1.71, less than the 2 that counting
        // steps would give. If they differ by 1 or more, only the smaller one counts: 1 and 3 give
        // 2.
        const float way =
            std::abs(a - b) >= 1 ? std::min(a, b) + 1 : (a + b + std::sqrt(2 - (a - b) * (a - b))) / 2;
        found[at(x, y)] = std::min(found[at(x, y)], way);
    };
    // Two bits of the pass choose the directions, so each of the four corners is the start twice.
    // Values change in place, and so a distance can travel across the whole picture in one sweep.
    for (int pass = 0; pass < 8; ++pass) {
        for (int i = 0; i < height; ++i) {
            for (int j = 0; j < width; ++j) hear(pass & 1 ? j : width - 1 - j, pass & 2 ? i : height - 1 - i);
        }
    }
    // The sweeps work with distances above 0 only; the sign comes back last, below 0 wherever the
    // shape is not land.
    for (size_t i = 0; i < found.size(); ++i) found[i] = shape[i] > 0 ? found[i] : -found[i];
    return found;
}

void line(cairo_t* pen, Point from, Point to, double width, Colour colour) {
    cairo_set_source_rgb(pen, colour.red / 255.0, colour.green / 255.0, colour.blue / 255.0);
    cairo_set_line_width(pen, width);
    // Points count upwards and cairo counts downwards, so y is turned over. The pen's origin must
    // already lie on the lower edge, as onBoth sets it.
    cairo_move_to(pen, from.x, -from.y);
    cairo_line_to(pen, to.x, -to.y);
    cairo_stroke(pen);
}

} // namespace

// The landscape is built from the coast, so the class has to declare the coast first.
SeaPicture::SeaPicture(const SeaPlan& sea, Easel& easel)
    : sea(sea), coast(sea), landscape(sea, coast), easel(easel) {}

std::vector<float> SeaPicture::distances(Point corner, int width, int height) const {
    const int rows = height + SeaGround::below;
    const float bottom = corner.y - SeaGround::below;
    // One knot more to the left and below, because each pixel needs four around it. For corner.x =
    // 0, left is -1; pixel 0 has place 1.06 and first 0, and uses the knots at -8, 0, 8 and 16.
    // The 5 extra knots cover the far end, even if the corner lies between knots.
    const int left = int(std::floor(corner.x / net)) - 1, low = int(std::floor(bottom / net)) - 1;
    const int columns = width / net + 5, lines = rows / net + 5;
    // Blended in two passes, first along each line of knots into "wide", then upwards into "all".
    // The coast is asked about once for 64 pixels.
    std::vector<float> wide(size_t(lines) * width), all(size_t(rows) * width);
    for (int i = 0; i < lines; ++i) {
        std::vector<float> knots;
        for (int j = 0; j < columns; ++j) {
            const Point knot{float((left + j) * net), float((low + i) * net)};
            knots.push_back(std::clamp(coast.distance(knot), -farthest, farthest));
        }
        for (int x = 0; x < width; ++x) {
            const float place = (corner.x + x + .5f) / net - left;
            const int first = int(place) - 1;
            const Shares shares(place - std::floor(place));
            for (int k = 0; k < 4; ++k) wide[size_t(i) * width + x] += shares.of[k] * knots[first + k];
        }
    }
    for (int y = 0; y < rows; ++y) {
        const float place = (bottom + y + .5f) / net - low;
        const int first = int(place) - 1;
        const Shares shares(place - std::floor(place));
        for (int x = 0; x < width; ++x) {
            for (int k = 0; k < 4; ++k)
                all[size_t(y) * width + x] += shares.of[k] * wide[size_t(first + k) * width + x];
        }
    }
    // The pen trembles a little along the coast.
    for (int y = 0; y < rows; ++y) {
        for (int x = 0; x < width; ++x) {
            float& distance = all[size_t(y) * width + x];
            const Point place{corner.x + x + .5f, bottom + y + .5f};
            // Far distances stay flat. The noise is taken at the place on the map, so that the
            // coast runs on without a step from one part into the next.
            if (std::abs(distance) < farthest - 10)
                distance +=
                    3.0f * noiseAt(place.x / 31, place.y / 31, 80) + 1.6f * noiseAt(place.x / 13, place.y / 13, 81);
        }
    }
    // Where a port rises later there are shallows already.
    for (const SeaPlan::Port& port : sea.ports) {
        // Only ports with a mark from 'a' on get shallows here; paintQuays takes the others.
        if (port.column < 0 || port.mark < 'a') continue;
        const Point middle = sea.middle(port.column, port.row) - Point{0, 40};
        for (int y = 0; y < rows; ++y) {
            for (int x = 0; x < width; ++x) {
                const Point way = Point{corner.x + x + .5f, bottom + y + .5f} - middle;
                // It is -14 up to 50 to either side and 33 up or down, then sinks by 1 for each
                // unit; 60 to the right it is -24. The larger value wins below, so land and
                // shallower water stay as they are.
                const float shoal = -14 - std::max(0.0f, std::hypot(way.x, way.y * 1.5f) - 50);
                float& distance = all[size_t(y) * width + x];
                distance = std::max(distance, shoal);
            }
        }
    }
    return all;
}

SeaGround::Cover SeaPicture::cover(Point point) const {
    // Between the middles of four squares, bent as by hand.
    const Point bent =
        point + Point{noiseAt(point.x / 110, point.y / 110, 90), noiseAt(point.x / 110, point.y / 110, 91)} * 60;
    // Middles of squares lie at .5, hence the shift. The upper limit keeps the square one further
    // on inside the plan: with 16 columns, x ends at 126.999, so column is 126 and its neighbour
    // 127, the last.
    const float x = std::clamp(bent.x / SeaPlan::square - .5f, 0.0f, sea.columns * 8 - 1.001f);
    // The plan's rows count from the top and the map's y from below, so y is turned over.
    const float y = std::clamp((sea.height() - bent.y) / SeaPlan::square - .5f, 0.0f, sea.rows * 8 - 1.001f);
    const int column = int(x), row = int(y);
    const float right = x - column, down = y - row;
    // Starting from a small bend instead of 0 makes the border, which lies at .5, ragged.
    SeaGround::Cover cover{bendAt(point) * .16f, bendAt(point) * .16f};
    const auto add = [&](int c, int r, float share) {
        const char sign = sea.at(std::min(c, sea.columns * 8 - 1), std::min(r, sea.rows * 8 - 1));
        if (sign == ':') cover.sand += share;
        if (sign == '*') cover.snow += share;
    };
    // The four shares add up to 1. With right .25 and down .5 they are .375, .125, .375 and .125;
    // if both squares on the left are sand, sand gets .75 and shows.
    add(column, row, (1 - right) * (1 - down));
    add(column + 1, row, right * (1 - down));
    add(column, row + 1, (1 - right) * down);
    add(column + 1, row + 1, right * down);
    return cover;
}

SeaGround SeaPicture::paint(Point corner, int width, int height) {
    SeaGround ground({corner, width, height}, distances(corner, width, height),
                     [this](Point point) { return cover(point); });
    // Quays come before the things, so scenery that reaches a quay lies over it.
    paintQuays(ground, corner);
    paintThings(ground, corner);
    return ground;
}

// Runs the same drawing on the picture and on its ripple, with the origin at the lower left. The
// flag tells the drawing when it is on the ripple, where black means that no ripple remains.
template <class Draw>
void SeaPicture::onBoth(SeaGround& ground, Draw draw) {
    for (cairo_surface_t* surface : {ground.colour.get(), ground.ripple.get()}) {
        const std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(surface), cairo_destroy);
        cairo_translate(pen.get(), 0, cairo_image_surface_get_height(surface));
        draw(pen.get(), surface == ground.ripple.get());
    }
}

// From a port's shore to where ships lie when they call, with a fisherman beside it.
void SeaPicture::paintQuays(SeaGround& ground, Point corner) {
    constexpr Colour shadow = "#06304a", plank = "#c08a56", gap = "#8a5a34", black = "#000000";
    for (const SeaPlan::Port& port : sea.ports) {
        if (port.column < 0 || !port.berth || port.mark >= 'a') continue;
        const Point middle = sea.middle(port.column, port.row) - corner;
        // Counted in squares: a berth one square to the right gives way 1, 0 and aside 0, -1, a
        // quarter turn clockwise.
        const Point way = (*port.berth - corner - middle) / SeaPlan::square;
        const Point aside{way.y, -way.x};
        // Ports somewhat outside still count, because their quays can reach into the part.
        if (middle.x < -300 || middle.y < -300 || middle.x > 1324 || middle.y > 1324) continue;
        onBoth(ground, [&](cairo_t* pen, bool isRipple) {
            for (const float side : {-22.0f, 20.0f}) {
                // For way 1, 0 one pier runs from 52, 22 to 104, 38 off the middle, the other from
                // 52, -20 to 96, -4.
                const Point from = middle + way * 52 + aside * side;
                // Seen at a slant, they lean a little.
                const Point to = middle + way * (side < 0 ? 104 : 96) + aside * (side - 16);
                line(pen, from + Point{6, -6}, to + Point{6, -6}, 10,
                     isRipple ? black : mix(shadow, "#5cb3b0", .45));
                // Ink 11 wide under planks 8 wide leaves an outline of 1.5 on each side; the
                // dashes then draw the gaps between the planks.
                line(pen, from, to, 11, isRipple ? black : palette::ink);
                line(pen, from, to, 8, isRipple ? black : plank);
                constexpr double dashes[] = {1.2, 4};
                cairo_set_dash(pen, dashes, 2, 0);
                line(pen, from, to, 8, isRipple ? black : gap);
                // The pen serves both piers, so without this the second one's shadow and planks
                // would be dashed too.
                cairo_set_dash(pen, nullptr, 0, 0);
            }
            const Point place = middle + way * 92 + aside * 48;
            if (isRipple) return;
            // Cairo wants the upper left corner, while the foot counts from the lower left. With
            // height 38 and foot 9, the boat's top lies 29 above its place. Whole pixels keep it
            // sharp.
            cairo_set_source_surface(pen, stamp(boat), std::round(place.x - boat.foot.x),
                                     std::round(-place.y - boat.height + boat.foot.y));
            cairo_paint(pen);
        });
    }
}

void SeaPicture::paintThings(SeaGround& ground, Point corner) {
    const int width = cairo_image_surface_get_width(ground.colour.get());
    const int height = cairo_image_surface_get_height(ground.colour.get());
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(ground.colour.get()), cairo_destroy);
    for (const Landscape::Thing& thing : landscape.painted()) {
        const Scenery& scenery = *thing.scenery;
        // Rounded on the map before the corner is taken off, so a thing that crosses the border of
        // two parts sits on the same pixels in both.
        const int left = int(std::floor(thing.foot.x - scenery.foot.x)) - int(corner.x);
        const int low = int(std::floor(thing.foot.y - scenery.foot.y)) - int(corner.y);
        // Things wholly outside are passed over, and those that reach in are cut by the surface.
        if (left > width || low > height || left + scenery.width < 0 || low + scenery.height < 0) continue;
        cairo_set_source_surface(pen.get(), stamp(scenery), left, height - low - scenery.height);
        cairo_paint(pen.get());
    }
}

// The cache goes by the scenery's address, so a scenery must stay where it is as long as this
// picture lives. The surface returned belongs to the cache, and callers must not destroy it.
cairo_surface_t* SeaPicture::stamp(const Scenery& scenery) {
    const auto known = stamps.find(&scenery);
    if (known != stamps.end()) return known->second.get();
    const PictureRow row{.width = scenery.width, .height = scenery.height, .drawing = std::string(scenery.drawing)};
    return stamps.emplace(&scenery, Easel::paint(row, easel.svg(row), 1)).first->second.get();
}

Surface SeaPicture::chart() const {
    // Shelves and beaches have 0.4 of their width.
    constexpr int width = 860, height = 489, rimX = 8, rimY = 10;
    constexpr float share = .4f;
    const int rows = height + SeaGround::below;
    std::vector<float> shape;
    for (int y = 0; y < rows; ++y) {
        for (int x = 0; x < width; ++x) {
            // The sea fills the sheet except for the rim, 844 by 469 pixels. Pixels on the rim
            // give shares below 0 or above 1, places just outside the map.
            const float right = (x + .5f - rimX) / (width - 2 * rimX);
            const float up = (y + .5f - SeaGround::below - rimY) / (height - 2 * rimY);
            shape.push_back(float(sea.shape({right * sea.width(), up * sea.height()})));
        }
    }
    std::vector<float> distances = distancesOn(shape, width, rows);
    // Makes distances on the sheet 2.5 times as large, so a layer that begins 122 out at sea is
    // met after about 49 pixels.
    for (float& distance : distances) distance /= share;
    const auto cover = [&](Point point) {
        // SeaGround asks in units of 1 / share to a pixel. This goes back to sheet pixels and from
        // there to the map, so sand and snow match the shape sampled above.
        const Point onSheet = point * share;
        return this->cover({(onSheet.x - rimX) / (width - 2 * rimX) * sea.width(),
                            (onSheet.y - rimY) / (height - 2 * rimY) * sea.height()});
    };
    // Only the picture is taken out of the temporary ground; its ripple is dropped, as a chart has
    // no use for it.
    return std::move(SeaGround({{0, 0}, width, height, 1 / share}, distances, cover).colour);
}
