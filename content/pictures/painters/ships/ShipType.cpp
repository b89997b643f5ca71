/*
 * Reads the table of ships into ShipType values, keyed by ID. readShipTypes() first joins the rows
 * that share an ID across the table's blocks, and then typeOf() turns each joined row into a type.
 * Cells that hold several numbers go through numbers(), and lists of such cells through listOf(),
 * which builds one mast, jib or tower from each entry.
 */
#include "content/pictures/painters/ships/ShipType.h"

#include <algorithm>

#include "content/tables/packer/Source.h"

namespace {

// "0.5/100/24" as its numbers; what is missing is 0.
std::vector<double> numbers(const std::string& text, size_t count) {
    // The result has exactly count numbers: "0.5/100/24" with a count of 5 gives .5, 100, 24, 0,
    // 0, and surplus ones are cut off. A part that does not begin with a number also reads as 0,
    // without a report.
    std::vector<double> found;
    for (const std::string& part : split(text, "/")) found.push_back(std::strtod(part.c_str(), nullptr));
    found.resize(count);
    return found;
}

template <class Thing, class Make>
std::vector<Thing> listOf(const Row& row, const char* column, Make make) {
    // Five is what a mast needs, the largest of the three. A maker that reads beyond n[4] needs a
    // larger count here.
    std::vector<Thing> things;
    for (const std::string& text : row.list(column)) things.push_back(make(numbers(text, 5)));
    return things;
}

ShipType typeOf(const Row& row) {
    const auto spanker = numbers(row.text("Spanker"), 3);
    // Designated initialisers must follow the order in which ShipType declares its fields.
    return {
        .place = row.place,
        .length = row.number("Length"),
        .beam = row.number("Beam"),
        .side = row.number("Side"),
        .stern = row.number("Stern"),
        .bow = row.number("Bow"),
        .quarterdeck = row.number("Quarterdeck"),
        .forecastle = row.number("Forecastle"),
        .step = row.number("Step"),
        .ports = row.whole("Ports"),
        .hasCargo = row.whole("Cargo") > 0,
        .masts = listOf<ShipType::Mast>(row, "Masts",
                                        [](const auto& n) {
                                            // The conversion drops any fraction: 2.9 sails become
                                            // 2.
                                            return ShipType::Mast{n[0], n[1], n[2], n[3], int(n[4])};
                                        }),
        .spankerPlace = spanker[0],
        .spankerHeight = spanker[1],
        .spankerReach = spanker[2],
        .jibs = listOf<ShipType::Jib>(row, "Jibs",
                                      [](const auto& n) {
                                          return ShipType::Jib{n[0], n[1], n[2]};
                                      }),
        .bowsprit = row.number("Bowsprit"),
        .towers = listOf<ShipType::Tower>(row, "Towers",
                                          [](const auto& n) {
                                              return ShipType::Tower{n[0], n[1], n[2]};
                                          }),
        .isTorn = row.text("Cut") == "torn",
        .hasBattens = row.text("Cut") == "battens",
        .hull = row.text("Hull"),
        .stripe = row.text("Stripe"),
        .rail = row.text("Rail"),
        .deck = row.text("Deck"),
        .sail = row.text("Sail"),
        .sailShade = row.text("Shade"),
        .flag = row.text("Flag"),
        .bands = row.text("Bands"),
        .mark = row.text("Mark"),
    };
}

} // namespace

double ShipType::highestMast() const {
    // Without masts the result is 0. Otherwise it is an unchanged copy of one mast's height, so
    // comparing it for equality with the masts is sound.
    double highest = 0;
    for (const Mast& mast : masts) highest = std::max(highest, mast.height);
    return highest;
}

std::map<int, ShipType> readShipTypes(const std::filesystem::path& table) {
    std::map<int, Row> rows;
    for (const Block& block : readBlocks(table)) {
        for (const Row& row : block.rows) {
            // The first row with an ID creates the entry and later ones add their columns.
            // Insertion keeps what is there, so the earliest cell wins when a column comes twice,
            // whereas the place is that of the last row.
            Row& joined = rows[row.whole("ID")];
            joined.place = row.place;
            joined.cells.insert(row.cells.begin(), row.cells.end());
        }
    }
    // Conversion waits until every block is read, since a ship's columns may be spread over
    // several.
    std::map<int, ShipType> types;
    for (const auto& [id, row] : rows) types.emplace(id, typeOf(row));
    return types;
}
