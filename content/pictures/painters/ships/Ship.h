#pragma once

#include <string>
#include <utility>
#include <vector>

#include "content/pictures/painters/ships/ShipType.h"
#include "content/pictures/painters/Sketch.h"

// A small model of a ship, which is drawn in any of the eight headings, from north round by east.
//
// Its points have three measures: x towards the bow, y to starboard, z up from the water. The heading turns them, the
// slant from which we look lays them flat. Each part is outlined in ink and filled with the tones that the light gives
// its faces; the far parts come first.
class Ship {
public:
    // phase moves flags and wake, from 0 round to 1.
    Ship(const ShipType& type, int heading, double phase = 0);

    // Around the middle of the hull on the water. A wake of 0: she lies still.
    std::string svg(double wake = 34) const;
    // The ship without the water around her.
    std::string body() const;

private:
    // A part with its distance from us, and its place among those as far away.
    struct Layer {
        double distance;
        int order;
        std::string svg;
    };
    struct Face {
        Space normal;
        bool isSeen;
    };

    Space inWorld(Space point) const;
    Spot flat(Space point) const;
    Line flat(const std::vector<Space>& points) const;
    Face faceOf(Space a, Space b, Space c) const;
    double distance(double along) const { return inWorld({along, 0, 0}).y; }

    // --- The hull ---
    double halfBeam(double t) const;
    double sheer(double t) const;
    double raised(double t) const;
    // A point of the planking: t along the hull, side -1 to 1, height 0 at the water and 1 at the sheer.
    Space planking(double t, double side, double height, double lift = 0) const;
    std::vector<double> stations() const;
    // One band of planks between two lines, which give a point for each place along the hull.
    template <class Lower, class Upper>
    void strake(Part& part, int side, Lower lower, Upper upper, Colour colour) const;
    std::string drawHull() const;
    void drawDecks(Part& part) const;
    void drawSides(Part& part) const;
    void drawTransom(Part& part) const;
    void drawBox(Part& part, Space foot, double half, double height, Colour colour) const;
    std::string drawTower(const ShipType::Tower& tower) const;

    // --- The rig ---
    std::vector<Layer> drawRig() const;
    void drawMast(const ShipType::Mast& mast, std::vector<Layer>& layers) const;
    // Where its mast stands, how high its yard hangs, how far the sail comes down and reaches to each side.
    struct Sail {
        double along, top, drop, half;
    };
    std::string drawSail(const Sail& sail, bool carriesMark) const;
    void drawSpanker(std::vector<Layer>& layers) const;
    void drawJibs(std::vector<Layer>& layers) const;
    std::string drawPennant(double along, double height, double size) const;
    void spar(Part& part, Space from, Space to, double width) const;
    // Surface gives a point in space for (across, down), both from 0 to 1.
    template <class Cut>
    Part cloth(const Cut& surface, int columns, int rows, const std::string& bands) const;
    template <class Cut>
    void drawMark(Part& part, const Cut& surface) const;

    std::string drawWater(double wake) const;

    const ShipType& type;
    const int heading;
    const double phase, turn;
    // The side that the wind blows to.
    double lee = 1;
};
