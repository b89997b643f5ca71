#pragma once

#include <cstdint>
#include <functional>
#include <vector>

// A tile of the sea map's grid: the column from the left, the row from the bottom.
struct _TileCoord {
    int32_t x = 0, y = 0;
    bool operator==(const _TileCoord&) const = default;
};

// Finds the way between two tiles of a grid. What a tile costs it asks who sails there. There is one for the whole
// game, as large as the sea that is loaded: searches take no memory of their own.
//
//     PathSeeker seeker;
//     seeker.SetWithMapTileSize(512, 256);
//     seeker.SetPathSelector([&](int32_t column, int32_t row) { return isWater(column, row) ? 4 : -1; });
//     const bool found = seeker.SeekPath({10, 20}, {300, 40}).reached;
class PathSeeker {
public:
    using _Pathway = std::vector<_TileCoord>;
    // What entering a tile costs; below 0 it can't be entered.
    using Selector = std::function<int32_t(int32_t column, int32_t row)>;
    // A search gives up after so many tiles.
    static constexpr int32_t limit = 5000;

    static PathSeeker* singleton();

    // Grids have up to 32,767 tiles a side.
    void SetWithMapTileSize(int32_t columns, int32_t rows);
    // For the next searches.
    void SetPathSelector(Selector costs) { selector = std::move(costs); }

    struct Route {
        bool reached = false;
        // The goal; else the nearest tile that was found, or the start when nobody asked for that.
        _TileCoord end;
        // Every tile from the start to the end.
        _Pathway path;
        // Where the path turns, and its end.
        _Pathway way;
        // How many tiles the search has looked at closely.
        int32_t expansions = 0;
    };
    // With best effort the route leads as near to the goal as it can. Nothing is found from the tile on which the
    // goal lies, nor over column 0 and row 0.
    Route SeekPath(_TileCoord start, _TileCoord goal, bool bestEffort = false);

private:
    struct Node {
        _TileCoord tile;
        // The way so far, and what is left of it as far as one can tell.
        int32_t cost = 0, estimate = 0;
        const Node* parent = nullptr;

        int32_t total() const { return cost + estimate; }
    };
    // What a search knows of a tile. Stamps grow from search to search, so that nothing has to be cleared.
    struct Mark {
        uint16_t stamp = 0;
        // In the heap of open tiles.
        uint16_t place = 0;
    };

    bool isInside(_TileCoord tile) const;
    Mark& markOf(_TileCoord tile) { return marks[size_t(tile.y) * size_t(columns) + size_t(tile.x)]; }
    void begin();
    const Node* search(_TileCoord start, _TileCoord goal, Route& route);
    void visitNeighbours(const Node& node, _TileCoord goal);
    void visit(const Node& parent, _TileCoord tile, _TileCoord goal, int32_t extra);
    Node* newNode(const Node* parent, _TileCoord tile, int32_t cost, int32_t estimate);

    // --- Open tiles: a heap with the cheapest on top ---
    void open(Node* node);
    Node* popBest();
    void put(Node* node, size_t place);
    void moveUp(size_t place);

    Selector selector;
    int32_t columns = 0, rows = 0;
    std::vector<Node> nodes;
    std::vector<Node*> heap;
    std::vector<Mark> marks;
    // Of this search; those of closed tiles are one higher.
    uint16_t openStamp = 0;
};
