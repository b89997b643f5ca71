/*
 * Finds a route over a beach of six columns and five rows and walks it by taps. The public walkTo
 * searches with growing tolerance for bad fields, and follow taps the route it finds, while here
 * remembers the last field tapped as the start of the next search.
 */
#include "tests/album/Digger.h"

#include <array>
#include <deque>
#include <utility>

#include "controller/DigCommands.h"
#include "tests/album/Album.h"

namespace {

using Kind = Excavation::TileKind;

// The kind is the index, so the table depends on the order of TileKind.
int badness(Kind kind) {
    // By kind: the treasure would end it.
    constexpr int table[] = {0, 9, 1, 3, 2, 9};
    return table[kind];
}

} // namespace

bool Digger::walkTo(Kind kind) {
    for (const Kind worst : {Excavation::empty, Excavation::box, Excavation::trap, Excavation::rock})
        if (walkTo(kind, worst)) return true;
    return false;
}

void Digger::tap(Field field) {
    album.tap({335 + 100 * float(field.column), 105 + 100 * float(field.row)});
    here = field;
}

// Searches breadth first, so the shortest way within the tolerance wins. The goal is tested before
// its badness, and may itself be a rock or a trap. The largest index is 5 + 6 * 4 = 29.
bool Digger::walkTo(Kind kind, Kind worst) {
    constexpr std::array<Field, 4> steps{{{1, 0}, {-1, 0}, {0, 1}, {0, -1}}};
    std::deque<std::vector<Field>> ways{{here}};
    std::array<bool, 30> seen{};
    for (; !ways.empty(); ways.pop_front()) {
        const std::vector<Field> way = ways.front();
        for (const Field& step : steps) {
            const Field next{way.back().column + step.column, way.back().row + step.row};
            if (next.column < 0 || next.column > 5 || next.row < 0 || next.row > 4) continue;
            bool& known = seen[size_t(next.column + 6 * next.row)];
            const Kind there = digDesk().GameDigDataAtColRow(next.column, next.row);
            if (std::exchange(known, true) || there == Excavation::dug) continue;
            ways.push_back(way);
            ways.back().push_back(next);
            if (there == kind) return follow(ways.back());
            if (badness(there) > badness(worst)) ways.pop_back();
        }
    }
    return false;
}

bool Digger::follow(const std::vector<Field>& way) {
    for (size_t i = 1; i < way.size(); ++i) {
        tap(way[i]);
        // The last tap is left without time or answer, so that the caller can photograph what it
        // brings.
        if (i + 1 == way.size()) break;
        album.play(0.5f);
        if (!album.says("Blast it")) continue;
        album.press("Yes");
        album.play(1);
    }
    return true;
}
