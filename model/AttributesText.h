#pragma once

#include "foundation/JsonText.h"
#include "model/Attributes.h"

// How the player's record writes a ship's attributes. Other captains' ships come in the same way.
inline constexpr AttributeColumns recordAttributes{"Attack",  "Defense", "Speed",  "Range",
                                                   "Durable", "Burden",  "Sailor", "Supply"};

// The reverse of attributesFromRow.
inline JsonText attributesText(const _AppendAttrib& values, const AttributeColumns& columns,
                               std::string_view prefix = {}) {
    JsonText text = JsonText::written("{}");
    for (size_t i = 0; i < columns.size(); ++i) {
        text.add(std::string(prefix).append(columns[i]), values.*allAttributes[i]);
    }
    return text;
}
