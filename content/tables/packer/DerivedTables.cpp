/*
 * Builds the values and spreadsheets that need more than one table, or another shape than
 * GameTables gives them. Many begin with a packed row, in which a reference to another table is an
 * ID already, and then set, replace or gather fields. Ship and Forging meet in gainOf, which
 * serves both the list of levels and the captains' finished ships, so that the two agree. The
 * tables must have been read before and must outlive this object.
 */
#include "content/tables/packer/DerivedTables.h"

#include <algorithm>
#include <cmath>

#include "content/tables/packer/Sylk.h"

namespace {

// Where a ship's ID tells her tier.
constexpr size_t tier = 2;

// The gain is a column of Forging and also the key in a packed level; the attribute is the column
// of Ship that it raises.
constexpr struct {
    const char* gain;
    const char* attribute;
} gains[] = {
    {"fire", "Attack"},   {"defence", "Defense"}, {"speed", "Speed"},
    {"shot", "RangeMax"}, {"dur", "Durable"},     {"load", "Burden"},
};

// What one level of forging adds. Also the smallest ship feels every level.
int gainOf(const Row& ship, const Row& rule, const char* gain, const char* attribute) {
    // An attack of 12 and a share of 0.03 make 0.36, which rounds to 0 and becomes 1.
    return int(std::max(1L, std::lround(ship.number(attribute) * rule.number(gain))));
}

} // namespace

engine::Value DerivedTables::forging() const {
    engine::Value ships = engine::Value::List();
    for (const Row& ship : tables.rows("Ship")) {
        // Pirates neither eat nor pay for work in port.
        if (ship.whole("Supply") == 0) continue;
        engine::Value levels = engine::Value::List();
        for (const Row& rule : tables.rows("Forging")) {
            engine::Value level = engine::Value::Dict();
            level.set("ID", ship.text("ID"));
            level.set("Name", ship.text("Name"));
            level.set("level", rule.text("ID"));
            // Cut, not rounded: a price of 1250 and a share of 0.15 cost 187.
            level.set("cost", engine::Value(int(ship.number("Price") * rule.number("CostShare"))));
            for (const char* column : {"costgold", "rate", "gold"}) level.set(column, rule.text(column));
            // Taken from the ship's own values, not from those of the level before, so levels add
            // up instead of multiplying.
            for (const auto& [gain, attribute] : gains)
                level.set(gain, engine::Value(gainOf(ship, rule, gain, attribute)));
            levels.append(std::move(level));
        }
        ships.append(std::move(levels));
    }
    return ships;
}

engine::Value DerivedTables::ships() const {
    engine::Value rows = engine::Value::List();
    for (const Row& ship : tables.rows("Ship")) {
        const std::string& id = ship.text("ID");
        engine::Value packed = tables.packedRow("Ship", ship);
        // The size is tested first, so that the index lies inside. "103001" gives Type "3"; a ship
        // with another kind of ID is reported and goes in without a Type.
        if (id.size() == 6 && id[tier] >= '1' && id[tier] <= '4') packed.set("Type", id.substr(tier, 1));
        else Faults::report(ship.place, "a ship's ID has six digits, the third is her tier (1 to 4)");
        rows.append(std::move(packed));
    }
    return rows;
}

engine::Value DerivedTables::challenges() const {
    engine::Value rows = engine::Value::List();
    for (const Row& challenge : tables.rows("Challenge")) {
        engine::Value packed = tables.packedRow("Challenge", challenge);
        packed.set("ChallengeID", challenge.text("ID"));
        rows.append(std::move(packed));
    }
    return rows;
}

engine::Value DerivedTables::remaking() const {
    engine::Value rows = engine::Value::List();
    for (const Row& row : tables.rows("Ship-Remake")) {
        engine::Value packed = tables.packedRow("Ship-Remake", row);
        // A ship that is missing is reported by find, at this row's place; the row then goes
        // without a Name.
        if (const Row* ship = tables.find("Ship", row.text("ID"), row.place))
            packed.set("Name", ship->text("Name"));
        rows.append(std::move(packed));
    }
    return rows;
}

engine::Value DerivedTables::treasureMapRates() const {
    engine::Value levels = engine::Value::List();
    // Level 1 stands first. A level without rows keeps its empty list, so that the others don't
    // move up.
    for (int level = 1; level <= 3; ++level) {
        engine::Value rows = engine::Value::List();
        for (const Row& row : tables.rows("TreasureMapRate"))
            if (row.whole("Level") == level) rows.append(tables.packedRow("TreasureMapRate", row));
        levels.append(std::move(rows));
    }
    return levels;
}

engine::Value DerivedTables::pirateDrops() const {
    engine::Value drops = engine::Value::Dict();
    for (const Row& pirate : tables.rows("PirateDrop")) {
        engine::Value drop = tables.packedRow("PirateDrop", pirate);
        // The source may have the ship's name here; packed, it is her ID, which the goods and the
        // key below go by.
        const std::string id = drop["ID"].text();
        engine::Value levels = engine::Value::List();
        for (const std::string& weight : pirate.list("DropTreasureMap")) levels.append(weight);
        drop.set("DropTreasureMap", std::move(levels));
        engine::Value goods = engine::Value::List();
        for (const Row& row : tables.rows("PirateDropGoods")) {
            // Goods too may tell the ship by ID or by name, so IDs are compared on both sides.
            if (const Row* ship = tables.find("Ship", row.text("Ship"), row.place); ship && ship->text("ID") == id)
                goods.append(tables.packedRow("PirateDropGoods", row));
        }
        drop.set("DropGoods", std::move(goods));
        drops.set("Ship-" + id, std::move(drop));
    }
    return drops;
}

engine::Value DerivedTables::captainShips() const {
    engine::Value ships = engine::Value::List();
    for (const Row& row : tables.rows("CaptainShip")) {
        const Row* kind = tables.find("Ship", row.text("Ship"), row.place);
        if (!kind) continue;
        engine::Value ship = tables.packedRow("CaptainShip", row);
        ship.set("ID", kind->text("ID"));
        for (const char* attribute : {"Sailor", "Supply"}) ship.set(attribute, kind->text(attribute));
        for (const auto& [gain, attribute] : gains) {
            // Each rule up to ForgeLevel adds its gain, rounded by itself as in forging: 100 with
            // two levels of 0.05 becomes 110.
            int value = kind->whole(attribute);
            for (const Row& rule : tables.rows("Forging"))
                if (rule.whole("ID") <= row.whole("ForgeLevel")) value += gainOf(*kind, rule, gain, attribute);
            // The one attribute that is packed under another name. A string_view compares the
            // letters, where two char pointers would compare addresses.
            ship.set(std::string_view(attribute) == "RangeMax" ? "Range" : attribute, engine::Value(value));
        }
        ships.append(std::move(ship));
    }
    return ships;
}

std::string DerivedTables::spreadsheet(std::string_view name, const std::vector<std::string>& columns) const {
    std::vector<std::vector<std::string>> rows{columns};
    for (const Row& row : tables.rows(name)) {
        const engine::Value packed = tables.packedRow(name, row);
        rows.emplace_back();
        for (const std::string& column : columns) rows.back().push_back(packed[column].text());
    }
    return writeSylk(rows);
}

std::vector<Row> DerivedTables::collected(std::string_view table) const {
    // A copy, so that ships without a price can be taken out while the tables keep them.
    std::vector<Row> rows = tables.rows(table);
    if (table == "Ship") std::erase_if(rows, [](const Row& ship) { return ship.whole("Price") <= 0; });
    return rows;
}

std::string DerivedTables::collection(std::string_view table) const {
    std::vector<std::vector<std::string>> rows{{"activation", "icon_id", "city_id"}};
    // The only row that begins activated; it is made here and not taken from the table.
    if (table == "Adjutant") rows.push_back({"1", "0", "0"});
    for (const Row& row : collected(table))
        rows.push_back({"0", row.has("View") ? row.text("View") : row.text("ID"), row.text("ID")});
    return writeSylk(rows);
}
