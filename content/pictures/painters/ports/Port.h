#pragma once

#include <functional>
#include <string>
#include <vector>

#include "content/pictures/painters/ports/Mason.h"
#include "content/pictures/painters/ships/ShipType.h"

// A port as its captains see it from the quay: a stage with sky, hills, the town on three steps, the quay and the
// water, on 960 x 640. The four houses that they enter stand where the game's tables put their boards; the town fills
// itself around them by chance.
class Port {
public:
    struct View {
        int id;
        bool isGreat;
        // Where the boards of market, yard, pub and town hall stand, from the lower left.
        Spot boards[4];
    };
    struct Ships {
        ShipType large, small;
    };
    Port(const View& view, const People& people, const Ships& ships, Easel& easel);

    std::string svg();

private:
    // What stands on a step, with the height on the picture that orders it.
    struct Thing {
        double y;
        std::string svg;
    };
    using Things = std::vector<Thing>;
    using Edge = std::function<double(double)>;
    struct Landmark {
        int kind;
        Spot foot;
    };
    // From a house down to the quay: where it begins, and where it is at each height.
    struct Path {
        double top;
        Edge way;
    };

    static int stepOf(double y);
    Edge frontEdge(double base, double limit, double room);
    Path pathFrom(Spot foot) const;
    double skyline(double x) const;
    bool isFree(Spot spot, double wide, double high, double low) const;
    bool isOnPath(Spot spot, double room) const;

    std::string drawSky();
    std::string drawFar();
    std::string drawHills();
    std::string drawHorizon();
    std::string drawStep(int step);
    double wallBefore(int step) const; // how high it is
    std::string drawFront(int step, const Edge& bottom, const Line& line);
    std::string drawTowers(const Edge& bottom);
    std::string drawPaths(int step, const Edge& top, const Edge& bottom);
    std::string drawPaving(const Edge& top);
    // The front of a step, with stones in it.
    std::string drawWall(const Line& line, double high, Colour colour);
    std::string drawHarbour();
    std::string drawWater();
    std::string drawQuay(double left, double right, double y);
    std::string drawMole();
    std::string drawShip(const ShipType& type, int heading, Spot place, double size);
    std::string drawAfloat();
    std::string drawBirds();
    // Whether what grows next is one of the town's own sights in place of a tree.
    bool hasSight();
    std::string drawSight(Spot place, double size);
    void addHouses(int step, Things& things);
    void addTown(const Edge& top, const Edge& bottom, int step, Things& things);
    double addBetweenHouses(Spot spot, double size, Things& things);
    void addBushes(const Edge& top, double size, Things& things);
    void addLife(const Edge& top, Things& things);

    const View& view;
    const People& people;
    const Ships& ships;
    Dice dice;
    Mason mason;
    std::vector<Landmark> houses;
    Line sights;
    std::vector<Edge> edges;
    std::vector<Path> paths;
    People::Colours sky;
    Colour air;
    double phase, lit;
    double basinLeft, basinRight; // where the ship lies
};
