/*
 * Turns pairs of getter and setter into rows that convert between a C++ value and its saved form.
 * `member` works out the owner and the value's type at compile time and fills a RecordMember with
 * two plain functions. addMembers then calls the getters to build an object, and readMembers calls
 * the setters to restore one. The rows hold no owner, which the caller passes in, so they can
 * stand in constexpr tables.
 */
#pragma once

#include <array>
#include <string_view>
#include <type_traits>

#include "foundation/JsonText.h"

// What the player's record keeps of one thing, as rows of key, getter and setter. Saving and loading both walk them:
//
//     constexpr RecordMember<Ship> shipMembers[] = {
//         member<&Ship::getCurDurable, &Ship::setCurDurable>("CurDurable"),
//     };
template <class Owner>
struct RecordMember {
    std::string_view key;
    JsonText (*get)(const Owner& owner);
    void (*set)(Owner& owner, const engine::Value& saved);
};

namespace record {

// Left without a body: a getter that isn't const, or a setter that returns something, matches
// neither form below and doesn't compile.
template <class Function>
struct Method;
template <class Class, class Result>
struct Method<Result (Class::*)() const> {
    using Owner = Class;
};
template <class Class, class Argument>
struct Method<void (Class::*)(Argument)> {
    using Owner = Class;
    using Taken = std::remove_cvref_t<Argument>;
};

// The exact type picks the conversion; enums and int32_t take the last branch, through toInt.
template <class Taken>
Taken read(const engine::Value& saved) {
    if constexpr (std::is_same_v<Taken, std::string>) return saved.text();
    else if constexpr (std::is_same_v<Taken, bool>) return saved.toBool();
    else if constexpr (std::is_floating_point_v<Taken>) return saved.toFloat();
    else if constexpr (std::is_same_v<Taken, uint32_t>) return saved.toUnsigned();
    else if constexpr (std::is_same_v<Taken, int64_t>) return saved.toInt64();
    else return Taken(saved.toInt());
}

// Yes and no are 1 and 0.
template <class Held>
JsonText written(const Held& held) {
    if constexpr (std::is_same_v<Held, bool>) return int32_t(held);
    else if constexpr (std::is_class_v<Held> && std::is_convertible_v<Held, int64_t>) return int64_t(held);
    else return held;
}

} // namespace record

template <auto get, auto set>
constexpr auto member(std::string_view key) {
    using Setter = record::Method<decltype(set)>;
    using Owner = typename record::Method<decltype(get)>::Owner;
    // Without captures the lambdas become plain function pointers, which is possible because get
    // and set are template arguments.
    return RecordMember<Owner>{
        key,
        [](const Owner& owner) { return record::written((owner.*get)()); },
        [](Owner& owner, const engine::Value& saved) { (owner.*set)(record::read<typename Setter::Taken>(saved)); },
    };
}
// The same for a field.
template <class Owner, auto field>
constexpr RecordMember<Owner> member(std::string_view key) {
    return {
        key,
        [](const Owner& owner) { return record::written(owner.*field); },
        [](Owner& owner, const engine::Value& saved) {
            owner.*field = record::read<std::remove_cvref_t<decltype(owner.*field)>>(saved);
        },
    };
}

template <class Owner, size_t count>
void addMembers(JsonText& object, const RecordMember<Owner> (&members)[count], const Owner& owner) {
    for (const auto& each : members) object.add(each.key, each.get(owner));
}

// Whatever is missing reads as 0.
template <class Owner, size_t count>
void readMembers(const engine::Value& saved, const RecordMember<Owner> (&members)[count], Owner& owner) {
    // The setter runs for a missing key too, so the owner's old value doesn't survive a load.
    for (const auto& each : members) each.set(owner, saved[each.key]);
}
