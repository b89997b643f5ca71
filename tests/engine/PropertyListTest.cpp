/*
 * Checks reading and writing of property lists. Parsed text becomes a tree of Value, whose leaves
 * keep their text until a number is asked for, and a written tree has to come back equal.
 */
#include <gtest/gtest.h>

#include "platform/engine/PropertyList.h"

using engine::PropertyList;
using engine::Value;

TEST(PropertyList, ReadsLeavesAsTheyAreWritten) {
    const auto list = PropertyList::parse(R"(<?xml version="1.0"?><!DOCTYPE plist><plist version="1.0"><dict>
        <key>Ship</key><array><dict><key>Price</key><integer>0120</integer><key>Speed</key><real>1.50</real></dict></array>
        <key>Open</key><true/><key>Name</key><string>Sea &amp; wind</string></dict></plist>)");
    ASSERT_TRUE(list);
    EXPECT_EQ((*list)["Ship"][0]["Price"].text(), "0120");
    EXPECT_EQ((*list)["Ship"][0]["Speed"].toFloat(), 1.5f);
    EXPECT_EQ((*list)["Open"].text(), "1");
    EXPECT_EQ((*list)["Name"].text(), "Sea & wind");
    // A missing index gives an empty value that can be asked further, and ends as 0.
    EXPECT_EQ((*list)["Ship"][7]["Price"].toInt(), 0);
}

TEST(PropertyList, WritesWhatItReads) {
    Value value;
    value.set("empty", Value::List{});
    // Covers markup that needs escaping, and blank and empty strings that a reader could drop.
    value.set("rows", Value::List{"a <b>", " ", ""});
    const auto again = PropertyList::parse(PropertyList::write(value));
    ASSERT_TRUE(again);
    EXPECT_EQ(*again, value);
}

TEST(PropertyList, RefusesWhatIsNoList) {
    // A well-formed list without a value in it is refused as well.
    for (const char* text : {"", "<plist>", "<plist></plist>", "not xml", "<html/>"}) {
        EXPECT_FALSE(PropertyList::parse(text)) << text;
    }
}
