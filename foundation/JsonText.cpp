/*
 * Assembles JSON directly as a string, without keeping a tree. Objects and lists start as an empty
 * pair of brackets, and add() inserts each further value before the closing one. picked() uses the
 * same path to copy chosen members out of a value whose leaves are texts.
 */
#include "foundation/JsonText.h"

#include <json-c/json.h>

#include <cmath>
#include <memory>

using engine::Value;

JsonText::JsonText(std::string_view text) {
    const std::unique_ptr<json_object, int (*)(json_object*)> written(
        json_object_new_string_len(text.data(), int(text.size())), &json_object_put);
    // json-c does the quoting and escaping. Its text belongs to the temporary object, so it is
    // copied before that goes.
    json = json_object_to_json_string_ext(written.get(), JSON_C_TO_STRING_PLAIN);
}

// JSON has no word for what is no number.
JsonText::JsonText(double number) : json(engine::textOf(std::isfinite(number) ? number : 0)) {}

// Needs an object or a list to add to. {"a":1} loses its brace, gains a comma and "b":2, then gets
// the brace back; in a list the key is ignored.
void JsonText::add(std::string_view key, const JsonText& value) {
    if (value.isNone()) return;
    const char end = json.back();
    json.pop_back();
    if (json.size() > 1) json += ',';
    if (end == '}') json += JsonText(key).json + ':';
    json += value.json;
    json += end;
}

JsonText::JsonText(std::initializer_list<Member> members) : json("{}") {
    for (const Member& member : members) add(member.key, member.value);
}

JsonText::JsonText(const std::vector<JsonText>& list) : json("[]") {
    for (const JsonText& entry : list) add({}, entry);
}

JsonText JsonText::written(std::string_view json) {
    JsonText text;
    text.json = json;
    return text;
}

JsonText JsonText::picked(const Value& from, std::string_view members) {
    JsonText object = written("{}");
    while (!members.empty()) {
        const std::string_view word = members.substr(0, members.find(' '));
        // Skips the word and its space; the last word has no space, hence the minimum.
        members.remove_prefix(std::min(word.size() + 1, members.size()));
        const std::string_view key = word.substr(0, word.find_first_of("~${"));
        const Value& value = from[key];
        if (word.ends_with('$')) object.add(key, value.text());
        else if (word.ends_with('~')) object.add(key, value.toDouble());
        else if (word.ends_with('}')) object.add(key, written(value.text()));
        else object.add(key, value.toInt());
    }
    return object;
}

JsonText JsonText::pickedFromAll(const Value& list, std::string_view members) {
    std::vector<JsonText> all;
    for (const Value& entry : list.list()) all.push_back(picked(entry, members));
    return all;
}
