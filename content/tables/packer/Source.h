#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "content/tables/packer/Faults.h"

// One row of a source table: its cells by column name.
struct Row {
    Place place;
    std::map<std::string, std::string, std::less<>> cells;

    bool has(std::string_view column) const { return cells.contains(column); }
    // The empty text and 0 for an empty cell.
    const std::string& text(std::string_view column) const;
    double number(std::string_view column) const;
    int whole(std::string_view column) const { return int(number(column)); }
    // The parts of "Tar, Oak planks".
    std::vector<std::string> list(std::string_view column) const;
};

// One table, or one of the blocks that make it up:
//
//     [Part]
//     ID    Name        Attack  Burden
//     1001  Long gun    12      -4
//
// Cells are parted by two or more spaces, so names may hold single ones; "-" is an empty cell. A column called
// "AttackMin/Max" stands for AttackMin and AttackMax, its cells look like "2/5".
struct Block {
    std::string table;
    Place place;
    std::vector<std::string> columns;
    std::vector<Row> rows;
};

// A text file of such blocks. Lines that start with "#" are comments, but not in a [Chart]: there every line is a
// row.
std::vector<Block> readBlocks(const std::filesystem::path& path);

// The text files of a folder, in the order of their names.
std::vector<std::filesystem::path> textFiles(const std::filesystem::path& folder);

// Splits and trims.
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string trimmed(std::string_view text);
