#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "platform/engine/Value.h"

struct json_object;
struct json_tokener;

// The one JSON codec: builds messages and records, and reads replies and files into values whose leaves are
// all texts. Used by one thread at a time.
class JsonObject : public engine::Object {
public:
    JsonObject();
    ~JsonObject() override;

    // --- Building: the first addition makes the tree a dictionary or a list ---
    void addDictInterger(std::string_view key, int32_t number);
    void addDictDouble(std::string_view key, double number);
    void addDictBoolean(std::string_view key, bool on);
    // No text adds nothing.
    void addDictString(std::string_view key, const char* text);
    void addDictString(std::string_view key, const std::string& text);
    // Moves the other's tree in and leaves it without one.
    void addDictObject(std::string_view key, JsonObject* other);
    void addArrayInteger(int32_t number);
    void addArrayDouble(double number);
    void addArrayBoolean(bool on);
    void addArrayString(const char* text);
    void addArrayString(const std::string& text);
    void addArrayObject(JsonObject* other);
    // False outside the list.
    bool setArrayIntegerAtIndex(int32_t number, int32_t index);
    bool setArrayDoubleAtIndex(double number, int32_t index);
    bool setArrayBooleanAtIndex(bool on, int32_t index);
    bool setArrayStringAtIndex(const char* text, int32_t index);
    bool setArrayObjectAtIndex(JsonObject* other, int32_t index);

    // --- Writing and reading ---
    std::string generateJsonString() const;
    bool saveToFile(const std::string& path) const;
    // 0, or the parser's error code; then, and for an empty dictionary or list, what was read before stays.
    int32_t parseJson(std::string_view text);
    // 0; 1 when the file cannot be opened; -1 when it is no JSON.
    int32_t loadFromFile(const std::string& path);
    void reset();

    // What was read, at the top a dictionary or a list.
    engine::Value parsedDict, parsedArray;

private:
    struct Release {
        void operator()(json_object* value) const;
        void operator()(json_tokener* parser) const;
    };
    using Tree = std::unique_ptr<json_object, Release>;

    // These take the value only when there is a place for it.
    void addToDict(std::string_view key, Tree&& value);
    void addToArray(Tree&& value);
    bool setAtIndex(Tree&& value, int32_t index);
    // Whether there is another object with a tree to move in.
    bool canTakeFrom(const JsonObject* other) const { return other && other != this && other->tree; }

    std::unique_ptr<json_tokener, Release> parser;
    Tree tree;
};

// The entries of a list in a server's reply. Its "listsize" says how many of them count.
std::span<const engine::Value> listedEntries(const engine::Value& reply, std::string_view key);
