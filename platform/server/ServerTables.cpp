/*
 * Keeps the server's tables in memory, read from one property list file, and finds rows in them by
 * ID. The constructor and later calls share refresh(), which replaces all tables at once or leaves
 * them as they were.
 */
#include "platform/server/ServerTables.h"

#include <stdexcept>
#include <system_error>
#include <utility>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/PropertyList.h"

using engine::Value;

ServerTables::ServerTables(std::string path) : path(std::move(path)) {
    if (!refresh()) throw std::runtime_error("The game server finds no tables in " + this->path);
}

// Goes through the rows in order and compares IDs as text, so the first match wins and "07"
// doesn't find 7. The empty value is static because a reference to it is returned.
const Value& ServerTables::row(std::string_view table, std::string_view id) const {
    static const Value none;
    for (const Value& row : tables[table].list())
        if (row["ID"].text() == id) return row;
    return none;
}

bool ServerTables::refresh() {
    std::error_code error;
    const auto time = std::filesystem::last_write_time(path, error);
    if (error || time == written) return false;
    // Noted before reading, so that a broken file is logged once and not at every call. The old
    // tables serve until the file changes again.
    written = time;
    const auto bytes = engine::Files::readPath(path);
    const auto read = bytes ? engine::PropertyList::parse(*bytes) : std::nullopt;
    if (!read) {
        engine::log("the server's tables in %s can't be read", path.c_str());
        return false;
    }
    tables = *read;
    return true;
}

JsonText rowText(const Value& row, std::string_view members) {
    JsonText text = JsonText::picked(row, members);
    text.add("id", row["ID"].toInt());
    return text;
}

std::vector<JsonText> rowTexts(const Value& table, std::string_view members) {
    std::vector<JsonText> texts;
    for (const Value& row : table.list()) texts.push_back(rowText(row, members));
    return texts;
}
