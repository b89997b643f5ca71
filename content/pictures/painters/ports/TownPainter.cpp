// Paints the ports as they lie on the sea: the sheet "sea-ports", with a town and a city of each people.
//
//     town_painter PICTURES PACKAGE RECORD
#include <cstdio>

#include "content/pictures/packer/Record.h"
#include "content/pictures/packer/Sheet.h"
#include "content/pictures/painters/ports/Mason.h"

namespace {

// The game enlarges ports by this.
constexpr double density = 1.5;
// A picture's side before enlarging. The drawing itself counts in finer units, 114 * 1.5 = 171 to
// a side.
constexpr int side = 114;
// From the gate down to the picture's lower edge.
constexpr double belowGate = 21;

// A house of the town, by its place from the gate; the far ones come first.
constexpr Spot townHouses[] = {{-30, -62}, {30, -62}, {-50, -48}, {50, -48},  {-24, -42}, {24, -42},
                               {-52, -30}, {0, -32},  {52, -30},  {-27, -24}, {27, -24}};
// Ordered by y, from the far -80 to the near -24, because houses are painted in this order and
// near ones must cover those behind them.
constexpr Spot cityHouses[] = {{-42, -80}, {42, -80}, {-20, -76}, {20, -76}, {-60, -64}, {60, -64},
                               {-34, -60}, {34, -60}, {-62, -46}, {62, -46}, {-40, -42}, {40, -42},
                               {-14, -36}, {14, -36}, {-60, -29}, {60, -29}, {-34, -24}, {34, -24}};

// Along the shore, with towers at its ends and a gate to the sea.
std::string drawWall(const Mason& mason, const People& people) {
    const Colour stone = mix(people.bank[2], palette::cream, .45);
    // A closed band that sags towards the viewer: five heights for its lower edge, moved by
    // "down", then five for its upper edge, "high" above the base line. A height of 12 gives the
    // whole wall, 4 only the shaded strip at its foot.
    const auto wall = [](double down, double high) {
        return svgText("M-70 %gQ-36 %g 0 %gQ36 %g 70 %gV%gQ36 %g 0 %gQ-36 %g -70 %gz", -18 + down, -2 + down,
                       -1 + down, -2 + down, -18 + down, -18 - high, -2 - high, -1 - high, -2 - high, -18 - high);
    };
    std::string all = inked(wall(0, 12), stone, 2.4) + shape(wall(0, 4), mix(stone, palette::shade, .18));
    // The dashes follow the wall's upper edge, which runs from -30 at the ends to -13 in the
    // middle, and so look like battlements.
    all += stroke("M-68 -29Q-35 -13 0 -12Q35 -13 68 -29", mix(stone, palette::cream, .6), 3.4,
                  " stroke-dasharray=\"4 3.4\"");
    const auto tower = [&](Spot foot, double wide, double high) {
        // Any kind of tower other than "mud" is drawn as a spire here.
        return mason.tower(people.tower == "mud" ? "mud" : "spire", foot, wide, high, stone, people.roofs[0]);
    };
    all += tower({-70, -16}, 14, 24) + tower({70, -16}, 14, 24);
    all += inked("M-11 1V-19H11V1z", stone, 2.4) + shape("M-5.500 1V-8Q0 -15 5.500 -8V1z", "#5a371d");
    // The gate's towers are added last, because they stand nearest and have to lie over the wall
    // and the sides of the gate.
    return all + tower({-13, 2}, 11, 25) + tower({13, 2}, 11, 25);
}

std::string drawTown(const Mason& mason, const People& people, bool isGreat, Dice& dice) {
    std::string all = "<ellipse cx=\"3\" cy=\"-25\" rx=\"79\" ry=\"32\" fill=\"#40552c\" fill-opacity=\".25\"/>";
    const auto drawHouses = [&](const auto& places, double from, double to) {
        for (const Spot& place : places) {
            // The lower bound belongs to the range and the upper one does not, so a house at
            // exactly -48 is left out of the far pass and painted in the near one, once in all.
            if (place.y < from || place.y >= to) continue;
            const double turn = place.x < 0 ? 22 : -22;
            // The fields are filled in the order written, so height, wall and roof take their
            // throws in that order; changing it would change the houses. In a city the height is
            // 14 to 17 instead of 11 to 14.
            all += mason.house(place, {.size = {20, 14, dice.between(11, 14) + (isGreat ? 3 : 0)},
                                       .turn = turn,
                                       .wall = dice.pick(people.walls),
                                       .roof = dice.pick(people.roofs),
                                       .front = {.scale = .78},
                                       .hasStilts = false,
                                       .outline = 2.6});
        }
    };
    const auto draw = [&](const auto& places) {
        constexpr double hallFoot = -48;
        // Far houses first, then the hall, then the near houses, so that the hall covers what is
        // behind it and is covered by what is before it.
        drawHouses(places, -100, hallFoot);
        all += svgText("<g transform=\"translate(0 %g) scale(%g)\">", hallFoot, isGreat ? .62 : .48) +
               mason.hall(isGreat, 1) + "</g>";
        drawHouses(places, hallFoot, 0);
    };
    // The two lists differ in length and so in type, which is why each has its own call of the
    // generic lambda.
    if (isGreat) draw(cityHouses);
    else draw(townHouses);
    return all + drawWall(mason, people);
}

void paintAll(const std::string& pictures, const std::string& folder, const std::string& record) {
    const std::string table = pictures + "/painters/ports/peoples.txt";
    Easel easel(pictures);
    Sheet sheet(density);
    for (const auto& [name, people] : readPeoples(table)) {
        if (!people.like.empty()) continue; // from the sea, a people's towns look alike
        for (const bool isGreat : {false, true}) {
            // New dice with the same start for each picture: a town does not change when another
            // people is added or left out before it.
            Dice dice(7);
            const double size = side * density;
            // Puts the gate at 0, 0, in the middle from left to right. The view reaches from -85.5
            // to 85.5 across, and from 21 - 171 = -150 down to 21.
            const std::string svg = svgText("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"%g %g %g %g\">",
                                            -size / 2, belowGate - size, size, size) +
                                    drawTown(Mason(people, easel, dice), people, isGreat, dice) + "</svg>";
            sheet.add("port-" + name + (isGreat ? "-city.png" : "-town.png"),
                      Easel::paint({.width = side, .height = side, .drawing = name}, svg, density), side, side);
        }
    }
    sheet.write(folder, "sea-ports");
    keepRecord(folder, record, {"sea-ports.png", "sea-ports.plist"}, table + "\n" + easel.usedFiles());
}

} // namespace

int main(int count, char** arguments) {
    // Ends with 2 for a wrong number of arguments and 1 for an exception, whose text is printed.
    if (count != 4) return std::fprintf(stderr, "usage: town_painter PICTURES PACKAGE RECORD\n"), 2;
    try {
        paintAll(arguments[1], arguments[2], arguments[3]);
        return 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
