/*
 * Writes rows of texts as SYLK records, each on its own line: a head with the size, one record for
 * each cell that isn't empty, and the end mark.
 */
#include "content/tables/packer/Sylk.h"

#include <algorithm>

namespace {

// A lone "-" and an empty cell are no numbers.
bool isWhole(const std::string& cell) {
    const size_t from = cell.starts_with('-') ? 1 : 0;
    return cell.size() > from && cell.find_first_not_of("0123456789", from) == std::string::npos;
}

std::string value(const std::string& cell) {
    if (isWhole(cell)) return cell;
    std::string text = "\"";
    // A semicolon parts the fields of a record, so one inside a text is doubled.
    for (const char c : cell) text += c == ';' ? std::string(";;") : std::string(1, c);
    return text + '"';
}

} // namespace

std::string writeSylk(const std::vector<std::vector<std::string>>& rows) {
    size_t columns = 0;
    // Rows may differ in length; the longest sets the width.
    for (const auto& row : rows) columns = std::max(columns, row.size());
    std::string out =
        "ID;PBRINEWAKE\r\nB;Y" + std::to_string(rows.size()) + ";X" + std::to_string(columns) + "\r\n";
    for (size_t y = 0; y < rows.size(); ++y) {
        for (size_t x = 0; x < rows[y].size(); ++x) {
            if (!rows[y][x].empty()) {
                out += "C;Y" + std::to_string(y + 1) + ";X" + std::to_string(x + 1) + ";K" + value(rows[y][x]) +
                       "\r\n";
            }
        }
    }
    return out + "E\r\n";
}
