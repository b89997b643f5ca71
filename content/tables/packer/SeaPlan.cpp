/*
 * Reads a sea's chart and turns its signs into places on the map: ports with their berths, ways
 * into other seas, and a smooth coast. Reading first gathers the blocks of the file and then
 * checks the chart and places ports and ways, since these need the size and all port rows. Chart
 * rows count from the top while points on the map have y upwards, so each step between the two
 * turns the row around. Faults are reported with the line of the file where they stand.
 */
#include "content/tables/packer/SeaPlan.h"

#include <algorithm>
#include <cctype>
#include <cmath>

namespace {

// A coast that wanders a little looks drawn by hand, not cut with a saw. The wander stays below the half square
// that would turn the middle of a square into the other kind.
double wander(double x, double y) {
    // The three parts add up to at most 0.09 + 0.09 + 0.05 = 0.23.
    return 0.09 * std::sin(x / 61 + 1.3 * std::sin(y / 83)) + 0.09 * std::sin(y / 53 + 1.7 * std::sin(x / 97)) +
           0.05 * std::sin((x + y) / 23) * std::sin((x - y) / 31);
}

// A port's picture is as wide as this, and stands with its middle on its square.
constexpr float portPicture = 170;

// How far inside the map ships appear that come from another sea.
constexpr float arrivalInward = 256;

} // namespace

SeaPlan SeaPlan::read(const std::filesystem::path& path) {
    SeaPlan sea;
    sea.chartPlace = {path.string(), 1};
    for (const Block& block : readBlocks(path)) {
        if (block.table == "Sea" && block.rows.size() == 1) {
            const Row& row = block.rows.front();
            sea.id = row.whole("ID");
            sea.columns = row.whole("Columns");
            sea.rows = row.whole("Rows");
            sea.name = row.text("Name");
        } else if (block.table == "Chart") {
            sea.chartPlace = block.place;
            for (const Row& row : block.rows) sea.chart.push_back(row.text("Chart"));
        } else if (block.table == "Port") {
            for (const Row& row : block.rows) {
                // A port without a mark gets '?', which is no letter and so is never found on the
                // chart; it is then reported as missing there.
                sea.ports.push_back({row.text("Mark").empty() ? '?' : row.text("Mark").front(), row.text("City"),
                                     row.text("Lanes"), row.place});
            }
        } else {
            Faults::report(block.place, "a sea's file has no [" + block.table + "]");
        }
    }
    if (sea.id < 1 || sea.id > 9 || sea.columns < 1 || sea.rows < 1) {
        Faults::report({path.string(), 1}, "a sea has an ID from 1 to 9 and a size in blocks");
        // The steps below count in squares of the sea's size, so they are left out when there is
        // no proper size.
        return sea;
    }
    sea.checkChart();
    sea.placePorts();
    sea.placeWays();
    sea.checkLanes();
    return sea;
}

std::vector<SeaPlan> SeaPlan::readFolder(const std::filesystem::path& folder) {
    std::vector<SeaPlan> seas;
    for (const auto& file : textFiles(folder)) seas.push_back(read(file));
    // Files come in the order of the folder, which need not be that of the IDs.
    std::ranges::sort(seas, {}, &SeaPlan::id);
    return seas;
}

// Beyond the chart, and beyond the end of a short line, all is plain land, so callers may ask for
// neighbours without checking the edges.
char SeaPlan::at(int column, int row) const {
    return row < 0 || column < 0 || row >= int(chart.size()) || column >= int(chart[row].size())
               ? '#'
               : chart[row][column];
}

bool SeaPlan::isWater(int column, int row) const {
    const char sign = at(column, row);
    // Digits are ways and small letters are marks on water. Capital letters count as land, so the
    // case of a port's mark decides what lies under it.
    return sign == '.' || (sign >= '1' && sign <= '9') || (sign >= 'a' && sign <= 'z');
}

int SeaPlan::wayAt(int column, int row) const {
    const char sign = at(column, row);
    return sign >= '1' && sign <= '9' ? sign - '0' : 0;
}

engine::Point SeaPlan::middle(int column, int row) const {
    // Row 0 is the topmost, so its middle lies half a square below the map's upper edge.
    return {float(column * square + square / 2), float(height() - row * square - square / 2)};
}

Place SeaPlan::placeOf(engine::Point point) const {
    const int row = std::clamp(int(height() - point.y) / square, 0, int(chart.size()) - 1);
    // The chart's first row stands on the line after the chart's own place, hence the 1.
    return {chartPlace.file, chartPlace.line + 1 + row};
}

// Above zero is land, below zero is water, and the coast runs where the result passes through
// zero. It blends the four squares whose middles surround the point.
double SeaPlan::shape(engine::Point point) const {
    // Beyond the edge the coast runs on as it reaches it.
    const float x = std::clamp(point.x / square - 0.5f, 0.0f, float(columns * 8 - 1));
    // Half a square is taken off because the blend runs between middles of squares, not between
    // their corners.
    const float y = std::clamp((height() - point.y) / square - 0.5f, 0.0f, float(rows * 8 - 1));
    const int column = int(x), row = int(y);
    const int nextColumn = std::min(column + 1, columns * 8 - 1), nextRow = std::min(row + 1, rows * 8 - 1);
    const int upperLeft = !isWater(column, row), upperRight = !isWater(nextColumn, row);
    const int lowerLeft = !isWater(column, nextRow), lowerRight = !isWater(nextColumn, nextRow);
    // No coast runs between four squares of a kind.
    const int squares = upperLeft + upperRight + lowerLeft + lowerRight;
    // Four squares of water give -0.5 and four of land 0.5, both without wander.
    if (squares % 4 == 0) return squares / 4 - 0.5;
    const double right = x - column, down = y - row;
    // With land only at the upper left, a quarter to the right and half way down, the share is
    // 0.75 * 0.5 = 0.375, so the result is -0.125 before the wander. In the middle of a square the
    // share is 0 or 1, and a wander of at most 0.23 cannot change its kind.
    const double share = (upperLeft * (1 - right) + upperRight * right) * (1 - down) +
                         (lowerLeft * (1 - right) + lowerRight * right) * down;
    return share + wander(point.x, point.y) - 0.5;
}

engine::Point SeaPlan::cornerOf(const Port& port) const {
    // Half the picture is 85, taken off both ways. The port must have been found on the chart, or
    // its column and row mean nothing.
    return middle(port.column, port.row) - engine::Point{portPicture, portPicture} / 2;
}

const SeaPlan::Way* SeaPlan::wayTo(int sea) const {
    // The pointer leads into the list of ways, so it holds only as long as this plan is neither
    // destroyed nor given new ways.
    const auto way = std::ranges::find(ways, sea, &Way::sea);
    return way == ways.end() ? nullptr : &*way;
}

void SeaPlan::checkChart() const {
    const size_t wide = columns * (block / square);
    const size_t high = rows * (block / square);
    if (chart.size() != high) {
        Faults::report(chartPlace, "the chart has " + std::to_string(chart.size()) + " lines, its size asks for " +
                                       std::to_string(high));
    }
    for (size_t i = 0; i < chart.size(); ++i) {
        // Each line is measured by itself, so a wrong one is named even when the number of lines
        // is right.
        if (chart[i].size() != wide) {
            Faults::report({chartPlace.file, chartPlace.line + 1 + int(i)},
                           "this line of the chart has " + std::to_string(chart[i].size()) + " signs, not " +
                               std::to_string(wide));
        }
    }
}

void SeaPlan::placePorts() {
    for (int row = 0; row < int(chart.size()); ++row) {
        for (int column = 0; column < int(chart[row].size()); ++column) {
            const char sign = chart[row][column];
            // The cast is needed because isalpha takes no negative values, which a plain char can
            // have for signs beyond ASCII.
            if (!std::isalpha(static_cast<unsigned char>(sign))) continue;
            const Place place{chartPlace.file, chartPlace.line + 1 + row};
            const auto port =
                std::find_if(ports.begin(), ports.end(), [&](const Port& p) { return p.mark == sign; });
            if (port == ports.end()) Faults::report(place, std::string("no [Port] row has the mark ") + sign);
            else if (port->column >= 0) {
                // The first place found, going from the top and from the left, stays the port's
                // place.
                Faults::report(place, std::string("the mark ") + sign + " stands twice on the chart");
            } else {
                port->column = column, port->row = row;
                port->berth = berthBeside(column, row);
            }
        }
    }
    for (const Port& port : ports) {
        // Asked only after the whole chart was searched, when a column still below zero means that
        // the mark never came up.
        if (port.column < 0) Faults::report(port.place, port.city + " is missing on the chart");
        else if (!port.berth) Faults::report(port.place, port.city + " has no water beside it");
    }
}

std::optional<engine::Point> SeaPlan::berthBeside(int column, int row) const {
    constexpr struct {
        // Below, left, right, above, in this order: the first water wins, so a port with water on
        // several sides has its berth below if it can.
        int column, row;
    } sides[] = {{0, 1}, {-1, 0}, {1, 0}, {0, -1}};
    for (const auto& side : sides) {
        if (isWater(column + side.column, row + side.row)) return middle(column + side.column, row + side.row);
    }
    return std::nullopt;
}

void SeaPlan::placeWays() {
    for (int sea = 1; sea <= 9; ++sea) {
        // The bounds begin inside out, so that the first square found sets all four of them.
        int left = columns * 8, right = -1, top = rows * 8, bottom = -1, squares = 0;
        for (int row = 0; row < int(chart.size()); ++row) {
            for (int column = 0; column < int(chart[row].size()); ++column) {
                if (wayAt(column, row) != sea) continue;
                left = std::min(left, column), right = std::max(right, column);
                top = std::min(top, row), bottom = std::max(bottom, row);
                ++squares;
            }
        }
        if (squares == 0) continue;
        // The rectangle is given by its lower left corner, hence the lower edge of the bottom row.
        const engine::Rect place{float(left * square), float(height() - (bottom + 1) * square),
                                 float((right - left + 1) * square), float((bottom - top + 1) * square)};
        engine::Point inward;
        // A way lies on an edge when all its squares are in that edge's row or column; ships then
        // appear 256 inward from its middle. Squares in rows 10 to 13 of column 0 give a way of
        // height 4 whose ships appear to the right of it.
        if (right == 0) inward = {1, 0};
        else if (left == columns * 8 - 1) inward = {-1, 0};
        else if (bottom == 0) inward = {0, -1};
        else if (top == rows * 8 - 1) inward = {0, 1};
        // The count of squares must fill the bounds. Rows 10, 11 and 13 of one column are 3
        // squares in bounds of 4, so the gap is found.
        if (inward == engine::Point{} || squares != (right - left + 1) * (bottom - top + 1)) {
            Faults::report({chartPlace.file, chartPlace.line + 1 + top},
                           "the way into sea " + std::to_string(sea) + " is no unbroken line along one edge");
        }
        ways.push_back({sea, place, place.middle() + inward * arrivalInward});
    }
}

void SeaPlan::checkLanes() const {
    for (const Port& port : ports) {
        if (port.lanes.empty() || port.lanes.size() > 4)
            Faults::report(port.place, port.city + " needs one to four sea lanes");
        // Each sign of the text is the mark of another port. A lane has to be written at both its
        // ends: if port A has "bc", then b and c must each have A among theirs.
        for (const char mark : port.lanes) {
            const Port* other = portWithMark(mark);
            // A lane to an unknown mark and a lane back to the port itself are reported alike.
            if (!other || other == &port) {
                Faults::report(port.place, std::string("no sea lane can lead to ") + mark);
            } else if (other->lanes.find(port.mark) == std::string::npos) {
                Faults::report(port.place, "one-way sea lane: " + other->city + " has none back to " + port.city);
            }
        }
    }
}

const SeaPlan::Port* SeaPlan::portWithMark(char mark) const {
    const auto port = std::find_if(ports.begin(), ports.end(), [&](const Port& p) { return p.mark == mark; });
    return port == ports.end() ? nullptr : &*port;
}
