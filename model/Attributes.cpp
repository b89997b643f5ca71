/*
 * Adds, subtracts and reads attribute sets by walking allAttributes, so one loop serves all eight
 * fields. Reading pairs that list with the column names by position, so both must keep the same
 * order.
 */
#include "model/Attributes.h"

#include <string>

#include "foundation/Held.h"
#include "platform/engine/Value.h"

_AppendAttrib& _AppendAttrib::operator+=(const _AppendAttrib& other) {
    for (const auto attribute : allAttributes) {
        // Widened first, so that the sum cannot overflow before heldInt32 brings it back to 32
        // bits.
        this->*attribute = heldInt32(int64_t{this->*attribute} + other.*attribute);
    }
    return *this;
}

_AppendAttrib& _AppendAttrib::operator-=(const _AppendAttrib& other) {
    for (const auto attribute : allAttributes) {
        this->*attribute = heldInt32(int64_t{this->*attribute} - other.*attribute);
    }
    return *this;
}

_AppendAttrib attributesFromRow(const engine::Value& row, const AttributeColumns& columns, std::string_view prefix,
                                std::string_view suffix) {
    _AppendAttrib values;
    for (size_t i = 0; i < columns.size(); ++i) {
        if (columns[i].empty()) continue;
        values.*allAttributes[i] = row[std::string(prefix).append(columns[i]).append(suffix)].toInt();
    }
    return values;
}
