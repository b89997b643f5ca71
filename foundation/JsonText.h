#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/engine/Value.h"

// JSON that is written in one expression, its members in their order. A member without a value is left out, and an
// object may hold further ones:
//
//     const JsonText answer{{"result", 0}, {"name", name}, {"award", isFirst ? awardText(award) : JsonText()}};
class JsonText {
public:
    struct Member;

    JsonText() = default;
    JsonText(std::initializer_list<Member> members);
    JsonText(const std::vector<JsonText>& list);
    template <class Number>
        requires (std::integral<Number> || std::is_enum_v<Number>)
    JsonText(Number number) : json(std::to_string(number)) {}
    JsonText(bool on) : json(on ? "true" : "false") {}
    JsonText(double number);
    JsonText(std::string_view text);
    JsonText(const std::string& text) : JsonText(std::string_view(text)) {}
    JsonText(const char* text) : JsonText(std::string_view(text)) {}

    // What is JSON already.
    static JsonText written(std::string_view json);
    // The named members of a value, whose leaves are all texts: whole numbers, unless the name ends in "~" (any
    // number), "$" (a text) or "{}" (JSON already).
    //
    //     JsonText::picked(goods, "id price rate~ name$")
    static JsonText picked(const engine::Value& from, std::string_view members);
    // The same of each entry of a list.
    static JsonText pickedFromAll(const engine::Value& list, std::string_view members);

    // One more member of an object, or entry of a list.
    void add(std::string_view key, const JsonText& value);
    void add(const JsonText& value) { add({}, value); }

    bool isNone() const { return json.empty(); }
    const std::string& text() const { return json; }

private:
    std::string json;
};

struct JsonText::Member {
    std::string_view key;
    JsonText value;
};
