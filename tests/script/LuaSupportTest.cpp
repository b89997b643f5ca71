/*
 * Calls Lua functions through a string of letters, those before the > for arguments and those
 * after it for results. The return value is 0 on success. The tests also show what becomes of
 * letters, results and functions that don't fit.
 */
#include "script/LuaSupport.h"

#include <gtest/gtest.h>

namespace {

struct LuaSupportTest : testing::Test {
    LuaSupportTest() {
        LSInitLua(lua);
        LSDoString(lua, R"(
            function label(goods, count, isHot) return goods .. " x" .. count .. (isHot and "!" or "") end
            function all() return true, 7.5, 1e300, "rum", {} end)");
    }
    _LuaSupport lua;
};

} // namespace

TEST_F(LuaSupportTest, CallsAFunctionByLetters) {
    std::string text;
    EXPECT_EQ(LSExecuteLuaFunction(lua, "label", "sib>s", "rum", 12, true, &text), 0);
    EXPECT_EQ(text, "rum x12!");
    // A letter that nobody knows takes no argument.
    EXPECT_EQ(LSExecuteLuaFunction(lua, "label", "s?f>s", std::string("ale"), 2.5, &text), 0);
    EXPECT_EQ(text, "ale x2.5");
    // Without arguments goods is nil, and joining nil to a text is an error in Lua. The text must
    // keep its old value, as checked below.
    EXPECT_NE(LSExecuteLuaFunction(lua, "label", ">s", &text), 0) << "it fails";
    EXPECT_NE(LSExecuteLuaFunction(lua, "nobody", ""), 0);
    EXPECT_EQ(text, "ale x2.5");
}

TEST_F(LuaSupportTest, ResultsOfTheWrongKindHarmNobody) {
    int32_t first = 0, third = 0;
    double second = 0;
    std::string fourth, fifth = "old";
    EXPECT_EQ(LSExecuteLuaFunction(lua, "all", ">bfdss", &first, &second, &third, &fourth, &fifth), 0);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 7.5);
    // 1e300 is far beyond an int32_t and is cut down to the largest one.
    EXPECT_EQ(third, INT32_MAX);
    EXPECT_EQ(fourth + fifth, "rum") << "a table is no text";
    EXPECT_EQ(LSExecuteLuaFunction(lua, "all", ">sdib", &fourth, &fifth, &first), 0) << "one has no place";
    EXPECT_EQ(fourth + fifth, "7.5") << "a truth value is no text";
}
