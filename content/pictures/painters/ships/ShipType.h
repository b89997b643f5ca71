#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "content/pictures/painters/Colour.h"
#include "content/tables/packer/Faults.h"

// What a ship looks like, as ships.txt has it. Lengths are pixels of the finished picture; places along the hull run
// from 0 at the stern to 1 at the bow.
struct ShipType {
    struct Mast {
        double place, height;
        double bottom, width; // of the lowest sail: how high it ends, and how far it reaches to each side
        int sails;
    };
    struct Jib {
        double place, height, reach;
    };
    struct Tower {
        double place, width, height;
    };

    Place place; // in the table

    double length, beam, side;
    double stern, bow;              // how much the sheer rises there
    double quarterdeck, forecastle; // where they end and begin; 0 when there is none
    double step;                    // how high they stand above the deck
    int ports;                      // on each side
    bool hasCargo;

    std::vector<Mast> masts;
    // The sail behind the last mast: how high, and how far aft.
    double spankerPlace, spankerHeight, spankerReach;
    std::vector<Jib> jibs;
    double bowsprit;
    std::vector<Tower> towers;
    bool isTorn, hasBattens;

    Colour hull, stripe, rail, deck, sail, sailShade, flag;
    std::string bands; // a colour, or nothing
    std::string mark;

    double highestMast() const;
};

// By their numbers.
std::map<int, ShipType> readShipTypes(const std::filesystem::path& table);
