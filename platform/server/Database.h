#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "platform/engine/Value.h"

struct sqlite3;
struct sqlite3_stmt;

// A statement that stands in the source. What players send can only ever be an argument.
struct Sql {
    consteval Sql(const char* text) : text(text) {}
    const char* text;
};

// What the server remembers: one SQLite file, which also survives a server that was killed. What fails throws, and
// the message that wanted it is refused.
class Database {
public:
    using Argument = std::variant<int64_t, std::string_view>;
    using Arguments = std::initializer_list<Argument>;

    // Throws with words for the player when the file can't be used.
    explicit Database(const std::string& path);

    // The rows, their columns by name.
    //
    //     for (const Value& mail : database.run("SELECT ts, content FROM mail WHERE role = ?", {role}).list())
    engine::Value run(Sql statement, Arguments arguments = {});
    // The first column of the first row; none without a row.
    engine::Value value(Sql statement, Arguments arguments = {});

    // What happens in its life is all kept or all forgotten.
    class Transaction {
    public:
        explicit Transaction(Database& database) : database(database) { database.run("BEGIN IMMEDIATE"); }
        ~Transaction();
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;
        void keep();

    private:
        Database& database;
        bool kept = false;
    };

private:
    struct Close {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };

    sqlite3_stmt* prepared(const char* text);
    void forEachRow(const char* text, Arguments arguments, const std::function<void(sqlite3_stmt*)>& read);

    std::unique_ptr<sqlite3, Close> database;
    std::map<std::string_view, std::unique_ptr<sqlite3_stmt, Close>> statements;
};
