#pragma once

#include <string_view>
#include <vector>

#include "content/tables/packer/Coast.h"

// Land rises from the coast in steps: where one begins, how high it is, and how far chance bends its edge.
struct LandStep {
    float inland, height, bend;
};
constexpr LandStep landSteps[] = {{13, 7, 5}, {62, 7, 16}, {100, 8, 16}};
// How far a step's edge is bent here, in parts of its bend.
float bendAt(engine::Point point);

// What stands on the land. Its drawing stands on "foot", pixels from the lower left corner of its picture.
struct Scenery {
    std::string_view drawing; // and, with ".png", its frame on the sheet "sea-things"
    int width, height;
    engine::Point foot;
};

// What stands where on the land of a sea: woods, hills, fields, and what is alone. The tiles are painted with most of
// it. What stands so near a northern shore that a ship behind it must vanish is a sprite of its own.
class Landscape {
public:
    Landscape(const SeaPlan& sea, const Coast& coast);

    struct Thing {
        const Scenery* scenery;
        engine::Point foot; // on the picture, on top of its step
    };
    // From far to near.
    const std::vector<Thing>& painted() const { return onTiles; }
    const std::vector<Thing>& standing() const { return alone; }

private:
    void place(const Scenery& scenery, engine::Point point, float room);
    void placeWoods(engine::Point point, char sign, float chance);
    void placeLoners(engine::Point point, float chance);
    bool isFree(engine::Point point) const;
    // The chart's sign, with borders bent as by hand.
    char signAt(engine::Point point) const;
    float heightAt(engine::Point point) const;

    const SeaPlan& sea;
    const Coast& coast;
    std::vector<Thing> onTiles, alone;
};
