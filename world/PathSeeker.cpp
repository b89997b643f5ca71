/*
 * Searches the grid in the manner of A*: the open tile with the lowest sum of cost so far and
 * estimated rest is looked at next. SeekPath lets search pop tiles from a binary heap and visit
 * their neighbours, then follows the parent links back from the last node and reverses them. Grid
 * size and selector must be set before the first search. Nodes, heap and marks are shared by all
 * searches, so a selector must not start another one.
 */
#include "world/PathSeeker.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Open tiles grow with the searched ones; who needs more than this is lost anyway.
constexpr size_t nodesPerSearch = 5 * PathSeeker::limit;

// Ten for each step, diagonal or straight: from (10, 20) to (300, 40) it is 10 * max(290, 20) =
// 2900. Where tiles cost less than ten, this pulls the search towards the goal, and the path need
// not be the cheapest.
int32_t estimateBetween(_TileCoord a, _TileCoord b) {
    return 10 * std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

// The tiles at which a path turns, and its last one.
PathSeeker::_Pathway turningPoints(const PathSeeker::_Pathway& path) {
    // The path must not be empty. (1,1), (2,1), (3,1), (4,2) becomes (3,1), (4,2): the start is
    // left out.
    PathSeeker::_Pathway way;
    for (size_t i = 1; i + 1 < path.size(); ++i) {
        const _TileCoord before = path[i - 1], here = path[i], after = path[i + 1];
        if (here.x - before.x != after.x - here.x || here.y - before.y != after.y - here.y) way.push_back(here);
    }
    way.push_back(path.back());
    return way;
}

} // namespace

PathSeeker* PathSeeker::singleton() {
    static PathSeeker seeker;
    return &seeker;
}

void PathSeeker::SetWithMapTileSize(int32_t newColumns, int32_t newRows) {
    columns = newColumns;
    rows = newRows;
    marks.assign(size_t(columns) * size_t(rows), {});
    openStamp = 0;
}

PathSeeker::Route PathSeeker::SeekPath(_TileCoord start, _TileCoord goal, bool bestEffort) {
    Route route{.end = start};
    if (start == goal) return route;
    const Node* last = search(start, goal, route);
    if (!route.reached && !bestEffort) return route;
    route.end = last->tile;
    for (; last; last = last->parent) route.path.push_back(last->tile);
    std::ranges::reverse(route.path);
    route.way = turningPoints(route.path);
    return route;
}

void PathSeeker::begin() {
    // Nodes know each other, and may not move.
    nodes.reserve(nodesPerSearch);
    // Clearing keeps the memory, so the reserve above allocates only once.
    nodes.clear();
    heap.clear();
    // Open stamps are even and closed ones odd: 2 and 3, then 4 and 5. Before they overflow, the
    // marks are wiped; 0 remains for tiles not yet seen.
    if (openStamp > UINT16_MAX - 4) {
        std::ranges::fill(marks, Mark());
        openStamp = 0;
    }
    openStamp += 2;
}

// Answers the goal, or the nearest tile.
const PathSeeker::Node* PathSeeker::search(_TileCoord start, _TileCoord goal, Route& route) {
    begin();
    Node* first = newNode(nullptr, start, 0, estimateBetween(start, goal));
    const Node* nearest = first;
    // A start outside the grid has no mark. The heap then stays empty, and the start itself is the
    // answer.
    if (isInside(start)) open(first);
    while (!heap.empty() && route.expansions < limit) {
        const Node* node = popBest();
        // Tested when the goal is popped, not when it is opened, so that a cheaper way to it can
        // still be found meanwhile.
        if (node->tile == goal) {
            route.reached = true;
            return node;
        }
        if (node->estimate < nearest->estimate) nearest = node;
        visitNeighbours(*node, goal);
        ++route.expansions;
    }
    return nearest;
}

void PathSeeker::visitNeighbours(const Node& node, _TileCoord goal) {
    // A diagonal step costs no more than a straight one, but looks a little farther from the goal.
    constexpr struct {
        int32_t x, y, extra;
    } steps[] = {{-1, 1, 4}, {1, 1, 4}, {-1, -1, 4}, {1, -1, 4}, {0, 1, 0}, {1, 0, 0}, {0, -1, 0}, {-1, 0, 0}};
    for (const auto& step : steps) visit(node, {node.tile.x + step.x, node.tile.y + step.y}, goal, step.extra);
}

void PathSeeker::visit(const Node& parent, _TileCoord tile, _TileCoord goal, int32_t extra) {
    if (!isInside(tile)) return;
    // The stamp tells the tile's state: openStamp means it is in the heap, one more means closed,
    // and anything else is left from earlier searches.
    const Mark mark = markOf(tile);
    const bool isClosed = mark.stamp == openStamp + 1;
    if (isClosed) return;
    const int32_t price = selector(tile.x, tile.y);
    if (price < 0) return;
    const int32_t cost = parent.cost + price;
    if (mark.stamp != openStamp) {
        open(newNode(&parent, tile, cost, estimateBetween(tile, goal) + extra));
    } else if (Node* known = heap[mark.place]; cost < known->cost) {
        // The total can only fall here, so moving up is enough to restore the heap.
        known->parent = &parent;
        known->cost = cost;
        moveUp(mark.place);
    }
}

// None when the search has become too large.
PathSeeker::Node* PathSeeker::newNode(const Node* parent, _TileCoord tile, int32_t cost, int32_t estimate) {
    // Growing past the reserved size would move the nodes and break the parent and heap pointers.
    if (nodes.size() == nodesPerSearch) return nullptr;
    return &nodes.emplace_back(Node{tile, cost, estimate, parent});
}

// Paths keep off the left and the lower edge.
bool PathSeeker::isInside(_TileCoord tile) const {
    return tile.x > 0 && tile.y > 0 && tile.x < columns && tile.y < rows;
}

// --- Open tiles ---

void PathSeeker::open(Node* node) {
    if (!node) return;
    heap.push_back(node);
    put(node, heap.size() - 1);
    moveUp(heap.size() - 1);
}

void PathSeeker::put(Node* node, size_t place) {
    heap[place] = node;
    // The mark follows each move in the heap, because visit finds an open node by its place.
    markOf(node->tile) = {openStamp, uint16_t(place)};
}

void PathSeeker::moveUp(size_t place) {
    Node* node = heap[place];
    while (place > 0) {
        const size_t above = (place - 1) / 2;
        if (node->total() >= heap[above]->total()) break;
        put(heap[above], place);
        place = above;
    }
    put(node, place);
}

PathSeeker::Node* PathSeeker::popBest() {
    Node* best = heap.front();
    Node* last = heap.back();
    // The last node fills the gap at the top: smaller children rise until it fits. If it was the
    // only one, nothing is left to place.
    heap.pop_back();
    size_t place = 0;
    while (!heap.empty()) {
        size_t below = 2 * place + 1;
        if (below + 1 < heap.size() && heap[below + 1]->total() < heap[below]->total()) ++below;
        if (below >= heap.size() || heap[below]->total() >= last->total()) break;
        put(heap[below], place);
        place = below;
    }
    if (!heap.empty()) put(last, place);
    markOf(best->tile).stamp = uint16_t(openStamp + 1);
    return best;
}
