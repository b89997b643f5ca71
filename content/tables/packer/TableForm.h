#pragma once

#include <string_view>

// How a table reads. A column is a whole number, unless it ends in "~" (any number), "$" (a text), ":Table" (one
// row of that table, by name or ID), "*Table" (a list of them), "+" (awards, like "500 coin, 2 Red resin") or "@"
// (weekdays like "Fri Sat", "daily" or "month").
struct TableForm {
    std::string_view name;
    // The text key that the Name column fills, with the ID behind it or in place of its "%u" or "%x".
    std::string_view nameKey;
    std::string_view columns;
    // Columns that only the packer reads.
    std::string_view own = "";
    // Tables that are not handed to the game as they stand.
    bool packed = true;
    // Texts that every row needs under texts/; their keys hold the ID in the same way.
    std::string_view texts = "";
};
