/*
 * Collects the rows of all tables from text files, checks them against the forms below and packs
 * them for the game and the server. All folders must be read before anything is checked or packed,
 * because a cell may point to a row of another file. The forms decide which columns exist, what
 * their cells may be, which are packed and which texts belong to a row. The methods share the map
 * of tables, which join fills only under names that have a form.
 */
#include "content/tables/packer/GameTables.h"

#include <algorithm>
#include <cstdlib>
#include <span>

#include "content/tables/packer/ServerForms.h"
#include "foundation/Format.h"

namespace {

// Two beginnings of text keys with a blank between: a prop with ID 12 needs PROPERTY_DESC_12 and
// PROPERTY_AREA_12.
constexpr std::string_view propTexts = "PROPERTY_DESC_ PROPERTY_AREA_";

// A form has the table's name, the key for its rows' names, the columns that packedRow takes,
// those it leaves out, whether packedAll takes the table, and the keys of further texts. The sign
// after a column tells what its cells are: none a whole number, ~ any number, $ free text, : a row
// of the table named behind it, * a list of such rows, + awards, @ weekdays. So GoodsID:Product
// takes the ID or the name of a product.
constexpr TableForm forms[] = {
    {"Product", "GOODS_NAME_", "ID Type Worth Season Area", "Price Sought*District"},
    {"City", "CITY_NAME_", "ID Level Development Reputation Type District:District", "View:View Wares*Product",
     false, "CITY_DESC_"},
    {"District", "", "ID Name$ Sprite$", "", false},
    {"View", "", "ID TradeX TradeY ShipyardX ShipyardY PubX PubY GovernmentX GovernmentY", "People$ Great", false},
    {"Market", "", "ID$ Value~", "", false},
    {"Ship", "SHIP_NAME_",
     "ID ImageID Angle SocketNum Reputation Price Front Side SecondsPerAttack~ SecondsPerHand~ "
     "Wood Iron Cuprum Lead Tin Silver Attack Defense Speed RangeMin RangeMax Durable Burden Sailor Supply "
     "AttackMin AttackMax DefenseMin DefenseMax SpeedMin SpeedMax DurableMin DurableMax BurdenMin BurdenMax "
     "SupplyMin SupplyMax"},
    {"Forging", "", "ID CostShare~ costgold rate gold fire~ defence~ speed~ shot~ dur~ load~", "", false},
    {"Ship-Remake", "",
     "ID:Ship srcId:Ship srcCnt cost gold hongm xiangm ztm mojing fire defence speed shot dur load sailor supply "
     "gfire gdefence gspeed gshot gdur gload gsailor gsupply"},
    {"Part", "COMPONENT_NAME_",
     "ID Type SelfDurable Attack Defense Speed Range Durable Burden Sailor "
     "AttackAdd DefenseAdd SpeedAdd RangeAdd DurableAdd BurdenAdd SailorAdd"},
    {"Adjutant", "",
     "ID LiveArea Type Sex MilitaryMinAuto MilitaryMaxAuto TradeMinAuto TradeMaxAuto ExploreMinAuto "
     "ExploreMaxAuto "
     "MilitaryMinManual MilitaryMaxManual TradeMinManual TradeMaxManual ExploreMinManual ExploreMaxManual"},
    {"AdjutantSkills", "ADJUTANTSKILL_NAME", "ID Type UseType Power~ Factor~ CoolTimes Score", "", true,
     "ADJUTANTSKILL_DESCRIPTION SKILL_ATTRIBUTE"},
    {"Property/Paper", "PROPERTY_NAME_", "ID IconID ShipBaseID:Ship", "", true, propTexts},
    {"Property/SkillProp", "PROPERTY_NAME_",
     "ID IconID SkillID:AdjutantSkills PreSkillID:AdjutantSkills AdvSkillID:AdjutantSkills Price", "", true,
     propTexts},
    {"Property/TrainProp", "PROPERTY_NAME_", "ID IconID RequiredLevel Explore Military Trade Price", "", true,
     propTexts},
    {"Property/TreasureMap", "PROPERTY_NAME_",
     "ID IconID TreasureID:Treasure Type requiredExplore MapID PositionX PositionY Price SearchX SearchY", "", true,
     propTexts},
    {"Property/MaterialProp", "PROPERTY_NAME_", "ID IconID", "", true, propTexts},
    {"Property/MedalProp", "PROPERTY_NAME_", "ID IconID", "", true, propTexts},
    {"Property/moho", "PROPERTY_NAME_", "ID IconID", "", true, propTexts},
    {"Excavation/Global", "", "ID NumOfStones NumOfTraps NumOfBoxs GoodsRate TreasureMapRate SkillPropRate"},
    {"Excavation/Goods", "", "RateInLevel1 RateInLevel2 RateInLevel3 GoodsID:Product Minimum Maximum"},
    {"Excavation/SkillProp", "", "RateInLevel1 RateInLevel2 RateInLevel3 SkillPropID:Property/SkillProp"},
    {"Excavation/TreasureMap", "", "Rate TreasureMapID:Property/TreasureMap"},
    {"TreasureMapRate", "", "Rate TreasureMapID:Property/TreasureMap", "Level", false},
    {"PirateDrop", "", "ID:Ship GoodsRate TreasureMapRate", "DropTreasureMap$", false},
    {"PirateDropGoods", "", "Rate Minimum Maximum GoodsID:Product", "Ship:Ship", false},
    {"Treasure", "TREASURE_NAME_", "ID Grade Exp Gold Reputation CoinPrice RepPrice FightType FightGrade", "", true,
     "TREASURE_DESC_"},
    {"TreasureFight", "", "type small middle large CoolingRound"},
    {"Exchange", "",
     "ID GoodsType GoodsID$ GoodsCnt TreasureID1:Treasure TreasureCnt1 TreasureID2:Treasure TreasureCnt2 "
     "TreasureID3:Treasure TreasureCnt3",
     "", false, "STRING_21107%x"},
    {"Package", "", "File$ Key$ Value$", "", false},
    {"Challenge", "CHALLENGE_%u_NAME",
     "ID UnlockID:Challenge SelAdjutant SelFlagship SelShip1 SelShip2 Score1 Score2 Score3", "", true,
     "CHALLENGE_%u_DESCRIPTION CHALLENGE_%u_DETAILS CHALLENGE_%u_UNLOCKCONDITION CHALLENGE_%u_SUCCESSCONDITION "
     "CHALLENGE_%u_OPENMESSAGE"},
    {"MaskedWord", "", "Word$", "", false},
    {"Swap", "", "TreasureID1:Treasure SwapID1:Treasure SwapID2:Treasure", "", false},
};

// What the server adds to its own tables as they stand.
constexpr std::string_view sharedWithServer[] = {"Swap"};

// What an award can be, and the table that knows it by name; the others are counted only.
constexpr struct {
    // A type may stand several times, once for each table; a kind without a table is known by its
    // type alone.
    std::string_view type, table;
} awardKinds[] = {
    {"coin", ""},
    {"gold", ""},
    {"rep", ""},
    {"exp", ""},
    {"prop", "Property/Paper"},
    {"prop", "Property/SkillProp"},
    {"prop", "Property/TrainProp"},
    {"prop", "Property/TreasureMap"},
    {"prop", "Property/MaterialProp"},
    {"prop", "Property/MedalProp"},
    {"prop", "Property/moho"},
    {"part", "Part"},
    {"goods", "Product"},
    {"treasure", "Treasure"},
};

// The place in this list is the digit that is packed, so the order must stay.
constexpr std::string_view weekdays[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};

struct Column {
    std::string name;
    // The sign behind the name; a blank stands for none and asks for whole numbers.
    char kind = ' ';
    std::string table;
};

std::vector<Column> columnsOf(std::string_view text) {
    std::vector<Column> columns;
    for (const std::string& word : split(text, " ")) {
        // Only the first sign divides: "SkillPropID:Property/SkillProp" becomes SkillPropID, a
        // colon and Property/SkillProp.
        const size_t sign = word.find_first_of("~$:*+@");
        if (word.empty()) continue;
        if (sign == std::string::npos) columns.push_back({word, ' ', ""});
        else columns.push_back({word.substr(0, sign), word[sign], word.substr(sign + 1)});
    }
    return columns;
}

const TableForm* formOf(std::string_view table) {
    for (const std::span<const TableForm> known : {std::span<const TableForm>(forms), {serverForms}})
        for (const TableForm& form : known)
            if (form.name == table) return &form;
    return nullptr;
}

bool isNumber(const std::string& cell, bool whole) {
    char* end = nullptr;
    std::strtod(cell.c_str(), &end);
    // The number must reach to the end of the cell: "12x" stops at the x. An empty cell is at its
    // end at once and needs its own test. "1.5" and "1e3" are numbers, but not whole ones.
    return !cell.empty() && *end == '\0' && !(whole && cell.find_first_not_of("-0123456789") != std::string::npos);
}

// A row's own key: rows of several blocks belong together when theirs is the same.
const std::string& idOf(const Row& row) { return row.text("ID"); }

std::string textKey(std::string_view key, const Row& row) {
    // With ID 10, "CITY_NAME_" becomes CITY_NAME_10, "CHALLENGE_%u_NAME" becomes CHALLENGE_10_NAME
    // and "STRING_21107%x" becomes STRING_21107a.
    return key.find('%') == key.npos ? std::string(key) + idOf(row) : StringWithFormat(key, row.whole("ID"));
}

bool isCalled(const Row& row, const std::string& idOrName) {
    return idOf(row) == idOrName || row.text("Name") == idOrName;
}

// "Sun Sat" as "06".
std::string packedDays(const std::string& cell, const Place& place) {
    if (cell == "month") return cell;
    if (cell == "daily") return "0123456";
    std::string days;
    for (const std::string& word : split(cell, " ")) {
        const auto day = std::find(std::begin(weekdays), std::end(weekdays), word);
        // An unknown day is reported and left out. The others keep the order of the cell: "Sat
        // Sun" gives "60".
        if (day == std::end(weekdays)) Faults::report(place, "\"" + word + "\" is no weekday, like Mon");
        else days += std::to_string(day - std::begin(weekdays));
    }
    return days;
}

} // namespace

void GameTables::readFolder(const std::filesystem::path& folder) {
    for (const auto& file : textFiles(folder))
        for (const Block& block : readBlocks(file)) join(block);
}

void GameTables::join(const Block& block) {
    // Keeps the map to tables that have a form; check relies on that and follows the form's
    // pointer without a test.
    if (!formOf(block.table)) {
        Faults::report(block.place, "there is no table [" + block.table + "]");
        return;
    }
    std::vector<Row>& table = tables[block.table];
    for (const Row& row : block.rows) {
        // Rows without an ID match nothing, so each stays a row of its own, as in tables that have
        // no ID column.
        const auto same = std::find_if(table.begin(), table.end(),
                                       [&](const Row& r) { return !idOf(r).empty() && idOf(r) == idOf(row); });
        if (same == table.end()) {
            table.push_back(row);
            continue;
        }
        for (const auto& [column, cell] : row.cells) {
            // Blocks can share out a row: the Price of ID 5 in one, its Season in another. As
            // insert doesn't overwrite, a column given twice keeps its first cell and is reported.
            // The ID stands in both and is let through.
            if (column != "ID" && !same->cells.insert({column, cell}).second) {
                Faults::report(row.place, "the " + column + " of " + idOf(row) + " stands already in line " +
                                              std::to_string(same->place.line));
            }
        }
    }
}

void GameTables::check(Texts& texts) {
    for (const auto& [name, table] : tables) {
        const TableForm& form = *formOf(name);
        std::vector<Column> columns = columnsOf(form.columns);
        for (Column& column : columnsOf(form.own)) columns.push_back(std::move(column));
        if (!form.nameKey.empty()) columns.push_back({"Name", '$', ""});
        for (const Row& row : table) {
            // Goes by the cells that are there: a column that a row leaves out is no fault here,
            // and packedRow skips it.
            for (const auto& [cellColumn, cell] : row.cells) {
                const auto column = std::find_if(columns.begin(), columns.end(),
                                                 [&](const Column& c) { return c.name == cellColumn; });
                if (column == columns.end()) {
                    Faults::report(row.place, "[" + name + "] has no column " + cellColumn);
                } else if ((column->kind == ' ' || column->kind == '~') && !isNumber(cell, column->kind == ' ')) {
                    Faults::report(row.place, "\"" + cell + "\" is no " + (column->kind == ' ' ? "whole " : "") +
                                                  "number (" + cellColumn + ")");
                } else if (column->kind == ':') {
                    // Called for its report only; the row it finds isn't used.
                    find(column->table, cell, row.place);
                } else if (column->kind == '*') {
                    for (const std::string& one : row.list(cellColumn)) find(column->table, one, row.place);
                } else if (column->kind == '+') {
                    awards(row, cellColumn);
                } else if (column->kind == '@') {
                    packedDays(cell, row.place);
                }
            }
            // Names stand in the tables and are handed to the texts here. The further keys of a
            // form have no column, so they are only asked for.
            if (!form.nameKey.empty() && row.has("Name"))
                texts.add(textKey(form.nameKey, row), row.text("Name"), row.place);
            for (const std::string& key : split(form.texts, " "))
                if (!key.empty()) texts.require(textKey(key, row), row.place);
        }
    }
}

const std::vector<Row>& GameTables::rows(std::string_view table) const {
    // Lets a table without any block be answered by reference too; callers then loop over nothing.
    static const std::vector<Row> none;
    const auto found = tables.find(table);
    return found == tables.end() ? none : found->second;
}

const Row* GameTables::find(std::string_view table, const std::string& idOrName, const Place& place) const {
    // The first row that fits wins, in the order of reading. The pointer holds only until join
    // adds to this table, which may move its rows.
    for (const Row& row : rows(table))
        if (isCalled(row, idOrName)) return &row;
    Faults::report(place, "[" + std::string(table) + "] has no \"" + idOrName + "\"");
    return nullptr;
}

engine::Value GameTables::awards(const Row& row, std::string_view column) const {
    engine::Value list = engine::Value::List();
    for (const std::string& cell : row.list(column)) {
        const size_t blank = cell.find(' ');
        // Only the first blank divides, so "2 Red resin" is 2 of "Red resin". Without a blank the
        // whole cell is the number and the thing is empty; min is there because substr throws when
        // it begins beyond the end.
        const std::string number = cell.substr(0, blank),
                          thing = trimmed(cell.substr(std::min(blank, cell.size())));
        engine::Value award = engine::Value::Dict{{"number", number}};
        for (const auto& kind : awardKinds) {
            // A thing can be the type itself, as in "500 coin", and then has the ID 0. The loop
            // below looks for it as a row, by ID or name; a kind without a table has none.
            if (kind.type == thing) award.insert("type", kind.type), award.insert("id", "0");
            for (const Row& known : rows(kind.table))
                if (isCalled(known, thing)) award.insert("type", kind.type), award.insert("id", idOf(known));
        }
        // An award with a fault is still appended, so the list keeps one entry for each cell.
        if (!award.has("type") || !isNumber(number, true))
            Faults::report(row.place, "\"" + cell + "\" is no award, like \"500 coin\" or \"2 Red resin\"");
        list.append(std::move(award));
    }
    return list;
}

engine::Value GameTables::packedRow(std::string_view table, const Row& row) const {
    engine::Value packed = engine::Value::Dict();
    // The table must have a form. Its own columns aren't packed; who needs them adds them, as
    // DerivedTables does with DropTreasureMap.
    for (const Column& column : columnsOf(formOf(table)->columns)) {
        if (!row.has(column.name)) continue;
        const std::string& cell = row.text(column.name);
        // Sources may have names where the pack has IDs: a ship's name under ID:Ship goes out as
        // her ID. If find has to report a missing row, the cell goes out as it stands.
        const Row* meant = column.kind == ':' ? find(column.table, cell, row.place) : nullptr;
        if (column.kind == '+') packed.set(column.name, awards(row, column.name));
        else if (column.kind == '@') packed.set(column.name, packedDays(cell, row.place));
        else packed.set(column.name, meant ? idOf(*meant) : cell);
    }
    return packed;
}

engine::Value GameTables::packed(std::string_view table) const {
    engine::Value list = engine::Value::List();
    for (const Row& row : rows(table)) list.append(packedRow(table, row));
    return list;
}

engine::Value GameTables::packedAll() const {
    engine::Value all = engine::Value::Dict();
    for (const TableForm& form : forms) {
        if (!form.packed) continue;
        const size_t slash = form.name.find('/');
        if (slash == std::string_view::npos) {
            all.set(form.name, packed(form.name));
            continue;
        }
        // Tables with a slash share a dictionary: Property/Paper becomes Paper inside Property.
        // What is there already is fetched, extended and set again, so that the next table of the
        // folder joins the last instead of replacing it.
        engine::Value folder = all[form.name.substr(0, slash)];
        folder.set(form.name.substr(slash + 1), packed(form.name));
        all.set(form.name.substr(0, slash), std::move(folder));
    }
    return all;
}

engine::Value GameTables::packedForServer() const {
    engine::Value all = engine::Value::Dict();
    // Here a name stays whole even with a slash, and every server form goes in, whatever it says
    // about packing.
    for (const TableForm& form : serverForms) all.set(form.name, packed(form.name));
    // The form of Swap says false, so packedAll leaves it out; it comes in here by name.
    for (const std::string_view name : sharedWithServer) all.set(name, packed(name));
    return all;
}
