/*
 * Loads small configuration texts and asks for entries by section and key. Entries in front of the
 * first section belong to the section with the empty name. Each getter takes a default, which the
 * tests choose so that a missing entry cannot be mistaken for one that was read.
 */
#include <gtest/gtest.h>

#include "foundation/CfgFileA.h"
#include "tests/TemporaryFolder.h"

namespace {

xs::CfgFileA read(const std::string& text) {
    xs::CfgFileA file;
    file.LoadFromString(text);
    return file;
}

} // namespace

TEST(CfgFile, ReadsEntriesLineByLine) {
    // Blanks around key and value are dropped. A # makes a comment only as the very first
    // character, so " #k=1" has the key "#k". The first = divides the line and a later entry
    // replaces an earlier one: "k=1" and then "k=a=b" gives "a=b". An empty name in brackets leads
    // back to the unnamed section.
    const struct {
        const char* text;
        const char* section;
        const char* key;
        const char* value;
    } cases[] = {
        {"a=1\n[S]\n \tb = two words \t", "", "a", "1"},
        {"a=1\r\n[S]\r\n \tb = two words \t\r\n", "S", "b", "two words"},
        {"#k=1", "", "k", "none"},
        {"#k=1", "", "#k", "none"},
        {" #k=1", "", "#k", "1"},
        {"k=", "", "k", ""},
        {"=v", "", "", "v"},
        {"k=1\nk=a=b", "", "k", "a=b"},
        {"[S\nk=1\n[]\nk=2", "S", "k", "1"},
        {"[S]\nk=1\n[]\nk=2", "", "k", "2"},
        {"k", "", "k", "none"},
    };
    for (const auto& c : cases) EXPECT_EQ(read(c.text).GetString(c.section, c.key, "none"), c.value) << c.text;
}

TEST(CfgFile, ReadsNumbers) {
    const auto file = read("a=-1.5\nb=99999999999\nc=16777217.25\n");
    EXPECT_EQ(file.GetFloat("", "a"), -1.5f);
    EXPECT_EQ(file.GetFloat("", "none", 0.25f), 0.25f);
    EXPECT_EQ(file.GetInt64("", "b"), 99999999999);
    // A number too large for 32 bits is held at the limit and does not wrap.
    EXPECT_EQ(file.GetInt32("", "b"), INT32_MAX);
    EXPECT_EQ(file.GetInt32("none", "b", -3), -3);
    // A float cannot hold this number, so a detour through one would show.
    EXPECT_EQ(file.GetDouble("", "c"), 16777217.25);
    EXPECT_EQ(file.GetDouble("", "none", 0.1), 0.1);
}

TEST(CfgFile, ReadsTruthValues) {
    const auto file = read("yes=true\nno=false\none=1\nnought=0\nword=perhaps\n");
    for (const auto& [key, on] :
         {std::pair{"yes", true}, {"no", false}, {"one", true}, {"nought", false}, {"word", false}})
        EXPECT_EQ(file.GetBool("", key, !on), on) << key;
    EXPECT_TRUE(file.GetBool("", "none", true));
    EXPECT_FALSE(file.GetBool("", "none"));
}

TEST(CfgFile, EndsAtALineThatIsTooLong) {
    // With its key and =, b makes a line of 511 characters and is read. The line of c has 512 and
    // ends the reading, so d is lost as well.
    const auto file = read("a=1\nb=" + std::string(509, 'x') + "\nc=" + std::string(510, 'x') + "\nd=4");
    EXPECT_EQ(file.GetString("", "b").size(), 509);
    EXPECT_EQ(file.GetString("", "c", "none"), "none");
    EXPECT_EQ(file.GetString("", "d", "none"), "none");
}

TEST(CfgFile, LoadsFiles) {
    const TemporaryFolder folder;
    xs::CfgFileA file(folder.write("hosts", "IPLogin1=127.0.0.1\nlong=" + std::string(5000, 'x')));
    EXPECT_EQ(file.GetString("", "IPLogin1"), "127.0.0.1");
    // The limit for lines loaded from a string does not hold for files.
    EXPECT_EQ(file.GetString("", "long").size(), 5000);
    EXPECT_FALSE(file.Load(folder.path + "missing"));
    // A failed Load also drops the entries loaded before.
    EXPECT_EQ(file.GetString("", "IPLogin1", "none"), "none");
}
