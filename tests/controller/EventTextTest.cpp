/*
 * Reads the fields of an event's text one after another with EventText, each call going on where
 * the last one stopped. A field that is missing or no number gives the fallback, and a number too
 * large is cut to the largest int32_t. Decimal points must be read the same under any locale.
 */
#include "controller/EventText.h"

#include <gtest/gtest.h>

#include <clocale>

namespace {

TEST(EventText, WhatIsMissingIsTheFallback) {
    const struct {
        engine::Value content;
        int32_t index, kind;
    } cases[] = {
        {"3@1", 3, 1},
        {"-2,99999999999", -2, INT32_MAX},
        {"5", 5, -1},
        {"x@4", -1, 4},
        {"@4", -1, 4},
        {"-", -1, -1},
        {"", -1, -1},
        {engine::Value(), -1, -1},
        {engine::Value::Dict{{"3", "1"}}, -1, -1},
    };
    for (const auto& c : cases) {
        EventText text(c.content);
        EXPECT_EQ(text.number(-1), c.index) << c.content.text();
        EXPECT_EQ(text.number(-1), c.kind) << c.content.text();
    }
}

TEST(EventText, PlacesAreTheSameInEveryCountry) {
    // Copied into a string, because the next call of setlocale may overwrite the text it points
    // to.
    const std::string before = std::setlocale(LC_NUMERIC, nullptr);
    std::setlocale(LC_NUMERIC, "de_DE.UTF-8");
    const engine::Value content("434094,1080.5,-2070.25,gold, and more");
    EventText text(content);
    EXPECT_EQ(text.id(), 434094u);
    EXPECT_EQ(text.point(), (engine::Point{1080.5f, -2070.25f}));
    EXPECT_EQ(text.text(), "gold, and more");
    std::setlocale(LC_NUMERIC, before.c_str());
}

} // namespace
