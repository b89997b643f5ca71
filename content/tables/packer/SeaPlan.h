#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "content/tables/packer/Source.h"
#include "platform/engine/Geometry.h"

// The plan of one sea, drawn in its file as a chart of letters. A character stands for a square of 128 units:
//
//     .     water
//     #     land; other signs are land too and say what grows there (the legend stands in tables/README.md)
//     A-Z   a port, on the coast
//     a-z   a port that stands in open water, and is hidden until the story opens it
//     1-9   water at the map's edge: the way into the sea with that number
//
// Places are in map units; y grows upwards. The drawn map, the ships' free water and the ports' places all come
// from here.
class SeaPlan {
public:
    static constexpr int square = 128;
    static constexpr int block = 1024;

    struct Port {
        char mark;
        std::string city;
        std::string lanes; // the marks of its neighbours
        Place place;
        int column = -1, row = -1; // on the chart, from the upper left
        // Where ships lie when they call: the middle of the free square beside it, south first. None when land
        // is all around.
        std::optional<engine::Point> berth = std::nullopt;
    };

    // A way into another sea.
    struct Way {
        int sea;
        engine::Rect squares;
        // Where ships appear that come from there.
        engine::Point arrival;
    };

    // Reports what is wrong in the plan itself: its size, marks that are missing or stand twice, lanes that go one
    // way.
    static SeaPlan read(const std::filesystem::path& path);
    // All seas of a folder, by their IDs.
    static std::vector<SeaPlan> readFolder(const std::filesystem::path& folder);

    int id = 0;
    int columns = 0; // in blocks
    int rows = 0;
    std::string name;
    std::vector<std::string> chart;
    std::vector<Port> ports;
    std::vector<Way> ways; // by their seas' IDs

    int width() const { return columns * block; }
    int height() const { return rows * block; }

    // What stands on the chart there; outside it is land.
    char at(int column, int row) const;
    bool isWater(int column, int row) const;
    // The sea that a square leads to, or 0.
    int wayAt(int column, int row) const;
    engine::Point middle(int column, int row) const;
    // The line of the chart where this point lies.
    Place placeOf(engine::Point point) const;
    // The coast runs smoothly between the squares, where this is 0: above lies land, below the sea. How far above or
    // below says nothing.
    double shape(engine::Point point) const;
    bool isLand(engine::Point point) const { return shape(point) > 0; }
    // The lower left corner of a port's picture: its place in the game.
    engine::Point cornerOf(const Port& port) const;
    // The way into this sea; none when there is none.
    const Way* wayTo(int sea) const;

private:
    void checkChart() const;
    void placePorts();
    std::optional<engine::Point> berthBeside(int column, int row) const;
    void placeWays();
    void checkLanes() const;
    const Port* portWithMark(char mark) const;

    Place chartPlace;
};
