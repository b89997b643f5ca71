#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

struct lua_State;

// One call of a script into the game: what the script hands over, and what it gets back. The first argument is 1. One of
// a wrong kind ends the script with an error.
class ScriptCall {
public:
    explicit ScriptCall(lua_State* lua);

    int32_t size() const { return given; }
    bool isNil(int32_t place) const;
    std::string text(int32_t place) const;
    // Of whatever kind it is.
    std::string shown(int32_t place) const;
    // In bytes, of all arguments.
    size_t longestText() const;
    // Numbers are held at the limits of what they become, and what is no number is 0.
    double real(int32_t place) const;
    int32_t number(int32_t place) const;
    int32_t number(int32_t place, int32_t fallback) const { return place > given ? fallback : number(place); }
    uint32_t id(int32_t place) const;
    // Everything is true but false and nil.
    bool isTrue(int32_t place, bool fallback = false) const;

    void answer(bool yes);
    void answer(int32_t number) { answer(double(number)); }
    void answer(int64_t number) { answer(double(number)); }
    void answer(double number);
    void answer(std::string_view text);
    void answerNil();
    // A table with these fields; an empty text is left out.
    struct Field {
        const char* name;
        std::variant<double, std::string_view> value;
    };
    void answer(std::initializer_list<Field> fields);
    // A list: each answer after it is put into it by add().
    void beginList();
    void add();
    int32_t answers() const;

private:
    lua_State* lua;
    int32_t given;
    int32_t listLength = 0;
};
