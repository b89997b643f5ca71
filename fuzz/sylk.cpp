/*
 * Reads the input as a table and visits up to 300 rows of 20 columns.
 */
#include "foundation/CSlkReader.h"
#include "fuzz/Input.h"

void feed(std::string_view bytes) {
    CSlkReader table;
    table.ReadFromString(bytes);
    table.InitFiledName();
    int32_t whole;
    float real;
    std::string text;
    for (uint32_t row = 0; row < 300 && table.GotoNextLine(row) != 2; ++row) {
        for (int32_t column = 0; column < 20; ++column) {
            const int kinds = table.GetFloatField(column, real) + table.GetStringField(column, text);
            // A field is a number or a text or neither, not both, and what reads as a whole number
            // must be one of the two.
            expect(kinds <= 1 && (!table.GetIntField(column, whole) || kinds == 1));
            expect(text.size() <= 256);
        }
        table.GetIntFieldByName("ID", whole);
    }
}
