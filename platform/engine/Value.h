#pragma once

#include <concepts>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "platform/engine/Number.h"
#include "platform/engine/Object.h"

namespace engine {

// What files and servers hand over: a text, a list or a dictionary of such values. Leaves are texts and are
// read as numbers where a number is wanted. Asking for what is not there gives the empty value, so that
// outside data can be read in one line:
//
//     const int32_t price = tables["Ship"][3]["Price"].toInt();
class Value {
public:
    using List = std::vector<Value>;
    // Walks in ascending key order.
    using Dict = std::map<std::string, Value, std::less<>>;

    Value() = default;
    Value(std::string text) : content(std::move(text)) {}
    Value(std::string_view text) : content(std::string(text)) {}
    Value(const char* text) : content(std::string(text)) {}
    Value(List list) : content(std::move(list)) {}
    Value(Dict dict) : content(std::move(dict)) {}
    template <class Number>
        requires std::is_arithmetic_v<Number>
    explicit Value(Number number) {
        if constexpr (std::is_floating_point_v<Number>) content = textOf(number);
        else content = std::to_string(number);
    }

    bool isNone() const { return content.index() == 0; }
    bool isText() const { return std::holds_alternative<std::string>(content); }
    bool isList() const { return std::holds_alternative<List>(content); }
    bool isDict() const { return std::holds_alternative<Dict>(content); }

    // The empty text, list or dictionary when the value is something else.
    const std::string& text() const;
    const List& list() const&;
    const Dict& dict() const;
    // So that a loop may walk what a function has just returned.
    List list() && { return std::as_const(*this).list(); }

    // The number at the start of the text, held at the type's limits; 0 when there is none.
    int32_t toInt() const;
    uint32_t toUnsigned() const;
    int64_t toInt64() const;
    float toFloat() const;
    double toDouble() const;
    // "1", "true" and every other number but 0.
    bool toBool() const;

    // Entries of a list or a dictionary; 0 for a text.
    size_t size() const;
    bool has(std::string_view key) const;
    const Value& operator[](std::string_view key) const;
    const Value& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    template <std::integral Index>
    const Value& operator[](Index index) const {
        return at(std::cmp_less(index, 0) ? SIZE_MAX : size_t(index));
    }

    // Keeps an entry that is already there and answers false. An empty value becomes a dictionary.
    bool insert(std::string_view key, Value value);
    // Replaces it.
    void set(std::string_view key, Value value);
    // An empty value becomes a list.
    void append(Value value);

    bool operator==(const Value&) const = default;

private:
    const Value& at(size_t index) const;

    std::variant<std::monostate, std::string, List, Dict> content;
};

// A value that travels where an object is wanted: on the message bus, or with a button.
class ValueObject : public Object {
public:
    explicit ValueObject(Value value) : value(std::move(value)) {}
    const Value value;

    // The value in such an object; empty for none and for every other object.
    static const Value& of(const Object* object);
};

} // namespace engine
