/*
 * Compares formatted texts and grouped numbers with what they should be. StringWithFormat knows
 * the types of its arguments, so a placeholder that does not fit can be left in the text instead
 * of reading the wrong thing. Its results end at 1023 bytes.
 */
#include <gtest/gtest.h>

#include <limits>

#include "foundation/Format.h"

TEST(Format, PrintsWhatPrintfPrints) {
    // Whole numbers are printed in full width even with a plain %d or %u, and %s takes a
    // std::string. Ties go to the even digit: 2.5 gives "2" and 0.25 gives "0.2".
    const struct {
        std::string printed, expected;
    } cases[] = {
        {StringWithFormat("%d of %u, %qi or %lld", -1, 2u, int64_t{1} << 40, 4L), "-1 of 2, 1099511627776 or 4"},
        {StringWithFormat("%s: %s", "Port", std::string("Brine")), "Port: Brine"},
        {StringWithFormat("%02d|%4u|%-4ld|%+d|%04d|%x", 7, 7, 7, 7, -7, 255), "07|   7|7   |+7|-007|ff"},
        {StringWithFormat("%f|%.0f|%1.1f|%07.2f|%.2lf", 2.5, 2.5, 0.25f, -1.5, 1e15),
         "2.500000|2|0.2|-001.50|1000000000000000.00"},
        {StringWithFormat("%+.1f|%+.0f", -0.0, 2.0), "-0.0|+2"},
        {StringWithFormat("%5s|%-5s|%.2s", "sea", "sea", "sea"), "  sea|sea  |se"},
        {StringWithFormat("%s %c(%d~%d)", "Speed", '+', 2, 5), "Speed +(2~5)"},
        {StringWithFormat("%d%%", 50), "50%"},
        {StringWithFormat("%d", std::numeric_limits<int64_t>::min()), "-9223372036854775808"},
        {StringWithFormat("%u", std::numeric_limits<uint64_t>::max()), "18446744073709551615"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.printed, c.expected);
}

// Formats come from translators, the server and other players.
TEST(Format, PrintsWrongPlaceholdersAsTheyStand) {
    // A placeholder of the wrong type stays but uses up its argument: with 3 and 4, "%s has %d"
    // gives "%s has 4". An unknown one uses up none, so the 5 in the last case is left for %d.
    // printf would read "% d" in "5% discount" as a placeholder; here it is plain text.
    const struct {
        std::string printed, expected;
    } cases[] = {
        {StringWithFormat("%s%d%n"), "%s%d%n"},
        {StringWithFormat("%s has %d", 3, 4), "%s has 4"},
        {StringWithFormat("%d and %f", "text", 1), "%d and %f"},
        {StringWithFormat("%*d %", 5), "%*d %"},
        {StringWithFormat("5% discount, 100%: %d", 5), "5% discount, 100%: 5"},
        {StringWithFormat("%-0.3hk%%%d", 5), "%-0.3hk%5"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.printed, c.expected);
}

TEST(Format, EndsLongTextsAtAWholeCharacter) {
    std::string sails;
    for (int i = 0; i < 600; ++i) sails += "帆";
    // Each sail takes three bytes. With the x, 340 of them make 1021 bytes, and one more would
    // make 1024, past the limit.
    EXPECT_EQ(StringWithFormat("x%s", sails), "x" + sails.substr(0, 1020));
    EXPECT_EQ(StringWithFormat("%.4s", sails), "帆");
    // This width does not even fit into 64 bits and must still end at the limit.
    EXPECT_EQ(StringWithFormat("%99999999999999999999d", 1).size(), 1023);
    EXPECT_EQ(StringWithFormat("%.99999f", 1e308).size(), 1023);
}

TEST(Format, GroupsDigits) {
    const struct {
        int64_t number;
        const char* text;
    } cases[] = {
        {0, "0"},
        {999, "999"},
        {-999, "-999"},
        {-1234, "-1,234"},
        {1234567, "1,234,567"},
        {1000000000, "1,000,000,000"},
        {1234567890123, "1234,567,890,123"},
        {std::numeric_limits<int64_t>::min(), "-9223372036,854,775,808"},
    };
    for (const auto& c : cases) EXPECT_EQ(FormatNumber(c.number), c.text);
}
