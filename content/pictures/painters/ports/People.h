#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "content/pictures/painters/Colour.h"

// How a people builds, what grows there, and what colours its coast has, as peoples.txt has it. So has a town of its
// own character.
struct People {
    using Colours = std::vector<Colour>;

    std::string like; // the people whose town it is
    std::string far;  // the mountains behind the town
    std::string roof; // gable, hip, flat or court
    std::string tower;
    std::vector<std::string> trees;
    double rise;     // of a roof, by the depth of its house
    double chimneys; // the share of houses whose chimney smokes
    double stilts;
    bool hasBoards, hasPosts, hasBeams, hasWharf;
    std::string timber, shutters; // a colour, or nothing

    double gaps;     // the share of places without a house; 0 as in most towns
    double ramparts; // how much higher than elsewhere the upper town's wall is

    // Drawings of drawings/port/life, or nothing: what covers the sky, what flies there and how many more of them, what
    // stands about in the town, and what floats before it.
    std::string weather, birds;
    int flock;
    std::vector<std::string> sights, afloat;

    Colours sky, hills, ground, bank, roofs, walls, bush, awnings, coats;
    Colour water;
    Colour shipHull, shipStripe, shipFlag, shipSail;
    std::string shipBands;
};

std::map<std::string, People> readPeoples(const std::filesystem::path& table);
