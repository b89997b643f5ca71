/*
 * Turns XML property lists into Value trees and back. Reading is a mutual recursion: valueOf
 * chooses by element name, and dictOf and listOf call it again for their entries with one level
 * less to spend. Writing recurses over the Value alone and makes every leaf a string element, so a
 * flag read as "1" is written as the text 1, not as true. Only read() logs a failure; parse() just
 * answers with none.
 */
#include "platform/engine/PropertyList.h"

#include <sstream>

#include <pugixml.hpp>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"

namespace engine {

namespace {

// Deeper than any list of ours; a file from outside must not exhaust the stack.
constexpr int deepest = 64;

Value valueOf(const pugi::xml_node& node, int depth);

Value dictOf(const pugi::xml_node& node, int depth) {
    Value::Dict dict;
    for (pugi::xml_node key = node.child("key"); key; key = key.next_sibling("key")) {
        // The value is whatever node follows the key, and of a key that occurs twice the later one
        // stays.
        dict.insert_or_assign(key.text().get(), valueOf(key.next_sibling(), depth));
    }
    return dict;
}

Value listOf(const pugi::xml_node& node, int depth) {
    Value::List list;
    for (const pugi::xml_node& entry : node) {
        if (entry.type() == pugi::node_element) list.push_back(valueOf(entry, depth));
    }
    return list;
}

Value valueOf(const pugi::xml_node& node, int depth) {
    // A branch that is too deep ends in an empty value, and the rest of the list is still read.
    if (depth == 0) return {};
    const std::string_view kind = node.name();
    if (kind == "dict") return dictOf(node, depth - 1);
    if (kind == "array") return listOf(node, depth - 1);
    if (kind == "true") return "1";
    if (kind == "false") return "0";
    return node.text().get();
}

void write(pugi::xml_node parent, const Value& value) {
    if (value.isDict()) {
        pugi::xml_node dict = parent.append_child("dict");
        for (const auto& [key, entry] : value.dict()) {
            dict.append_child("key").text().set(key.c_str());
            write(dict, entry);
        }
    } else if (value.isList()) {
        pugi::xml_node list = parent.append_child("array");
        for (const Value& entry : value.list()) write(list, entry);
    } else {
        parent.append_child("string").text().set(value.text().c_str());
    }
}

} // namespace

std::optional<Value> PropertyList::parse(std::string_view xml) {
    pugi::xml_document document;
    // Blanks between elements are dropped, or next_sibling() in dictOf would meet them instead of
    // the value; an element that holds nothing but blanks keeps them as its text.
    const auto options = pugi::parse_default | pugi::parse_ws_pcdata_single;
    if (!document.load_buffer(xml.data(), xml.size(), options)) return {};
    const pugi::xml_node root = document.child("plist").first_child();
    if (!root) return {};
    return valueOf(root, deepest);
}

std::optional<Value> PropertyList::read(std::string_view name) {
    const auto xml = Files::read(name);
    auto value = xml ? parse(*xml) : std::nullopt;
    if (!value) log("cannot read the list %.*s", int(name.size()), name.data());
    return value;
}

std::string PropertyList::write(const Value& value) {
    pugi::xml_document document;
    pugi::xml_node declaration = document.append_child(pugi::node_declaration);
    declaration.append_attribute("version") = "1.0";
    declaration.append_attribute("encoding") = "UTF-8";
    pugi::xml_node list = document.append_child("plist");
    list.append_attribute("version") = "1.0";
    // Qualified, because the member of the same name hides the helper here.
    engine::write(list, value);
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return text.str();
}

} // namespace engine
