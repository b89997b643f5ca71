// Packs the tables and texts of content/ into the files that the game and its server load:
//
//     pack_tables SOURCES TEXTS PACK

#include <filesystem>
#include <iostream>
#include <map>
#include <set>

#include "content/tables/packer/DataFile.h"
#include "content/tables/packer/DerivedTables.h"
#include "content/tables/packer/FreeWater.h"
#include "content/tables/packer/GameTables.h"
#include "content/tables/packer/MapFiles.h"
#include "content/tables/packer/OfferLimits.h"
#include "content/tables/packer/Sylk.h"
#include "content/tables/packer/World.h"
#include "platform/engine/PropertyList.h"

namespace fs = std::filesystem;

namespace {

// The app package's small property lists, by file name.
std::map<std::string, engine::Value> packageLists(const GameTables& tables) {
    std::map<std::string, engine::Value> lists;
    for (const Row& row : tables.rows("Package")) lists[row.text("File")].set(row.text("Key"), row.text("Value"));
    return lists;
}

// Where the mine islands lie, a line "x y" for each. The game tells their numbers from their places: ten in a row,
// from the lower left.
std::string mineIslands() {
    std::string lines;
    for (int i = 0; i < 100; ++i)
        lines += std::to_string(265 + 400 * (i % 10)) + ' ' + std::to_string(285 + 400 * (i / 10)) + '\n';
    return lines;
}

// What the chat masks, a word on each line.
std::string maskedWords(const GameTables& tables) {
    std::string lines;
    for (const Row& row : tables.rows("MaskedWord")) lines += row.text("Word") + '\n';
    return lines;
}

// The parts of the collection book: where their pages' texts stand, or from which texts they are made.
constexpr struct {
    const char *file, *table, *pages, *from;
} books[] = {
    {"slk/Record_Mate.slk", "Adjutant", "COLLECTION_ADJUTANT_DESC_", ""},
    {"slk/Record_Treasure.slk", "Treasure", "COLLECTION_TREASURE_DESC_", "TREASURE_DESC_"},
    {"slk/Record_ship.slk", "Ship", "COLLECTION_BOAT_DESC_", ""},
    {"slk/Record_city.slk", "City", "COLLECTION_CITY_DESC_", "CITY_DESC_"},
    {"slk/Record_Commodity.slk", "Product", "COLLECTION_GOODS_DESC_", ""},
};

void fillPages(Texts& texts, const DerivedTables& derived) {
    for (const auto& book : books) {
        for (const Row& row : derived.collected(book.table)) {
            const std::string id = row.text("ID"), from = book.from;
            if (from.empty()) texts.require(book.pages + id, row.place);
            else texts.add(book.pages + id, "{" + from + id + "}", row.place);
        }
    }
}

// A ship without a look couldn't be shown; the painter of ships has a row for each.
void checkShipPictures(const GameTables& tables, const fs::path& looks) {
    std::set<std::string> known;
    for (const Block& block : readBlocks(looks))
        for (const Row& row : block.rows) known.insert(row.text("ID"));
    for (const Row& ship : tables.rows("Ship")) {
        if (!known.contains(ship.text("ImageID")))
            Faults::report(ship.place, looks.string() + " has no look " + ship.text("ImageID"));
    }
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::cerr << "usage: pack_tables SOURCES TEXTS PACK\n";
        return 2;
    }
    const fs::path sources = argv[1];
    const fs::path data = fs::path(argv[3]) / "data";
    const fs::path package = fs::path(argv[3]) / "package";

    Texts texts;
    texts.readFolder(argv[2]);
    GameTables tables;
    tables.readFolder(sources);
    tables.readFolder(sources / "server");
    tables.check(texts);
    checkOffers(tables);
    checkShipPictures(tables, sources.parent_path() / "pictures/painters/ships/ships.txt");
    const std::vector<SeaPlan> seas = SeaPlan::readFolder(sources / "seas");
    for (const SeaPlan& sea : seas)
        texts.add("MAP_NAME_" + std::to_string(sea.id), sea.name, {(sources / "seas").string(), 0});
    const World world(tables, seas);
    world.check();
    const DerivedTables derived(tables);
    fillPages(texts, derived);
    const std::string strings = texts.packed();
    // Only a sound plan can be sailed.
    if (Faults::count() == 0)
        for (const SeaPlan& sea : seas) FreeWater(sea).check();
    if (Faults::count() > 0) return 1;

    engine::Value gameData = tables.packedAll();
    gameData.set("City", world.packedCities());
    engine::Value props = gameData["Property"];
    props.set("TreasureMap", world.packedTreasureMaps());
    gameData.set("Property", std::move(props));
    gameData.set("Ship", derived.ships());
    gameData.set("Ship-Forge", derived.forging());
    gameData.set("Ship-Remake", derived.remaking());
    gameData.set("Challenge", derived.challenges());
    gameData.set("TreasureMapRate", derived.treasureMapRates());
    gameData.set("FightNPCDrop", derived.pirateDrops());
    writeChecked(data, "gamedata/GameData.plist", engine::PropertyList::write(gameData));

    writeChecked(data, "slk/GoodsPrice.slk", writeSylk(world.priceTable()));
    writeChecked(
        data, "slk/Treasure_Exchange.slk",
        derived.spreadsheet("Exchange", {"ID", "GoodsType", "GoodsID", "GoodsCnt", "TreasureID1", "TreasureCnt1",
                                         "TreasureID2", "TreasureCnt2", "TreasureID3", "TreasureCnt3"}));
    writeChecked(data, "slk/Treasure_Swap.slk", derived.spreadsheet("Swap", {"TreasureID1", "SwapID1", "SwapID2"}));
    writeChecked(data, "slk/map_convey_coordinate.slk", writeSylk(world.conveyancePoints()));
    writeChecked(data, "slk/map_convey_money.slk", writeSylk(world.conveyanceCosts()));
    for (const auto& book : books) writeChecked(data, book.file, derived.collection(book.table));

    writeFile(data / "other/Localizable.strings", strings);
    writeFile(data / "other/Exclude_Rolename.txt", maskedWords(tables));
    // Beside the pack: players don't get it.
    engine::Value forServer = tables.packedForServer();
    forServer.set("CaptainShip", derived.captainShips());
    writeFile(fs::path(argv[3]).parent_path() / "server-tables.plist", engine::PropertyList::write(forServer));
    for (const auto& [name, list] : packageLists(tables))
        writeFile(package / name, engine::PropertyList::write(list));
    for (const SeaPlan& sea : seas) {
        const std::string name = "map-" + std::to_string(sea.id);
        writeFile(package / (name + ".plist"), engine::PropertyList::write(packedMap(sea, seas)));
        writeFile(package / "assets/Mapdat" / (name + "-tiles.dat"), MapTiles(sea).packed());
    }
    writeFile(package / "assets/Mapdat/gui-mine-pos.dat", mineIslands());
    return Faults::count() > 0;
}
