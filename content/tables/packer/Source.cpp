/*
 * Reads the text files of the source tables into blocks of rows. readBlocks goes through a file
 * line by line and gives each data line to readRow, which pairs its cells with the names that
 * expandColumn makes of the block's columns. Faults in a row are reported and reading goes on, so
 * one run can show many of them; only a file that doesn't start with a table's name is given up.
 */
#include "content/tables/packer/Source.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <fstream>

namespace {

// The "\r" lets files with Windows line ends read like others.
constexpr std::string_view blanks = " \t\r";

// The cast matters for letters beyond ASCII: a negative char must not be passed to isupper.
bool isUpper(char c) { return std::isupper(static_cast<unsigned char>(c)); }

// Where the last words of a name like "MilitaryMinAuto" begin; a number at the end counts as a word.
size_t lastWords(std::string_view name, int64_t words) {
    // When the name is all digits, npos + 1 wraps to 0, and so the whole name counts as the
    // number.
    size_t at = name.find_last_not_of("0123456789") + 1;
    // A number ends the search whatever the count of words: "Award1" gives 5. Otherwise the loop
    // walks back over capitals, so two words of "MilitaryMinAuto" give 8, where "Min" begins.
    if (at < name.size()) return at;
    while (at > 0 && words > 0) words -= isUpper(name[--at]);
    return at;
}

// "AttackMin/Max" gives AttackMin and AttackMax: the words behind a slash take the place of as many last words.
std::vector<std::string> expandColumn(std::string_view column) {
    std::vector<std::string> names = split(column, "/");
    const std::string first = names.front();
    for (size_t i = 1; i < names.size(); ++i) {
        // At least one word is replaced, since a number has no capitals: "Award1/2" gives Award1
        // and Award2.
        const int64_t words = std::max<int64_t>(1, std::count_if(names[i].begin(), names[i].end(), isUpper));
        names[i] = first.substr(0, lastWords(first, words)) + names[i];
    }
    return names;
}

std::vector<std::string> cellsOf(std::string_view line) {
    std::vector<std::string> cells;
    // Longer runs of spaces leave empty parts between the cells, which are dropped here. That is
    // why an empty cell has to be written as "-".
    for (std::string& cell : split(line, "  "))
        if (!cell.empty()) cells.push_back(std::move(cell));
    return cells;
}

Row readRow(const Block& block, const std::vector<std::string>& cells, const Place& place) {
    Row row{place, {}};
    // A row with the wrong number of cells is still returned, with its place but without cells, as
    // nobody can tell which one is missing.
    if (cells.size() != block.columns.size()) {
        Faults::report(place, std::to_string(cells.size()) + " cells under " +
                                  std::to_string(block.columns.size()) +
                                  " columns (cells are parted by two or more spaces)");
        return row;
    }
    for (size_t i = 0; i < cells.size(); ++i) {
        const std::vector<std::string> names = expandColumn(block.columns[i]);
        if (names.size() == 1) {
            if (cells[i] != "-") row.cells[names.front()] = cells[i];
            continue;
        }
        // A single "-" leaves all names of a combined column empty.
        if (cells[i] == "-") continue;
        const std::vector<std::string> values = split(cells[i], "/");
        if (values.size() != names.size()) {
            Faults::report(place, "\"" + cells[i] + "\" should have " + std::to_string(names.size()) +
                                      " parts, as its column " + block.columns[i]);
            continue;
        }
        for (size_t k = 0; k < names.size(); ++k) row.cells[names[k]] = values[k];
    }
    return row;
}

} // namespace

const std::string& Row::text(std::string_view column) const {
    // Static, because a reference to it is handed out.
    static const std::string none;
    const auto cell = cells.find(column);
    return cell == cells.end() ? none : cell->second;
}

double Row::number(std::string_view column) const { return std::strtod(text(column).c_str(), nullptr); }

// Without the check an empty cell would give a list of one empty text, as split returns at least
// one part.
std::vector<std::string> Row::list(std::string_view column) const {
    return has(column) ? split(text(column), ",") : std::vector<std::string>();
}

std::string trimmed(std::string_view text) {
    const size_t from = text.find_first_not_of(blanks);
    return from == std::string_view::npos
               ? std::string()
               : std::string(text.substr(from, text.find_last_not_of(blanks) + 1 - from));
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (size_t end = 0; end != std::string_view::npos;) {
        end = text.find(separator);
        parts.push_back(trimmed(text.substr(0, end)));
        if (end != std::string_view::npos) text.remove_prefix(end + separator.size());
    }
    return parts;
}

std::vector<std::filesystem::path> textFiles(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        // CMakeLists.txt has the same ending but is no table.
        if (entry.path().extension() == ".txt" && entry.path().filename() != "CMakeLists.txt")
            files.push_back(entry.path());
    }
    // The file system gives the entries in no certain order.
    std::sort(files.begin(), files.end());
    return files;
}

std::vector<Block> readBlocks(const std::filesystem::path& path) {
    std::vector<Block> blocks;
    std::ifstream file(path);
    Place place{path.string(), 0};
    for (std::string line; std::getline(file, line);) {
        ++place.line;
        line = trimmed(line);
        if (line.empty()) continue;
        // This has to come before the test for comments, because "#" is land in a chart. A line
        // that starts with "[" ends the chart.
        if (!blocks.empty() && blocks.back().table == "Chart" && line.front() != '[') {
            blocks.back().rows.push_back({place, {{"Chart", line}}});
            continue;
        }
        if (line.front() == '#') continue;
        if (line.front() == '[' && line.back() == ']') {
            blocks.push_back({line.substr(1, line.size() - 2), place, {}, {}});
        } else if (blocks.empty()) {
            Faults::report(place, "a file starts with the name of a table, like [Ship]");
            return blocks;
        } else if (blocks.back().columns.empty()) {
            // The first line under the table's name holds the columns, and the rows after it are
            // read against them.
            blocks.back().columns = cellsOf(line);
        } else {
            blocks.back().rows.push_back(readRow(blocks.back(), cellsOf(line), place));
        }
    }
    return blocks;
}
