#include <gtest/gtest.h>

#include <limits>

#include "foundation/JsonObject.h"
#include "tests/TemporaryFolder.h"

using engine::Value;

TEST(JsonObject, WritesWhatWasAddedInOrder) {
    JsonObject record, ship, cargo;
    ship.addDictInterger("id", 1);
    ship.addDictInterger("id", -7);
    cargo.addArrayInteger(1);
    cargo.addArrayDouble(2.5);
    cargo.addArrayBoolean(true);
    cargo.addArrayString("a/b\n");
    record.addDictObject("ship", &ship);
    record.addDictObject("cargo", &cargo);
    record.addDictString("name", "帆");
    record.addDictBoolean("sunk", false);
    // JSON has no word for it.
    record.addDictDouble("wind", -std::numeric_limits<double>::infinity());
    EXPECT_EQ(record.generateJsonString(),
              R"({"ship":{"id":-7},"cargo":[1,2.500000,true,"a\/b\n"],"name":"帆","sunk":false,"wind":0.000000})");
    EXPECT_EQ(ship.generateJsonString(), "");
}

TEST(JsonObject, StaysWithoutATreeWhenThereIsNothingToAdd) {
    JsonObject object, empty;
    object.addDictString("key", nullptr);
    object.addArrayString(nullptr);
    object.addDictObject("key", &empty);
    object.addDictObject("key", &object);
    object.addArrayObject(nullptr);
    EXPECT_EQ(object.generateJsonString(), "");
}

TEST(JsonObject, ReplacesElementsInsideTheList) {
    JsonObject list, other;
    other.addDictInterger("x", 1);
    EXPECT_FALSE(list.setArrayIntegerAtIndex(5, 0));
    for (int number = 0; number < 5; ++number) list.addArrayInteger(number);
    EXPECT_FALSE(list.setArrayIntegerAtIndex(5, 5));
    EXPECT_FALSE(list.setArrayObjectAtIndex(&other, -1));
    EXPECT_TRUE(list.setArrayStringAtIndex(nullptr, 0));
    EXPECT_TRUE(list.setArrayStringAtIndex("b", 1));
    EXPECT_TRUE(list.setArrayObjectAtIndex(&other, 2));
    EXPECT_TRUE(list.setArrayDoubleAtIndex(0.5, 3));
    EXPECT_TRUE(list.setArrayBooleanAtIndex(true, 4));
    EXPECT_EQ(list.generateJsonString(), R"([0,"b",{"x":1},0.500000,true])");
}

TEST(JsonObject, ReadsLeavesAsTexts) {
    JsonObject reply;
    ASSERT_EQ(reply.parseJson(R"({"a":true,"b":1.5,"c":[1,"x",null,{}],"d":null,"role":9007199254740993} ")"), 0);
    const Value::List list = {"1", "x", Value::Dict{}};
    const Value::Dict dict = {{"a", "1"}, {"b", "1.500000"}, {"c", list}, {"role", "9007199254740993"}};
    EXPECT_EQ(reply.parsedDict.dict(), dict);
    EXPECT_EQ(reply.parsedArray.size(), 0);
}

TEST(JsonObject, KeepsWhatItReadWhenTheNextTextHoldsNothing) {
    JsonObject reply;
    ASSERT_EQ(reply.parseJson(R"({"a":1})"), 0);
    const struct {
        std::string text;
        bool valid;
    } cases[] = {
        {"", false},  {"{", false}, {"nonsense", false}, {"{\"a\":2", false}, {std::string(100, '['), false},
        {"{}", true}, {"[]", true}, {"7", true},         {"null", true},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(reply.parseJson(c.text) == 0, c.valid) << c.text;
        EXPECT_EQ(reply.parsedDict["a"].toInt(), 1) << c.text;
    }
    reply.reset();
    EXPECT_EQ(reply.parsedDict.size(), 0);
}

TEST(JsonObject, KeepsRecordsInFiles) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "record.sav";
    JsonObject record, again;
    record.addDictInterger("coins", 500);
    ASSERT_TRUE(record.saveToFile(path));
    EXPECT_EQ(again.loadFromFile(path), 0);
    EXPECT_EQ(again.parsedDict["coins"].toInt(), 500);
    EXPECT_EQ(again.loadFromFile(path + ".missing"), 1);
    EXPECT_EQ(again.parsedDict["coins"].toInt(), 500);
    EXPECT_FALSE(record.saveToFile("/nowhere/record.sav"));
}
