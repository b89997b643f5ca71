#include "content/pictures/painters/ports/People.h"

#include "content/tables/packer/Source.h"

std::map<std::string, People> readPeoples(const std::filesystem::path& table) {
    std::map<std::string, Row> rows;
    for (const Block& block : readBlocks(table))
        for (const Row& row : block.rows) rows[row.text("ID")].cells.insert(row.cells.begin(), row.cells.end());

    std::map<std::string, People> peoples;
    for (const auto& [name, row] : rows) {
        const auto colours = [&row = row](const char* column) {
            People::Colours list;
            for (const std::string& colour : row.list(column)) list.push_back(colour);
            return list;
        };
        peoples.emplace(name, People{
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
