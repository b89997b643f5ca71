#include "content/tables/packer/SeaPlan.h"

#include <algorithm>
#include <cctype>
#include <cmath>

namespace {

// A coast that wanders a little looks drawn by hand, not cut with a saw. The wander stays below the half square
// that would turn the middle of a square into the other kind.
double wander(double x, double y) {
    return 0.09 * std::sin(x / 61 + 1.3 * std::sin(y / 83)) + 0.09 * std::sin(y / 53 + 1.7 * std::sin(x / 97)) +
           0.05 * std::sin((x + y) / 23) * std::sin((x - y) / 31);
}

} // namespace

SeaPlan SeaPlan::read(const std::filesystem::path& path) {
    SeaPlan sea;
    Place chartPlace{path.string(), 1};
    Block freeWater;
    for (const Block& block : readBlocks(path)) {
        if (block.table == "Sea" && block.rows.size() == 1) {
            const Row& row = block.rows.front();
            sea.id = row.whole("ID");
            sea.columns = row.whole("Columns");
            sea.rows = row.whole("Rows");
            sea.name = row.text("Name");
        } else if (block.table == "Chart") {
            chartPlace = block.place;
            for (const Row& row : block.rows) sea.chart.push_back(row.text("Chart"));
        } else if (block.table == "Port") {
            for (const Row& row : block.rows) {
                sea.ports.push_back({row.text("Mark").empty() ? '?' : row.text("Mark").front(), row.text("City"),
                                     row.text("Lanes"), -1, -1, row.place});
            }
        } else if (block.table == "FreeWater") {
            freeWater = block;
        } else {
            Faults::report(block.place, "a sea's file has no [" + block.table + "]");
        }
    }
    if (sea.id < 1 || sea.id > 9 || sea.columns < 1 || sea.rows < 1) {
        Faults::report({path.string(), 1}, "a sea has an ID from 1 to 9 and a size in blocks");
        return sea;
    }
    sea.checkChart(chartPlace);
    sea.placePorts(chartPlace);
    sea.checkLanes();
    sea.checkFreeWater(freeWater);
    return sea;
}

std::vector<SeaPlan> SeaPlan::readFolder(const std::filesystem::path& folder) {
    std::vector<SeaPlan> seas;
    for (const auto& file : textFiles(folder)) seas.push_back(read(file));
    std::ranges::sort(seas, {}, &SeaPlan::id);
    return seas;
}

char SeaPlan::at(int column, int row) const {
    return row < 0 || column < 0 || row >= int(chart.size()) || column >= int(chart[row].size())
               ? '#'
               : chart[row][column];
}

bool SeaPlan::isWater(int column, int row) const {
    const char sign = at(column, row);
    return sign == '.' || std::isdigit(static_cast<unsigned char>(sign));
}

SeaPoint SeaPlan::middle(int column, int row) const {
    return {(column + 0.5) * square, height() - (row + 0.5) * square};
}

bool SeaPlan::isLand(SeaPoint point) const {
    const double x = point.x / square - 0.5;
    const double y = (height() - point.y) / square - 0.5;
    const int column = int(std::floor(x));
    const int row = int(std::floor(y));
    const double right = x - column;
    const double down = y - row;
    // Beyond the edge the coast runs on as it reaches it.
    const auto land = [&](int c, int r) {
        return isWater(std::clamp(c, 0, columns * 8 - 1), std::clamp(r, 0, rows * 8 - 1)) ? 0.0 : 1.0;
    };
    const double share = (land(column, row) * (1 - right) + land(column + 1, row) * right) * (1 - down) +
                         (land(column, row + 1) * (1 - right) + land(column + 1, row + 1) * right) * down;
    return share + wander(point.x, point.y) > 0.5;
}

bool SeaPlan::findBerth(const Port& port, int& column, int& row) const {
    constexpr struct {
        int column, row;
    } sides[] = {{0, 1}, {-1, 0}, {1, 0}, {0, -1}};
    for (const auto& side : sides) {
        column = port.column + side.column;
        row = port.row + side.row;
        if (isWater(column, row)) return true;
    }
    return false;
}

std::vector<SeaPoint> SeaPlan::mineIslands() const {
    std::vector<SeaPoint> corners;
    for (int row = 0; row < int(chart.size()); ++row) {
        for (int column = 0; column < int(chart[row].size()); ++column) {
            if (at(column, row) == '@')
                corners.push_back({double(column) * square, height() - (row + 1.0) * square});
        }
    }
    return corners;
}

void SeaPlan::checkChart(const Place& place) const {
    const size_t wide = columns * (block / square);
    const size_t high = rows * (block / square);
    if (chart.size() != high) {
        Faults::report(place, "the chart has " + std::to_string(chart.size()) + " lines, its size asks for " +
                                  std::to_string(high));
    }
    for (size_t i = 0; i < chart.size(); ++i) {
        if (chart[i].size() != wide) {
            Faults::report({place.file, place.line + 1 + int(i)}, "this line of the chart has " +
                                                                      std::to_string(chart[i].size()) +
                                                                      " signs, not " + std::to_string(wide));
        }
    }
}

void SeaPlan::placePorts(const Place& chartPlace) {
    for (int row = 0; row < int(chart.size()); ++row) {
        for (int column = 0; column < int(chart[row].size()); ++column) {
            const char sign = chart[row][column];
            if (!std::isalpha(static_cast<unsigned char>(sign))) continue;
            const Place place{chartPlace.file, chartPlace.line + 1 + row};
            const auto port =
                std::find_if(ports.begin(), ports.end(), [&](const Port& p) { return p.mark == sign; });
            if (port == ports.end()) Faults::report(place, std::string("no [Port] row has the mark ") + sign);
            else if (port->column >= 0) {
                Faults::report(place, std::string("the mark ") + sign + " stands twice on the chart");
            } else {
                port->column = column, port->row = row;
            }
        }
    }
    for (const Port& port : ports) {
        int column, row;
        if (port.column < 0) Faults::report(port.place, port.city + " is missing on the chart");
        else if (!findBerth(port, column, row)) Faults::report(port.place, port.city + " has no water beside it");
    }
}

void SeaPlan::checkLanes() const {
    for (const Port& port : ports) {
        if (port.lanes.empty() || port.lanes.size() > 4)
            Faults::report(port.place, port.city + " needs one to four sea lanes");
        for (const char mark : port.lanes) {
            const Port* other = portWithMark(mark);
            if (!other || other == &port) {
                Faults::report(port.place, std::string("no sea lane can lead to ") + mark);
            } else if (other->lanes.find(port.mark) == std::string::npos) {
                Faults::report(port.place, "one-way sea lane: " + other->city + " has none back to " + port.city);
            }
        }
    }
}

void SeaPlan::checkFreeWater(const Block& places) const {
    for (const Row& row : places.rows) {
        const double left = row.number("X") - row.number("Width") / 2;
        const double bottom = row.number("Y") - row.number("Height") / 2;
        const auto blocked = [&] {
            for (double x = left; x <= left + row.number("Width"); x += square / 2) {
                for (double y = bottom; y <= bottom + row.number("Height"); y += square / 2)
                    if (x >= 0 && y >= 0 && x < width() && y < height() && isLand({x, y})) return true;
            }
            return false;
        };
        if (blocked()) Faults::report(row.place, "there is land where " + row.text("For") + " need water");
    }
}

const SeaPlan::Port* SeaPlan::portWithMark(char mark) const {
    const auto port = std::find_if(ports.begin(), ports.end(), [&](const Port& p) { return p.mark == mark; });
    return port == ports.end() ? nullptr : &*port;
}
