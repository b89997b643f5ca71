#include <gtest/gtest.h>

#include "foundation/StringsFile.h"

TEST(StringsFile, ReadsCountedLines) {
    const struct {
        const char* line;
        StringsFile::Texts texts;
    } cases[] = {
        {R"("SAIL" = "Set sail"; // "now")", {{"SAIL", "Set sail\"; // \"now"}}},
        {R"("SAIL" = "Say \"aye\"\n\tC:\\ \x";)", {{"SAIL", "Say \"aye\"\n\tC:\\ \\x"}}},
        {"\"SAIL\" = \"Set sail\";\r\n\"SAIL\" = \"Anchor\";\n\"A\"=\"\";", {{"SAIL", "Set sail"}, {"A", ""}}},
        {R"("SAIL" = "Set sail")", {}},
        {R"(/* "SAIL"; */)", {}},
        {R"("SAIL" = ";)", {}},
        {R"(";)", {}},
        {"", {}},
    };
    for (const auto& c : cases) EXPECT_EQ(StringsFile::parse(c.line), c.texts) << c.line;
}
