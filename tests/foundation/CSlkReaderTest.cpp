/*
 * Reads small SLK tables from text and from a file and checks which cell each record fills. Rows
 * and columns count from 1, and row 1 holds the column names. A row has to be chosen with
 * GotoNextLine before its fields are read, by column number or by name.
 */
#include <gtest/gtest.h>

#include "foundation/CSlkReader.h"
#include "tests/TemporaryFolder.h"

namespace {

// A record without Y or X stays in the row or column reached before. The F record moves to column
// 3, so K1.50 becomes the price in row 3. The last value for a cell wins, 9 over 8 in row 5.
const std::string goods = "ID;PWXL;N;E\r\n"
                          "P;P#,##0;;Y0\r\n"
                          "B;Y6;X5;D0 0 5 4\r\n"
                          "C;Y1;X1;K\"ID\"\r\n"
                          "C;X2;K\"Name\"\r\n"
                          "C;X3;K\"Price\"\r\n"
                          "C;X4;K\"ID\"\r\n"
                          "C;Y3;X1;K-7\r\n"
                          "C;X2;K\"Rum;; \"old\"\x1B :and dark\"\r\n"
                          "F;W1 1 10;X3\r\n"
                          "C;K1.50\r\n"
                          "C;Y5;X1;K8\r\n"
                          "C;X1;K9\r\n"
                          "E\r\n";

struct Table : CSlkReader {
    explicit Table(const std::string& text) {
        ReadFromString(text);
        InitFiledName();
    }
    // Gives -1 when the cell is missing or holds no whole number, so no test expects -1 as a
    // value.
    int32_t number(uint32_t row, int32_t column) {
        int32_t number = -1;
        GotoNextLine(row);
        GetIntField(column, number);
        return number;
    }
};

} // namespace

TEST(SlkReader, ReadsCellsByName) {
    Table table(goods);
    ASSERT_EQ(table.GotoNextLine(3), 0);
    int32_t id = 0, price = 4;
    std::string name;
    // Two columns are called ID. The first one counts; the other is empty in this row.
    EXPECT_TRUE(table.GetIntFieldByName("ID", id));
    EXPECT_EQ(id, -7);
    EXPECT_TRUE(table.GetStringFieldByName("Name", name));
    EXPECT_EQ(name, "Rum; \"old\"\r\nand dark");
    // 1.50 is no whole number: the read fails and leaves the variable as it was.
    EXPECT_FALSE(table.GetIntFieldByName("Price", price));
    EXPECT_EQ(price, 4);
    float real = 0;
    EXPECT_TRUE(table.GetFloatFieldByName("Price", real));
    EXPECT_EQ(real, 1.5f);
    EXPECT_TRUE(table.GetFloatFieldByName("ID", real));
    EXPECT_EQ(real, -7.0f);
    EXPECT_FALSE(table.GetFloatFieldByName("Name", real));
    EXPECT_FALSE(table.GetStringFieldByName("Colour", name));
    EXPECT_EQ(table.number(5, 1), 9);
}

TEST(SlkReader, TellsGapsFromTheEnd) {
    Table table(goods);
    // 0 is a row with cells, 1 a row without any and 2 the end. Row 6 is empty but still counts,
    // because the B record gives the table six rows.
    const int32_t expected[] = {1, 0, 1, 0, 1, 0, 1, 2};
    for (uint32_t row = 0; row < std::size(expected); ++row)
        EXPECT_EQ(table.GotoNextLine(row), expected[row]) << row;
}

TEST(SlkReader, KeepsTheCellsBeforeABreak) {
    using namespace std::string_literals;
    // Reading stops at the broken record. If it went on, the 7 behind it would replace the 5.
    for (const std::string& broken : {"C;X;K6\r\n"s, "C;Y;K6\r\n"s, "C;X65536;K6\r\n"s, "C;Y-1;K6\r\n"s, "\0"s}) {
        Table table("C;Y2;X1;K5\r\n" + broken + "C;X1;K7\r\n");
        EXPECT_EQ(table.number(2, 1), 5) << broken;
    }
    // A last record without a line end is not taken, so the 6 does not count.
    EXPECT_EQ(Table("C;Y2;X1;K5\r\nC;X1;K6").number(2, 1), 5);
}

TEST(SlkReader, LongTextsEndAtAWholeCharacter) {
    Table table("C;Y1;X1;K\"x" + std::string(70000, 'y') + "\"\r\nC;X2;K3\r\n");
    std::string text;
    table.GotoNextLine(1);
    ASSERT_TRUE(table.GetStringField(1, text));
    EXPECT_EQ(text.size(), 256);
    // The text is cut to 256 bytes, but the whole record is passed over and the next one is read
    // from its start.
    EXPECT_EQ(table.number(1, 2), 3);
}

TEST(SlkReader, OpensFiles) {
    const TemporaryFolder folder;
    const std::string path = folder.write("goods.slk", goods);
    CSlkReader table;
    EXPECT_TRUE(table.ReadFromFile(path));
    // Unlike after ReadFromString in Table, no call of InitFiledName is needed here.
    EXPECT_EQ(table.GetFiledNameID("Price"), 3);
    EXPECT_FALSE(table.ReadFromFile(path + ".missing"));
}
