#pragma once

#include <optional>
#include <string>
#include <vector>

#include "content/pictures/painters/ports/Dice.h"
#include "content/pictures/painters/ports/People.h"
#include "content/pictures/painters/Sketch.h"

// A box with a roof, which most of a town is made of. Its middle stands at a spot of the picture; it is turned a
// little, and the light from the upper left gives each face its tone.
class House {
public:
    struct Size {
        double width, depth, height;
    };
    House(Spot place, Size size, double degrees, double up, double outline);

    // A wall that we see: a point on it by how far it is from the wall's middle, and how high.
    struct Wall {
        Space normal;
        double length, half;
        Space at(double along, double high) const {
            return normal * half + Space{-normal.y, normal.x, 0} * along + Space{0, 0, high};
        }
    };
    std::vector<Wall> walls() const;

    Spot at(Space point) const;
    // Towards us: 1 is straight.
    double facing(Space normal) const;
    Colour tone(Colour colour, Space normal) const;

    void face(const std::vector<Space>& corners, Colour colour);
    void line(const std::vector<Space>& points, Colour colour, double width, double opacity = 1);
    // Between two points, with ink around.
    void beam(Space from, Space to, Colour colour, double width);
    // Without windows.
    void drawBox(Colour colour, double high);
    // What was drawn so far lies under what comes.
    void finishLayer();

    struct Front {
        double scale = 1;
        bool hasDoor = true;
        double lit = 0; // the share of windows with a light
        int floors = 0; // as many as fit
    };
    void drawWalls(Colour colour, const People& people, const Front& front, Dice& dice);
    // Rise is how high the ridge is, over how far the roof reaches beyond the walls.
    void drawRoof(const std::string& kind, Colour colour, double rise, double over);
    void drawHorns(Colour colour, double scale);

    std::string svg();

private:
    Space turned(Space way) const;
    void drawPatch(const Wall& wall, double along, double high, double width, double height, Colour colour,
                   bool hasArch = false);
    void drawTimber(const Wall& wall, const People& people, double scale, int floors, int columns);
    void drawSlope(const std::string& kind, int side, Colour colour, double ridge, double rise, double over);
    void drawTerrace(Colour colour);

    Spot place;
    Size size;
    double cosine, sine, up, outline;
    Part layer;
    std::string under;
};

// A face's colour in the light, for all that stands in a port.
Colour toneInPort(Colour colour, Space normal);
