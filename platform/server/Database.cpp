/*
 * Runs SQL text on one SQLite connection and hands back what it yields as engine values. Both run
 * and value go through forEachRow, which takes the compiled statement from a cache, binds, steps
 * and resets it. The constructor checks the file and then runs the schema within one Transaction,
 * whose destructor rolls back unless keep has committed.
 */
#include "platform/server/Database.h"

#include <sqlite3.h>

#include <optional>
#include <stdexcept>

#include "platform/engine/Log.h"
#include "platform/server/Schema.h"

using engine::Value;

namespace {

// Numbers come as text too, and NULL becomes none. The byte count is asked after the text, since
// fetching the text may convert the cell and change its length.
Value cell(sqlite3_stmt* row, int column) {
    const auto* bytes = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return bytes ? Value(std::string(bytes, size_t(sqlite3_column_bytes(row, column)))) : Value();
}

} // namespace

// Members are destroyed in reverse order, so the cached statements are finalized first;
// sqlite3_close refuses a connection that still has some.
void Database::Close::operator()(sqlite3* database) const { sqlite3_close(database); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::Database(const std::string& path) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(path.c_str(), &opened);
    // Taken over before the check, as a failed open usually still leaves a handle to close.
    database.reset(opened);
    try {
        if (result != SQLITE_OK) throw std::runtime_error(sqlite3_errstr(result));
        // A server that is just ending may still hold the file.
        sqlite3_busy_timeout(opened, 2000);
        if (const Value found = value("PRAGMA quick_check(1)"); found.text() != "ok")
            throw std::runtime_error(found.text());
        // SQLite can't change to WAL inside a transaction, so this comes before creation begins.
        run("PRAGMA journal_mode = WAL");
        run("PRAGMA synchronous = NORMAL");
        Transaction creation(*this);
        for (const Sql& table : schema) run(table);
        creation.keep();
    } catch (const std::exception& error) {
        throw std::runtime_error(
            "The game server can't read its memory, " + path + ": " + error.what() +
            "\nMove the file to another place, and the server begins a new one. Your captain's "
            "own game is kept elsewhere.");
    }
}

sqlite3_stmt* Database::prepared(const char* text) {
    // The key is a view of the statement's text, not a copy; Sql's consteval constructor admits
    // only constants, which stay. Equal texts share one statement.
    auto& statement = statements[text];
    if (!statement) {
        sqlite3_stmt* made = nullptr;
        if (sqlite3_prepare_v3(database.get(), text, -1, SQLITE_PREPARE_PERSISTENT, &made, nullptr) != SQLITE_OK)
            throw std::runtime_error(sqlite3_errmsg(database.get()));
        statement.reset(made);
    }
    return statement.get();
}

void Database::forEachRow(const char* text, Arguments arguments, const std::function<void(sqlite3_stmt*)>& read) {
    sqlite3_stmt* statement = prepared(text);
    // Also after a failure, or the next use would find it busy and its arguments gone.
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> reset(statement, &sqlite3_reset);

    int place = 0;
    for (const Argument& argument : arguments) {
        ++place;
        if (const auto* number = std::get_if<int64_t>(&argument)) {
            sqlite3_bind_int64(statement, place, *number);
        } else {
            const auto& bytes = std::get<std::string_view>(argument);
            // A view of nothing would be no text at all.
            sqlite3_bind_text64(statement, place, bytes.data() ? bytes.data() : "", bytes.size(), SQLITE_STATIC,
                                SQLITE_UTF8);
        }
    }

    int result;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW) read(statement);
    if (result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(database.get()));
}

Value Database::run(Sql text, Arguments arguments) {
    Value::List rows;
    forEachRow(text.text, arguments, [&](sqlite3_stmt* row) {
        Value::Dict columns;
        for (int column = 0; column < sqlite3_column_count(row); ++column)
            columns.insert_or_assign(sqlite3_column_name(row, column), cell(row, column));
        rows.emplace_back(std::move(columns));
    });
    return rows;
}

Value Database::value(Sql text, Arguments arguments) {
    std::optional<Value> first;
    forEachRow(text.text, arguments, [&](sqlite3_stmt* row) {
        // A NULL in the first row fills first too, so no later row replaces it.
        if (!first) first = cell(row, 0);
    });
    return first.value_or(Value());
}

Database::Transaction::~Transaction() {
    if (kept) return;
    // An exception that left a destructor would end the process.
    try {
        database.run("ROLLBACK");
    } catch (const std::exception& error) {
        // After some failures SQLite has done so itself.
        engine::log("nothing to take back: %s", error.what());
    }
}

void Database::Transaction::keep() {
    // Should COMMIT throw, kept stays false and the destructor rolls back.
    database.run("COMMIT");
    kept = true;
}
