#pragma once

#include <cstdint>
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

// What the server remembers: one SQLite file, which also survives a server that was killed.
class Database {
public:
    using Argument = std::variant<int64_t, std::string_view>;

    explicit Database(const std::string& path);

    // The rows, each a list of its columns. What fails throws, and the message that wanted it is answered with an
    // error.
    //
    //     const int64_t role = database.run("SELECT role FROM account WHERE udid = ?", {udid})[0][0].toInt64();
    engine::Value run(Sql statement, std::initializer_list<Argument> arguments = {});

private:
    struct Close {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };

    sqlite3_stmt* prepared(const char* text);

    std::unique_ptr<sqlite3, Close> database;
    std::map<std::string_view, std::unique_ptr<sqlite3_stmt, Close>> statements;
};
