#include <gtest/gtest.h>

#include "foundation/JsonObject.h"
#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

using engine::Value;

TEST(JsonObject, WritesWhatWasAddedInOrder) {
    JsonObject record, ship, empty;
    ship.addDictInterger("id", 1);
    ship.addDictInterger("id", -7);
    ship.addDictString("log", "a/b\n");
    record.addDictObject("ship", &ship);
    record.addDictObject("none", &empty);
    record.addDictObject("itself", &record);
    record.addDictString("name", "帆");
    EXPECT_EQ(record.generateJsonString(), R"({"ship":{"id":-7,"log":"a\/b\n"},"name":"帆"})");
    EXPECT_EQ(ship.generateJsonString(), "");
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

TEST(JsonObject, ReadsFiles) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "record.sav";
    ASSERT_TRUE(engine::Files::replacePath(path, R"({"coins":500})"));
    JsonObject again;
    EXPECT_EQ(again.loadFromFile(path), 0);
    EXPECT_EQ(again.parsedDict["coins"].toInt(), 500);
    EXPECT_EQ(again.loadFromFile(path + ".missing"), 1);
    EXPECT_EQ(again.parsedDict["coins"].toInt(), 500);
}
