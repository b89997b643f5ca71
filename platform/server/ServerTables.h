#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/JsonText.h"
#include "platform/engine/Value.h"

// What the server offers, gives and counts with, as content/tables/server/ says. Each table is a list of rows.
//
//     const int32_t price = tables["Shop"][3]["price"].toInt();
class ServerTables {
public:
    // Throws when there are none.
    explicit ServerTables(std::string path);

    const engine::Value& operator[](std::string_view table) const { return tables[table]; }
    // The row with this ID; none when there is no such row.
    const engine::Value& row(std::string_view table, std::string_view id) const;
    const engine::Value& row(std::string_view table, int64_t id) const { return row(table, std::to_string(id)); }
    // A single thing that stands in [Setting].
    const engine::Value& setting(std::string_view id) const { return row("Setting", id)["Value"]; }

    // Somebody may edit the tables while captains play. Answers whether they have been read anew.
    bool refresh();

private:
    const std::string path;
    std::filesystem::file_time_type written;
    engine::Value tables;
};

// A row, or each of a table, as the game reads it: with these members, and its ID as "id".
JsonText rowText(const engine::Value& row, std::string_view members);
std::vector<JsonText> rowTexts(const engine::Value& table, std::string_view members);
