#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "content/tables/packer/Source.h"
#include "content/tables/packer/Texts.h"
#include "platform/engine/Value.h"

// The tables of the game's data, and of its server, as the sources give them. Blocks of the same table are joined
// row by row by their ID, so that a wide table like the ships' reads as several narrow ones. Which columns a table
// has stands in GameTables.cpp and ServerForms.h.
class GameTables {
public:
    void readFolder(const std::filesystem::path& folder);
    // Checks every cell, and hands the Name columns to the texts.
    void check(Texts& texts);

    const std::vector<Row>& rows(std::string_view table) const;
    // The row with this ID or name; none, and a report, when there is no such row.
    const Row* find(std::string_view table, const std::string& idOrName, const Place& place) const;

    // One row as the game reads it, references by name turned into IDs.
    engine::Value packedRow(std::string_view table, const Row& row) const;
    // All rows of a table as a list.
    engine::Value packed(std::string_view table) const;
    // All tables that the game takes as they stand; "Property/Paper" becomes "Paper" inside "Property".
    engine::Value packedAll() const;
    // All that the game server reads.
    engine::Value packedForServer() const;

private:
    void join(const Block& block);
    // The awards of one cell, each with its type, id and number.
    engine::Value awards(const Row& row, std::string_view column) const;

    std::map<std::string, std::vector<Row>, std::less<>> tables;
};
