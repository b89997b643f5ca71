#include <gtest/gtest.h>

#include "foundation/TextTools.h"

TEST(TextTools, CutsTextsToAWidth) {
    const struct {
        const char* text;
        int32_t width;
        const char* cut;
    } cases[] = {
        {"帆帆帆帆帆", 4, "帆帆..."},  {"帆帆帆", 3, "帆帆..."}, {"ab帆", 4, "ab帆"},
        {"abc", 2, "ab..."},           {"abc", 0, "..."},        {"", 0, ""},
        {"a\xE5\xB8", 9, "a\xE5\xB8"},
    };
    for (const auto& c : cases) EXPECT_EQ(getStringWithLength(c.text, c.width), c.cut) << c.text << c.width;
}

TEST(TextTools, ReplacesWithoutSearchingTheCopies) {
    std::string text = "a,a,b";
    replace_all_distinct(text, "a", "aa");
    EXPECT_EQ(text, "aa,aa,b");
    replace_all_distinct(text, "", "x");
    EXPECT_EQ(text, "aa,aa,b");
}

TEST(TextTools, CaptainsWithoutAVisibleNameHaveANumber) {
    const struct {
        const char *name, *shown;
    } cases[] = {
        {"Anne", "Anne"}, {"", "ID:42"},    {" \n\t", "ID:42"}, {"\u3000\u200B\u3164", "ID:42"},
        {" 東", " 東"},   {"\xFF", "\xFF"},
    };
    for (const auto& c : cases) EXPECT_EQ(captainName(c.name, 42), c.shown) << c.name;
}

TEST(TextTools, WritesBytesAsLetters) {
    EXPECT_EQ(BWDataToString("\x3C"), "MD");
    std::string bytes;
    for (int byte = 0; byte < 256; ++byte) bytes += char(byte);
    EXPECT_EQ(BWStringToData(BWDataToString(bytes)), bytes);
    EXPECT_EQ(BWStringToData("MDB"), "\x3C\x01");
}
