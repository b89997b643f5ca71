#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "content/tables/packer/Source.h"

// A point of a sea map, in map units; y grows upwards.
struct SeaPoint {
    double x = 0;
    double y = 0;
};

// The plan of one sea, drawn in its file as a chart of letters. A character stands for a square of 128 units:
//
//     .     water
//     #     land; other signs are land too and say what grows there (the legend stands in tables/README.md)
//     A-z   a port, on the coast
//     @     a mine island in open water
//     1-9   water at the map's edge: the way into the sea with that number
//
// The drawn map, the ships' free water and the ports' places all come from here.
class SeaPlan {
public:
    static constexpr int square = 128;
    static constexpr int block = 1024;

    struct Port {
        char mark;
        std::string city;
        std::string lanes; // the marks of its neighbours
        int column, row;   // on the chart, from the upper left
        Place place;
    };

    // Reports what is wrong in the plan itself: its size, marks that are missing or stand twice, lanes that go one
    // way, land where the game needs water.
    static SeaPlan read(const std::filesystem::path& path);
    // All seas of a folder, by their IDs.
    static std::vector<SeaPlan> readFolder(const std::filesystem::path& folder);

    int id = 0;
    int columns = 0; // in blocks
    int rows = 0;
    std::string name;
    std::vector<std::string> chart;
    std::vector<Port> ports;

    double width() const { return double(columns) * block; }
    double height() const { return double(rows) * block; }

    // What stands on the chart there; outside it is land.
    char at(int column, int row) const;
    bool isWater(int column, int row) const;
    SeaPoint middle(int column, int row) const;
    // Whether this point lies on land, along a coast that runs smoothly between the squares.
    bool isLand(SeaPoint point) const;
    // Where ships lie when they call at a port: the free square beside it, south first.
    bool findBerth(const Port& port, int& column, int& row) const;

    // The lower left corners of the mine islands, line by line from the top.
    std::vector<SeaPoint> mineIslands() const;

private:
    void checkChart(const Place& place) const;
    void placePorts(const Place& chartPlace);
    void checkLanes() const;
    void checkFreeWater(const Block& places) const;
    const Port* portWithMark(char mark) const;
};
