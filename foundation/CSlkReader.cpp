/*
 * Turns SYLK text into a sparse map of rows and answers for one cell of the current row at a time.
 * Reading clears the old table, fills the rows and, for a file, takes the column names from row 1.
 * GotoNextLine then picks the current row, and the getters read from it by column or, through the
 * names, by name. The current row is a pointer into the map, so whatever changes the rows must set
 * it again.
 */
#include "foundation/CSlkReader.h"

#include <algorithm>
#include <optional>

#include "foundation/Held.h"
#include "foundation/Lookup.h"
#include "foundation/TextTools.h"
#include "platform/engine/Files.h"
#include "platform/engine/Number.h"

namespace {

constexpr size_t longestValue = 64000, longestText = 256;
constexpr int64_t farthestCell = 65535;
constexpr int32_t lastNamedColumn = 256;

// Takes what stands before the first of these letters off the front of a text.
std::string_view takeUntil(std::string_view& text, std::string_view letters) {
    const std::string_view taken = text.substr(0, text.find_first_of(letters));
    text.remove_prefix(taken.size());
    return taken;
}

// None when the coordinate is missing or lies outside every table.
std::optional<int32_t> takeCoordinate(std::string_view& text) {
    const std::string_view digits = takeUntil(text, ";\r\n");
    const int64_t number = engine::parseInt64(digits);
    if (digits.empty() || number < 0 || number > farthestCell) return {};
    return int32_t(number);
}

// A doubled semicolon stands for one, and a line break is written as these three characters.
std::string unquote(std::string_view value) {
    // The value "a;;b" with its quotes gives a;b. The closing quote goes before the cut, which
    // thus counts the finished text.
    std::string text(value.substr(1));
    replace_all_distinct(text, ";;", ";");
    replace_all_distinct(text, "\x1B :", "\r\n");
    if (text.ends_with('"')) text.pop_back();
    text.resize(wholeCharacters(text, longestText));
    return text;
}

// The spelling decides the type: 3 is an integer, 3.0 a float and "3" a text. GetIntField
// therefore finds nothing in a cell written 3.0.
std::variant<int32_t, float, std::string> cellOf(std::string_view value) {
    value = value.substr(0, longestValue);
    if (value.starts_with('"')) return unquote(value);
    if (value.find('.') != value.npos) return engine::parseFloat(value);
    return heldInt32(engine::parseInt64(value));
}

} // namespace

bool CSlkReader::ReadFromFile(const std::string& path) {
    const auto text = engine::Files::readPath(path);
    if (!text) return false;
    ReadFromString(*text);
    InitFiledName();
    return true;
}

// Unlike ReadFromFile it leaves the names empty: call InitFiledName before using a getter by name.
bool CSlkReader::ReadFromString(std::string_view text) {
    FreeAll();
    fillRows(text.substr(0, text.find('\0')));
    // Records without a value can make rows too. Removing these leaves the largest row number as
    // it was, so GotoNextLine answers 1 for them and not 2.
    std::erase_if(rows, [](const auto& row) { return row.second.empty(); });
    current = FindLine(0);
    return true;
}

// A record is a type and fields, each a semicolon, a letter and its text. Column and row stay from record to record.
void CSlkReader::fillRows(std::string_view text) {
    // Points into the map, whose elements stay in place while other rows are added. It is null
    // until the first Y: a value before that has no row and is dropped.
    Row* row = nullptr;
    int32_t column = 0;
    while (!text.empty()) {
        // C;Y2;X1;K5 and then C;X2;K7 fill columns 1 and 2 of row 2. Records of other types move
        // the place too, but their K is skipped.
        const bool isCell = text.starts_with("C;") || text.starts_with("c;");
        takeUntil(text, ";\r\n");
        while (text.starts_with(';')) {
            text.remove_prefix(1);
            const char kind = text.empty() ? '\0' : text.front();
            if (kind == 'X' || kind == 'Y') {
                text.remove_prefix(1);
                const auto place = takeCoordinate(text);
                if (!place) return;
                if (kind == 'X') {
                    column = *place;
                } else {
                    row = &rows[uint32_t(*place)];
                    largest = std::max(largest, uint32_t(*place));
                }
            } else if (kind == 'K' && isCell) {
                // A value runs to the carriage return, semicolons included, so K ends its record.
                // Without a carriage return behind it the value is dropped and reading ends.
                const std::string_view value = takeUntil(text, "\r");
                if (text.empty()) return;
                if (row) row->insert_or_assign(column, cellOf(value.substr(1)));
            } else {
                // A doubled semicolon belongs to the text of the field.
                if (kind == ';') text.remove_prefix(1);
                takeUntil(text, ";\r\n");
            }
        }
        text.remove_prefix(std::min(text.find_first_not_of("\r\n"), text.size()));
    }
}

void CSlkReader::InitFiledName() {
    current = FindLine(1);
    if (!current) return;
    // Columns come in ascending order and emplace keeps the first entry, so of two equal names the
    // leftmost wins.
    for (const auto& [column, cell] : *current) {
        const auto* name = std::get_if<std::string>(&cell);
        if (name && column <= lastNamedColumn) names.emplace(*name, column);
    }
}

void CSlkReader::FreeAll() {
    rows.clear();
    names.clear();
    current = nullptr;
    largest = 0;
}

const CSlkReader::Row* CSlkReader::FindLine(uint32_t row) const { return lookUp(rows, row); }

// With rows 1, 2 and 4, asking for 3 gives 1 and leaves no current row, so the getters fail;
// asking for 5 gives 2 and keeps the current row.
int32_t CSlkReader::GotoNextLine(uint32_t row) {
    if (row > largest) return 2;
    current = FindLine(row);
    return current ? 0 : 1;
}

const CSlkReader::Cell* CSlkReader::GetFieldOfLine(int32_t column) const {
    return current ? lookUp(*current, column) : nullptr;
}

bool CSlkReader::GetIntField(int32_t column, int32_t& out) const {
    // For a null cell get_if gives null, so a missing cell and one of another type end the same
    // way.
    const auto* number = std::get_if<int32_t>(GetFieldOfLine(column));
    if (number) out = *number;
    return number;
}

bool CSlkReader::GetFloatField(int32_t column, float& out) const {
    if (int32_t whole; GetIntField(column, whole)) {
        out = float(whole);
        return true;
    }
    const auto* number = std::get_if<float>(GetFieldOfLine(column));
    if (number) out = *number;
    return number;
}

bool CSlkReader::GetStringField(int32_t column, std::string& out) const {
    const auto* text = std::get_if<std::string>(GetFieldOfLine(column));
    if (text) out = *text;
    return text;
}

// No cell has column -1, as coordinates start at 0, so the getters by name need no check of their
// own.
int32_t CSlkReader::GetFiledNameID(std::string_view name) const {
    const int32_t* column = lookUp(names, name);
    return column ? *column : -1;
}

bool CSlkReader::GetIntFieldByName(std::string_view name, int32_t& out) const {
    return GetIntField(GetFiledNameID(name), out);
}

bool CSlkReader::GetFloatFieldByName(std::string_view name, float& out) const {
    return GetFloatField(GetFiledNameID(name), out);
}

bool CSlkReader::GetStringFieldByName(std::string_view name, std::string& out) const {
    return GetStringField(GetFiledNameID(name), out);
}
