#include <gtest/gtest.h>

#include "foundation/JsonText.h"

using engine::Value;

TEST(JsonText, IsWrittenInOneExpression) {
    const Value row =
        Value::Dict{{"id", "7"}, {"rate", "0.5"}, {"name", "A \"B\""}, {"ships", "[1]"}, {"none", ""}};
    const JsonText list = std::vector<JsonText>{1, "x", JsonText()};
    const struct {
        JsonText written;
        const char* text;
    } cases[] = {
        {{{"result", 0}, {"role_id", "10001"}, {"on", true}}, R"({"result":0,"role_id":"10001","on":true})"},
        {{{"list", list}, {"in", {{"a", {{"b", -1}}}}}}, R"({"list":[1,"x"],"in":{"a":{"b":-1}}})"},
        {{{"left out", JsonText()}, {"empty", ""}}, R"({"empty":""})"},
        {JsonText::picked(row, "id rate~ name$ ships{} none{} missing"),
         R"({"id":7,"rate":0.500000,"name":"A \"B\"","ships":[1],"missing":0})"},
        {JsonText::pickedFromAll(Value::List{row, row}, "id"), R"([{"id":7},{"id":7}])"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.written.text(), c.text);
}
