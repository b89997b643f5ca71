// Packs the tables and texts of content/ into the files that the game loads:
//
//     pack_tables SOURCES TEXTS PACK

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <map>

#include "content/tables/packer/GameTables.h"
#include "content/tables/packer/Sylk.h"
#include "content/tables/packer/World.h"
#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"

namespace fs = std::filesystem;

namespace {

void write(const fs::path& path, const std::string& bytes) {
    fs::create_directories(path.parent_path());
    if (!engine::Files::replacePath(path.string(), bytes))
        Faults::report({path.string(), 0}, "cannot be written");
}

std::vector<SeaPlan> readSeas(const fs::path& folder) {
    std::vector<SeaPlan> seas;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".txt")
            seas.push_back(SeaPlan::read(entry.path()));
    std::sort(seas.begin(), seas.end(), [](const SeaPlan& a, const SeaPlan& b) { return a.id < b.id; });
    return seas;
}

// Strengthening a ship follows one rule for all ships: each level costs a share of the ship's price and adds shares of
// its own values.
engine::Value forging(const GameTables& tables) {
    constexpr struct { const char* gain; const char* attribute; } gains[] = {
        {"fire", "Attack"}, {"defence", "Defense"}, {"speed", "Speed"},
        {"shot", "RangeMax"}, {"dur", "Durable"}, {"load", "Burden"},
    };
    engine::Value ships = engine::Value::List();
    for (const Row& ship : tables.rows("Ship")) {
        // Pirates neither eat nor pay for work in port.
        if (ship.whole("Supply") == 0)
            continue;
        engine::Value levels = engine::Value::List();
        for (const Row& rule : tables.rows("Forging")) {
            engine::Value level = engine::Value::Dict();
            level.set("ID", ship.text("ID"));
            level.set("Name", ship.text("Name"));
            level.set("level", rule.text("ID"));
            level.set("cost", engine::Value(int(ship.number("Price") * rule.number("CostShare"))));
            for (const char* column : {"costgold", "rate", "gold"})
                level.set(column, rule.text(column));
            for (const auto& gain : gains)
                level.set(gain.gain, engine::Value(int(ship.number(gain.attribute) * rule.number(gain.gain))));
            levels.append(std::move(level));
        }
        ships.append(std::move(levels));
    }
    return ships;
}

engine::Value remaking(const GameTables& tables) {
    engine::Value rows = engine::Value::List();
    for (const Row& row : tables.rows("Ship-Remake")) {
        engine::Value packed = tables.packedRow("Ship-Remake", row);
        if (const Row* ship = tables.find("Ship", row.text("ID"), row.place))
            packed.set("Name", ship->text("Name"));
        rows.append(std::move(packed));
    }
    return rows;
}

engine::Value treasureMapRates(const GameTables& tables) {
    engine::Value levels = engine::Value::List();
    for (int level = 1; level <= 3; ++level) {
        engine::Value rows = engine::Value::List();
        for (const Row& row : tables.rows("TreasureMapRate"))
            if (row.whole("Level") == level)
                rows.append(tables.packedRow("TreasureMapRate", row));
        levels.append(std::move(rows));
    }
    return levels;
}

engine::Value pirateDrops(const GameTables& tables) {
    engine::Value drops = engine::Value::Dict();
    for (const Row& pirate : tables.rows("PirateDrop")) {
        engine::Value drop = tables.packedRow("PirateDrop", pirate);
        const std::string id = drop["ID"].text();
        engine::Value levels = engine::Value::List();
        for (const std::string& weight : pirate.list("DropTreasureMap"))
            levels.append(weight);
        drop.set("DropTreasureMap", std::move(levels));
        engine::Value goods = engine::Value::List();
        for (const Row& row : tables.rows("PirateDropGoods"))
            if (const Row* ship = tables.find("Ship", row.text("Ship"), row.place); ship && ship->text("ID") == id)
                goods.append(tables.packedRow("PirateDropGoods", row));
        drop.set("DropGoods", std::move(goods));
        drops.set("Ship-" + id, std::move(drop));
    }
    return drops;
}

// A table of the game that is a spreadsheet: its columns in the order given.
std::string spreadsheet(const GameTables& tables, std::string_view name, const std::vector<std::string>& columns) {
    std::vector<std::vector<std::string>> rows{columns};
    for (const Row& row : tables.rows(name)) {
        const engine::Value packed = tables.packedRow(name, row);
        rows.emplace_back();
        for (const std::string& column : columns)
            rows.back().push_back(packed[column].text());
    }
    return writeSylk(rows);
}

// The app package's small property lists, by file name.
std::map<std::string, engine::Value> packageLists(const GameTables& tables) {
    std::map<std::string, engine::Value> lists;
    for (const Row& row : tables.rows("Package"))
        lists[row.text("File")].set(row.text("Key"), row.text("Value"));
    return lists;
}

// One line "x y" for each mine island.
std::string mineIslands(const std::vector<SeaPlan>& seas) {
    std::string lines;
    for (const SeaPlan& sea : seas)
        for (const SeaPoint& corner : sea.mineIslands())
            lines += std::to_string(int(corner.x)) + ' ' + std::to_string(int(corner.y)) + '\n';
    return lines;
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
    tables.check(texts);
    const std::vector<SeaPlan> seas = readSeas(sources / "seas");
    const World world(tables, seas);
    world.check();
    if (Faults::count() > 0)
        return 1;

    engine::Value gameData = tables.packedAll();
    gameData.set("City", world.packedCities());
    gameData.set("Ship-Forge", forging(tables));
    gameData.set("Ship-Remake", remaking(tables));
    gameData.set("TreasureMapRate", treasureMapRates(tables));
    gameData.set("FightNPCDrop", pirateDrops(tables));
    write(data / "gamedata/GameData.plist", engine::PropertyList::write(gameData));
    write(data / "slk/GoodsPrice.slk", writeSylk(world.priceTable()));
    write(data / "slk/Treasure_Exchange.slk",
          spreadsheet(tables, "Exchange",
                      {"ID", "GoodsType", "GoodsID", "GoodsCnt", "TreasureID1", "TreasureCnt1", "TreasureID2",
                       "TreasureCnt2", "TreasureID3", "TreasureCnt3"}));
    write(data / "slk/Treasure_Swap.slk", spreadsheet(tables, "Swap", {"TreasureID1", "SwapID1", "SwapID2"}));
    write(data / "other/Localizable.strings", texts.packed());
    for (const auto& [name, list] : packageLists(tables))
        write(package / name, engine::PropertyList::write(list));
    write(package / "assets/Mapdat/gui-mine-pos.dat", mineIslands(seas));
    return Faults::count() > 0;
}
