/*
 * Turns the charts of all seas into one graph of water squares and finds the shortest ways through
 * it. The constructor numbers the squares sea after sea, links free neighbours, joins the ways
 * between seas and notes on which square each port's ships lie. After that distancesFrom only
 * reads the graph, so it can be asked for one port after another.
 */
#include "content/tables/packer/SeaRoutes.h"

#include <limits>
#include <queue>

SeaRoutes::SeaRoutes(const std::vector<SeaPlan>& seas) : seas(seas) {
    int count = 0;
    for (const SeaPlan& sea : seas) {
        firstSquare.push_back(count);
        // A block is 1024 / 128 = 8 squares wide and high, hence 64: a sea of 2 x 3 blocks takes
        // 384 numbers.
        count += sea.columns * sea.rows * 64;
    }
    squares.resize(count);

    constexpr double diagonal = 1.4142;
    // Four of the eight directions are enough, because each link is entered from both ends.
    constexpr struct {
        int column, row;
        double length;
    } steps[] = {
        {1, 0, 1},
        {0, 1, 1},
        {1, 1, diagonal},
        {-1, 1, diagonal},
    };
    // The squares of the ways between two seas, by "from" x 10 + "to".
    std::map<int, std::vector<int>> ways;
    for (size_t s = 0; s < seas.size(); ++s) {
        const SeaPlan& sea = seas[s];
        for (int row = 0; row < int(sea.chart.size()); ++row) {
            for (int column = 0; column < int(sea.chart[row].size()); ++column) {
                if (!sea.isWater(column, row)) continue;
                const int here = squareAt(s, column, row);
                for (const auto& step : steps) {
                    const int c = column + step.column;
                    const int r = row + step.row;
                    // Diagonally only where both corners are free too.
                    if (!sea.isWater(c, r) || !sea.isWater(column, r) || !sea.isWater(c, row)) continue;
                    squares[here].push_back({squareAt(s, c, r), step.length * SeaPlan::square});
                    squares[squareAt(s, c, r)].push_back({here, step.length * SeaPlan::square});
                }
                // A square of sea 2 marked 5 goes under 25.
                if (sea.at(column, row) != '.') ways[sea.id * 10 + (sea.at(column, row) - '0')].push_back(here);
            }
        }
        for (const SeaPlan::Port& port : sea.ports) {
            if (!port.berth) continue;
            const int column = int(port.berth->x) / SeaPlan::square;
            // Rows count from the top, but y grows upwards: in a sea 1024 high, y = 960 gives 64 /
            // 128, row 0.
            const int row = int(float(sea.height()) - port.berth->y) / SeaPlan::square;
            berths[port.city] = squareAt(s, column, row);
        }
    }
    for (const auto& [way, from] : ways) {
        // Way 25 looks for 52; without it the passage stays closed.
        const auto back = ways.find(way % 10 * 10 + way / 10);
        if (back == ways.end()) continue;
        for (const int a : from)
            for (const int b : back->second) squares[a].push_back({b, SeaPlan::square});
    }
}

int SeaRoutes::squareAt(size_t sea, int column, int row) const {
    return firstSquare[sea] + row * seas[sea].columns * 8 + column;
}

std::map<std::string, double> SeaRoutes::distancesFrom(const std::string& city) const {
    std::map<std::string, double> distances;
    const auto start = berths.find(city);
    // A city that is unknown or has no berth reaches nothing, not even itself.
    if (start == berths.end()) return distances;
    std::vector<double> far(squares.size(), std::numeric_limits<double>::infinity());
    std::priority_queue<std::pair<double, int>, std::vector<std::pair<double, int>>, std::greater<>> next;
    far[start->second] = 0;
    next.push({0, start->second});
    while (!next.empty()) {
        const auto [length, here] = next.top();
        next.pop();
        // A shorter way was found after this entry was queued, so it is out of date.
        if (length > far[here]) continue;
        for (const Lane& lane : squares[here]) {
            if (length + lane.length < far[lane.to]) {
                far[lane.to] = length + lane.length;
                next.push({far[lane.to], lane.to});
            }
        }
    }
    for (const auto& [name, berth] : berths)
        if (far[berth] < std::numeric_limits<double>::infinity()) distances[name] = far[berth];
    return distances;
}
