/*
 * Turns the table of peoples into a map from ID to People. Cells pass through three stages: rows
 * with the same ID are joined into one, rows with a Like take over what they lack from the row
 * named there, and the whole rows are then converted column by column. Joining comes first, so
 * that a row can borrow from cells that stand in different blocks. A Like without a match is
 * reported and the people is still built from its own cells.
 */
#include "content/pictures/painters/ports/People.h"

#include "content/tables/packer/Source.h"
#include "foundation/Lookup.h"

std::map<std::string, People> readPeoples(const std::filesystem::path& table) {
    std::map<std::string, Row> rows;
    for (const Block& block : readBlocks(table)) {
        for (const Row& row : block.rows) {
            // The first row with an ID creates the joined one and lends it its place, so a later
            // fault points there. An ID that comes again in another block adds its cells to the
            // same row.
            Row& whole = rows.try_emplace(row.text("ID"), Row{row.place, {}}).first->second;
            whole.cells.insert(row.cells.begin(), row.cells.end());
        }
    }

    for (auto& [name, row] : rows) {
        if (!row.has("Like")) continue;
        const Row* people = lookUp(rows, row.text("Like"));
        // What it has itself stays.
        if (people) row.cells.insert(people->cells.begin(), people->cells.end());
        else Faults::report(row.place, "no people is called \"" + row.text("Like") + "\"");
    }

    std::map<std::string, People> peoples;
    for (const auto& [name, row] : rows) {
        // Port takes sky, ground and bank by index from 0 to 2, and hills, bush and awnings at 0
        // and 1, so those columns need at least that many colours.
        const auto colours = [&row = row](const char* column) {
            People::Colours list;
            for (const std::string& colour : row.list(column)) list.push_back(colour);
            return list;
        };
        // The initialisers must keep the order of the fields in People. Boards, posts and beams
        // are read from the one column Walling, so at most one of them is true, and another word
        // there sets none.
        peoples.emplace(name, People{
                                  .like = row.text("Like"),
                                  .far = row.text("Far"),
                                  .roof = row.text("Roof"),
                                  .tower = row.text("Tower"),
                                  .trees = row.list("Trees"),
                                  .rise = row.number("Rise"),
                                  .chimneys = row.number("Chimneys"),
                                  .stilts = row.number("Stilts"),
                                  .hasBoards = row.text("Walling") == "boards",
                                  .hasPosts = row.text("Walling") == "posts",
                                  .hasBeams = row.text("Walling") == "beams",
                                  .hasWharf = row.whole("Wharf") > 0,
                                  .timber = row.text("Timber"),
                                  .shutters = row.text("Shutters"),
                                  .gaps = row.number("Gaps"),
                                  .ramparts = row.number("Ramparts"),
                                  .weather = row.text("Weather"),
                                  .birds = row.text("Birds"),
                                  .flock = row.whole("Flock"),
                                  .sights = row.list("Sights"),
                                  .afloat = row.list("Afloat"),
                                  .sky = colours("Sky"),
                                  .hills = colours("Hills"),
                                  .ground = colours("Ground"),
                                  .bank = colours("Bank"),
                                  .roofs = colours("Roofs"),
                                  .walls = colours("Walls"),
                                  .bush = colours("Bush"),
                                  .awnings = colours("Awnings"),
                                  .coats = colours("Coats"),
                                  .water = row.text("Water"),
                                  .shipHull = row.text("Hull"),
                                  .shipStripe = row.text("Stripe"),
                                  .shipFlag = row.text("Flag"),
                                  .shipSail = row.text("Sail"),
                                  .shipBands = row.text("Bands"),
                              });
    }
    return peoples;
}
