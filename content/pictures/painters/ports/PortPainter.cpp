// Paints the views of ports, cut as the game shows them: "city-bg-N-1.jpg" above and "city-bg-N-2.jpg" below.
//
//     port_painter VIEWS PICTURES PACKAGE RECORD
#include <cstdio>
#include <set>

#include "content/pictures/packer/Record.h"
#include "content/pictures/packer/SavePicture.h"
#include "content/pictures/painters/ports/Port.h"
#include "content/tables/packer/Source.h"
#include "foundation/Lookup.h"

namespace {

// The picture is painted whole at 960 by 640 and cut at row 512, so the upper piece is 512 high
// and the lower one 640 - 512 = 128.
constexpr int width = 960, height = 640, cut = 512;

struct View {
    Port::View port;
    // Refers into the map that was given to readViews, so that map has to outlive the views.
    const People& people;
};

std::vector<View> readViews(const std::string& table, const std::map<std::string, People>& peoples) {
    std::vector<View> views;
    for (const Block& block : readBlocks(table)) {
        for (const Row& row : block.rows) {
            // Joins a house's name with X and Y to find its two columns: "Pub" reads PubX and
            // PubY.
            const auto board = [&](const std::string& house) {
                return Spot{row.number(house + "X"), row.number(house + "Y")};
            };
            const People* people = lookUp(peoples, row.text("People"));
            if (!people) {
                // A row with an unknown people is reported and left out, but reading goes on, so
                // one run names each such row. paintAll stops afterwards.
                Faults::report(row.place, "no people is called \"" + row.text("People") + "\"");
                continue;
            }
            views.push_back({{row.whole("ID"),
                              row.whole("Great") > 0,
                              {board("Trade"), board("Shipyard"), board("Pub"), board("Government")}},
                             *people});
        }
    }
    return views;
}

// Her people's own ship, without the captain's star.
ShipType moored(ShipType type, const People& people) {
    // The type came in by value, so these changes stay in the copy, and the same table entry can
    // be dressed anew for the next view.
    type.hull = people.shipHull;
    type.stripe = people.shipStripe;
    type.flag = people.shipFlag;
    type.sail = people.shipSail;
    type.bands = people.shipBands;
    type.mark.clear();
    type.jibs.clear();
    type.spankerReach = 0;
    if (people.roof == "court") {
        type.hasBattens = true;
        type.sailShade = "#5a1f2a";
        for (ShipType::Mast& mast : type.masts) mast.sails = 5;
    }
    return type;
}

Surface partOf(cairo_surface_t* whole, int top, int high) {
    Surface part = newSurface(width, high);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(part.get()), cairo_destroy);
    // Shifts the whole picture up by "top", so that its row "top" lands on row 0. With top 512 and
    // high 128, the part receives rows 512 to 639.
    cairo_set_source_surface(pen.get(), whole, 0, -top);
    cairo_paint(pen.get());
    cairo_surface_flush(part.get());
    return part;
}

void paintAll(const std::string& table, const std::string& pictures, const std::string& folder,
              const std::string& record) {
    const std::string peopleTable = pictures + "/painters/ports/peoples.txt",
                      shipTable = pictures + "/painters/ships/ships.txt";
    const auto peoples = readPeoples(peopleTable);
    const auto views = readViews(table, peoples);
    // Leaves before a picture or the record is written; main sees the same count and ends with 1.
    if (Faults::count() > 0) return;
    const auto ships = readShipTypes(shipTable);
    Easel easel(pictures);
    std::set<std::string> made;
    for (const auto& [view, people] : views) {
        const Port::Ships own{moored(ships.at(9), people), moored(ships.at(21), people)};
        const std::string svg =
            svgText("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"%d\" height=\"%d\">", width, height) +
            Port(view, people, own, easel).svg() + "</svg>";
        const Surface whole = Easel::paint({.width = width, .height = height, .drawing = "port"}, svg, 1);
        const std::string name = svgText("city-bg-%d-", view.id);
        savePicture(partOf(whole.get(), 0, cut).get(), folder + "/" + name + "1.jpg");
        savePicture(partOf(whole.get(), cut, height - cut).get(), folder + "/" + name + "2.jpg");
        made.insert({name + "1.jpg", name + "2.jpg"});
    }
    // Stands after the loop because the names in "made" and the easel's list of files gather while
    // the views are painted.
    keepRecord(folder, record, made, table + "\n" + peopleTable + "\n" + shipTable + "\n" + easel.usedFiles());
}

} // namespace

int main(int count, char** arguments) {
    // Ends with 2 for a wrong number of arguments, 1 for reported faults or an exception, and 0
    // when all went well.
    if (count != 5) return std::fprintf(stderr, "usage: port_painter VIEWS PICTURES PACKAGE RECORD\n"), 2;
    try {
        paintAll(arguments[1], arguments[2], arguments[3], arguments[4]);
        return Faults::count() > 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s: %s\n", arguments[1], error.what()), 1;
    }
}
