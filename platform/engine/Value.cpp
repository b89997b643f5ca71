/*
 * Reads a value of any kind without failing on the wrong one: readers fall back to shared empty
 * constants, so lookups can be chained through missing entries. Numbers are parsed from the text
 * at each call, the 32-bit ones by way of 64 bits.
 */
#include "platform/engine/Value.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

// Handed out by reference for a missing key, index or object, so it has to stay empty and outlive
// its readers.
const Value none;

template <class Number>
Number held(int64_t number) {
    // 3000000000 read as int32_t gives 2147483647 instead of wrapping round, and -1 read as
    // uint32_t gives 0.
    return Number(
        std::clamp<int64_t>(number, std::numeric_limits<Number>::min(), std::numeric_limits<Number>::max()));
}

} // namespace

const std::string& Value::text() const {
    static const std::string empty;
    const auto* text = std::get_if<std::string>(&content);
    return text ? *text : empty;
}

const Value::List& Value::list() const& {
    static const List empty;
    const auto* list = std::get_if<List>(&content);
    return list ? *list : empty;
}

const Value::Dict& Value::dict() const {
    static const Dict empty;
    const auto* dict = std::get_if<Dict>(&content);
    return dict ? *dict : empty;
}

int32_t Value::toInt() const { return held<int32_t>(toInt64()); }
uint32_t Value::toUnsigned() const { return held<uint32_t>(toInt64()); }
int64_t Value::toInt64() const { return parseInt64(text()); }
float Value::toFloat() const { return parseFloat(text()); }
double Value::toDouble() const { return parseDouble(text()); }
bool Value::toBool() const { return text() == "true" || toInt64() != 0; }

size_t Value::size() const { return isDict() ? dict().size() : list().size(); }

bool Value::has(std::string_view key) const { return dict().contains(key); }

const Value& Value::operator[](std::string_view key) const {
    const Dict& entries = dict();
    const auto entry = entries.find(key);
    return entry == entries.end() ? none : entry->second;
}

const Value& Value::at(size_t index) const {
    const List& entries = list();
    // A negative index arrives from operator[] as SIZE_MAX, which fails this check too.
    return index < entries.size() ? entries[index] : none;
}

bool Value::insert(std::string_view key, Value value) {
    // A text or a list is thrown away here, not just the empty value.
    if (!isDict()) content = Dict{};
    return std::get<Dict>(content).emplace(key, std::move(value)).second;
}

void Value::set(std::string_view key, Value value) {
    if (!isDict()) content = Dict{};
    std::get<Dict>(content).insert_or_assign(std::string(key), std::move(value));
}

void Value::append(Value value) {
    if (!isList()) content = List{};
    std::get<List>(content).push_back(std::move(value));
}

const Value& ValueObject::of(const Object* object) {
    const auto* carrier = dynamic_cast<const ValueObject*>(object);
    // The reference points into the object and must not outlive it.
    return carrier ? carrier->value : none;
}

} // namespace engine
