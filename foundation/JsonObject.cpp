/*
 * Builds JSON trees with json-c, writes them out as text, and reads JSON back into engine values.
 * The add functions wrap each value in an owning Tree and pass it to addToDict() or addToArray(),
 * which hand it on to json-c once it has a place. Parsing replaces the same tree that building
 * uses, so a parse discards whatever was being built. The values read are copied into parsedDict
 * or parsedArray, depending on what stands at the top.
 */
#include "foundation/JsonObject.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include <json-c/json.h>

#include "platform/engine/Files.h"

using engine::Value;

namespace {

// json-c's own way to print a double follows the locale.
json_object* newDouble(double number) {
    // JSON has no word for the others, and a record with one could not be read again.
    const double written = std::isfinite(number) ? number : 0;
    // json-c keeps the given text beside the number and prints that text, which bypasses its own
    // formatting.
    return json_object_new_double_s(written, engine::textOf(written).c_str());
}

json_object* newString(std::string_view text) { return json_object_new_string_len(text.data(), int(text.size())); }

// Turns a json-c tree into values by recursion. Numbers and flags become texts, true being "1" and
// false "0".
Value valueOf(json_object* value) {
    switch (json_object_get_type(value)) {
    case json_type_null: return {};
    case json_type_boolean: return json_object_get_boolean(value) ? "1" : "0";
    case json_type_double: return engine::textOf(json_object_get_double(value));
    case json_type_int: return json_object_get_string(value);
    case json_type_string:
        return std::string_view(json_object_get_string(value), size_t(json_object_get_string_len(value)));
    case json_type_object: {
        Value::Dict dict;
        // json-c stands a null pointer for a JSON null. Such members are dropped, so {"a":null}
        // reads as an empty dictionary.
        json_object_object_foreach(value, key, member) {
            if (member) dict.insert_or_assign(key, valueOf(member));
        }
        return dict;
    }
    case json_type_array: {
        Value::List list;
        // Nulls are dropped here as well, which moves later entries forward: [1,null,3] becomes a
        // list of two, with "3" at index 1.
        for (size_t index = 0; index < json_object_array_length(value); ++index) {
            if (json_object* element = json_object_array_get_idx(value, index)) list.push_back(valueOf(element));
        }
        return list;
    }
    }
    return {};
}

} // namespace

// Gives up one reference; json-c frees the value with the last one, along with the members it
// holds.
void JsonObject::Release::operator()(json_object* value) const { json_object_put(value); }
void JsonObject::Release::operator()(json_tokener* parser) const { json_tokener_free(parser); }

JsonObject::JsonObject() : parsedDict(Value::Dict{}), parsedArray(Value::List{}) {}
JsonObject::~JsonObject() = default;

// The value is released only after the type check. If the tree is a list, the value stays with the
// caller's Tree, so a temporary is freed and another JsonObject keeps its own. A key that exists
// already gets the new value.
void JsonObject::addToDict(std::string_view key, Tree&& value) {
    if (!tree) tree.reset(json_object_new_object());
    if (!json_object_is_type(tree.get(), json_type_object)) return;
    json_object_object_add(tree.get(), std::string(key).c_str(), value.release());
}

void JsonObject::addToArray(Tree&& value) {
    if (!tree) tree.reset(json_object_new_array());
    if (json_object_is_type(tree.get(), json_type_array)) json_object_array_add(tree.get(), value.release());
}

// Never creates a list, unlike addToArray(). The range check matters because json-c would grow the
// array instead: in a list of three, index 3 is refused here.
bool JsonObject::setAtIndex(Tree&& value, int32_t index) {
    if (!json_object_is_type(tree.get(), json_type_array)) return false;
    if (index < 0 || size_t(index) >= json_object_array_length(tree.get())) return false;
    json_object_array_put_idx(tree.get(), size_t(index), value.release());
    return true;
}

void JsonObject::addDictInterger(std::string_view key, int32_t number) {
    addToDict(key, Tree(json_object_new_int(number)));
}
void JsonObject::addDictDouble(std::string_view key, double number) { addToDict(key, Tree(newDouble(number))); }
void JsonObject::addDictBoolean(std::string_view key, bool on) {
    addToDict(key, Tree(json_object_new_boolean(on)));
}
void JsonObject::addDictString(std::string_view key, const std::string& text) {
    addToDict(key, Tree(newString(text)));
}
void JsonObject::addDictString(std::string_view key, const char* text) {
    if (text) addToDict(key, Tree(newString(text)));
}
// An object cannot be added to itself, since its tree would then contain itself.
void JsonObject::addDictObject(std::string_view key, JsonObject* other) {
    if (canTakeFrom(other)) addToDict(key, std::move(other->tree));
}

void JsonObject::addArrayInteger(int32_t number) { addToArray(Tree(json_object_new_int(number))); }
void JsonObject::addArrayDouble(double number) { addToArray(Tree(newDouble(number))); }
void JsonObject::addArrayBoolean(bool on) { addToArray(Tree(json_object_new_boolean(on))); }
void JsonObject::addArrayString(const std::string& text) { addToArray(Tree(newString(text))); }
void JsonObject::addArrayString(const char* text) {
    if (text) addToArray(Tree(newString(text)));
}
void JsonObject::addArrayObject(JsonObject* other) {
    if (canTakeFrom(other)) addToArray(std::move(other->tree));
}

bool JsonObject::setArrayIntegerAtIndex(int32_t number, int32_t index) {
    return setAtIndex(Tree(json_object_new_int(number)), index);
}
bool JsonObject::setArrayDoubleAtIndex(double number, int32_t index) {
    return setAtIndex(Tree(newDouble(number)), index);
}
bool JsonObject::setArrayBooleanAtIndex(bool on, int32_t index) {
    return setAtIndex(Tree(json_object_new_boolean(on)), index);
}
// A null text changes nothing and still counts as success, whatever the index.
bool JsonObject::setArrayStringAtIndex(const char* text, int32_t index) {
    return !text || setAtIndex(Tree(newString(text)), index);
}
// True also when there is nothing to move in; after a refused index the other object keeps its
// tree.
bool JsonObject::setArrayObjectAtIndex(JsonObject* other, int32_t index) {
    return !canTakeFrom(other) || setAtIndex(std::move(other->tree), index);
}

std::string JsonObject::generateJsonString() const {
    if (!tree) return "";
    size_t length = 0;
    // The text belongs to the tree and lasts only until that changes, so it is copied on return.
    const char* text = json_object_to_json_string_length(tree.get(), JSON_C_TO_STRING_PLAIN, &length);
    return {text, length};
}

bool JsonObject::saveToFile(const std::string& path) const {
    return engine::Files::replacePath(path, generateJsonString());
}

int32_t JsonObject::parseJson(std::string_view text) {
    tree.reset();
    // json-c takes the length as an int, so a longer text is refused before the cast.
    if (text.size() > size_t(std::numeric_limits<int32_t>::max())) return json_tokener_error_size;
    if (!parser) parser.reset(json_tokener_new());
    // The parser is kept between calls; the reset drops what an earlier, perhaps unfinished, text
    // left in it.
    json_tokener_reset(parser.get());
    tree.reset(json_tokener_parse_ex(parser.get(), text.data(), int(text.size())));
    // A number at the top could go on until the parser sees an end.
    if (json_tokener_get_error(parser.get()) == json_tokener_continue) {
        // The one byte passed is the literal's terminating zero. It completes a text such as 12,
        // while a cut-off {"a":1 turns into an error.
        tree.reset(json_tokener_parse_ex(parser.get(), "", 1));
    }
    if (const int32_t error = json_tokener_get_error(parser.get())) return error;

    json_object* read = tree.get();
    // Only the value matching the top type is replaced. After a dictionary and then a list, both
    // results are there, so call reset() first where old content would mislead.
    if (json_object_is_type(read, json_type_object) && json_object_object_length(read)) parsedDict = valueOf(read);
    if (json_object_is_type(read, json_type_array) && json_object_array_length(read)) parsedArray = valueOf(read);
    return 0;
}

int32_t JsonObject::loadFromFile(const std::string& path) {
    // A file that cannot be read leaves the object untouched, whereas bad JSON leaves it empty,
    // because the reset comes in between.
    const auto text = engine::Files::readPath(path);
    if (!text) return 1;
    reset();
    return parseJson(*text) ? -1 : 0;
}

void JsonObject::reset() {
    parsedDict = Value::Dict{};
    parsedArray = Value::List{};
    tree.reset();
    parser.reset();
}

std::span<const engine::Value> listedEntries(const engine::Value& reply, std::string_view key) {
    const std::span<const engine::Value> all = reply[key].list();
    // The announced size is held within the real one: with three entries, a "listsize" of 5 gives
    // three and -1 gives none. The span owns nothing, so the reply must outlive it.
    return all.first(size_t(std::clamp<int64_t>(reply["listsize"].toInt(), 0, int64_t(all.size()))));
}
