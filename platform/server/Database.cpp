#include "platform/server/Database.h"

#include <sqlite3.h>

#include <stdexcept>

namespace {

constexpr Sql tables[] = {
    // Who plays: the account platform's id once it is known. The device says who it is before that, and after a
    // lost connection. Both open a record, so only their digests are kept.
    "CREATE TABLE IF NOT EXISTS account (role INTEGER PRIMARY KEY, udid TEXT UNIQUE)",
    "CREATE TABLE IF NOT EXISTS device (id TEXT PRIMARY KEY, role INTEGER NOT NULL REFERENCES account)",
    // The last upload, as the game sent it.
    "CREATE TABLE IF NOT EXISTS record (role INTEGER PRIMARY KEY REFERENCES account, content TEXT NOT NULL)",
};

} // namespace

void Database::Close::operator()(sqlite3* database) const { sqlite3_close(database); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::Database(const std::string& path) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(path.c_str(), &opened);
    database.reset(opened);
    if (result != SQLITE_OK) throw std::runtime_error(path + ": " + sqlite3_errstr(result));
    // A server that is just ending may still hold the file.
    sqlite3_busy_timeout(opened, 2000);
    run("PRAGMA journal_mode = WAL");
    run("PRAGMA synchronous = NORMAL");
    for (const Sql& table : tables) run(table);
}

sqlite3_stmt* Database::prepared(const char* text) {
    auto& statement = statements[text];
    if (!statement) {
        sqlite3_stmt* made = nullptr;
        if (sqlite3_prepare_v3(database.get(), text, -1, SQLITE_PREPARE_PERSISTENT, &made, nullptr) != SQLITE_OK)
            throw std::runtime_error(sqlite3_errmsg(database.get()));
        statement.reset(made);
    }
    return statement.get();
}

engine::Value Database::run(Sql text, std::initializer_list<Argument> arguments) {
    sqlite3_stmt* statement = prepared(text.text);
    // Also after a failure, or the next use would find it busy and its arguments gone.
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> reset(statement, &sqlite3_reset);

    int place = 0;
    for (const Argument& argument : arguments) {
        ++place;
        if (const auto* number = std::get_if<int64_t>(&argument)) {
            sqlite3_bind_int64(statement, place, *number);
        } else {
            const auto& bytes = std::get<std::string_view>(argument);
            sqlite3_bind_text64(statement, place, bytes.data(), bytes.size(), SQLITE_STATIC, SQLITE_UTF8);
        }
    }

    engine::Value::List rows;
    int result;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW) {
        engine::Value::List row;
        for (int column = 0; column < sqlite3_column_count(statement); ++column) {
            const auto* bytes = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
            if (bytes) row.emplace_back(std::string(bytes, size_t(sqlite3_column_bytes(statement, column))));
            else row.emplace_back();
        }
        rows.emplace_back(std::move(row));
    }
    if (result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(database.get()));
    return rows;
}
