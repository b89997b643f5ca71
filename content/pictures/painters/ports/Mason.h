#pragma once

#include "content/pictures/packer/Easel.h"
#include "content/pictures/painters/ports/House.h"

// Builds what stands in the ports of one people, and sets the small things around it. All is SVG; buildings stand with
// their foot at a spot.
class Mason {
public:
    Mason(const People& people, Easel& easel, Dice& dice);

    using Values = std::map<std::string, std::string>;
    // A drawing of drawings/port/life.
    std::string thing(const std::string& drawing, Spot place, double size, const Values& values = {},
                      bool isMirrored = false) const;
    std::string tree(const std::string& kind, Spot place, double size) const;
    std::string person(Spot place, double size) const;
    std::string crate(Spot place, double size) const;

    struct Plan {
        House::Size size;
        double turn;
        Colour wall, roof;
        House::Front front;
        std::string kind; // of the roof; the people's own when empty
        double rise = 0;  // as the people build when 0
        double over = 0;  // how far the roof reaches
        double up = 0;    // how high it stands on another
        bool onGround = true, hasStilts = true;
        double outline = 2.2;
    };
    std::string house(Spot place, const Plan& plan) const;
    // Banner is a colour, or nothing.
    std::string tower(const std::string& kind, Spot place, double width, double height, Colour wall, Colour roof,
                      const std::string& banner = "", double lit = 0) const;

    // The four houses that a captain enters. Their foot is at 0 0; side is 1, or -1 when they look to the left.
    std::string hall(bool isGreat, double side) const;
    std::string market(double side) const;
    std::string pub(double side) const;
    std::string yard() const;

private:
    std::string roundTower(const std::string& kind, Spot place, double width, double height, Colour wall,
                           Colour roof, const std::string& banner, double lit) const;
    std::string dome(Spot place, double radius, Colour colour) const;
    std::string flag(Spot place, Colour colour) const;
    std::string stall(Spot place, Colour awning, double size, double turn) const;
    std::string slip() const;

    const People& people;
    Easel& easel;
    Dice& dice;
};
