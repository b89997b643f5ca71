#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

// Reads one spreadsheet in the SYLK text format: row 1 holds the column names, the data starts at row 2. Callers
// walk the rows by number and read the cells by name:
//
//     for (uint32_t row = 2; table.GotoNextLine(row) != 2; ++row)
//         if (table.GetIntFieldByName("ID", id)) ...
class CSlkReader {
public:
    CSlkReader() = default;
    CSlkReader(const CSlkReader&) = delete;
    CSlkReader& operator=(const CSlkReader&) = delete;

    // False when the file cannot be opened. A broken table keeps the cells before the break.
    bool ReadFromFile(const std::string& path);
    bool ReadFromString(std::string_view text);
    void InitFiledName();
    void FreeAll();

    // 0 when the row is there, 1 when it is missing, 2 behind the last one.
    int32_t GotoNextLine(uint32_t row);
    // False, and `out` unchanged, when there is no such cell of that type; integers read as floats too.
    bool GetIntField(int32_t column, int32_t& out) const;
    bool GetFloatField(int32_t column, float& out) const;
    bool GetStringField(int32_t column, std::string& out) const;
    bool GetIntFieldByName(std::string_view name, int32_t& out) const;
    // `missing` when there is no such number.
    int32_t GetIntFieldOr(std::string_view name, int32_t missing) const {
        GetIntFieldByName(name, missing);
        return missing;
    }
    bool GetFloatFieldByName(std::string_view name, float& out) const;
    bool GetStringFieldByName(std::string_view name, std::string& out) const;
    // -1 for an unknown name.
    int32_t GetFiledNameID(std::string_view name) const;

private:
    using Cell = std::variant<int32_t, float, std::string>;
    // Cells by column: a table may name a far one without the cells before it.
    using Row = std::map<int32_t, Cell>;

    void fillRows(std::string_view text);
    const Row* FindLine(uint32_t row) const;
    const Cell* GetFieldOfLine(int32_t column) const;

    std::map<uint32_t, Row> rows;
    uint32_t largest = 0;
    const Row* current = nullptr;
    std::map<std::string, int32_t, std::less<>> names;
};
