#pragma once

#include <array>
#include <cstdint>
#include <string_view>

namespace engine {
class Value;
}

// The eight attributes of ships and parts, as totals or as differences.
struct _AppendAttrib {
    int32_t attack = 0, defense = 0, speed = 0, range = 0, durable = 0, burden = 0, sailor = 0, supply = 0;

    _AppendAttrib& operator+=(const _AppendAttrib& other);
    _AppendAttrib& operator-=(const _AppendAttrib& other);
    friend _AppendAttrib operator+(_AppendAttrib a, const _AppendAttrib& b) { return a += b; }
    friend _AppendAttrib operator-(_AppendAttrib a, const _AppendAttrib& b) { return a -= b; }
    _AppendAttrib operator-() const { return _AppendAttrib() - *this; }
    bool operator==(const _AppendAttrib&) const = default;
};

// For rules that treat them all alike:
//
//     for (const auto attribute : allAttributes) ship.*attribute += part.*attribute;
inline constexpr std::array allAttributes{
    &_AppendAttrib::attack,  &_AppendAttrib::defense, &_AppendAttrib::speed,  &_AppendAttrib::range,
    &_AppendAttrib::durable, &_AppendAttrib::burden,  &_AppendAttrib::sailor, &_AppendAttrib::supply,
};

// What a table calls them, in the order above. An empty name leaves its attribute 0.
using AttributeColumns = std::array<std::string_view, allAttributes.size()>;
_AppendAttrib attributesFromRow(const engine::Value& row, const AttributeColumns& columns,
                                std::string_view prefix = {}, std::string_view suffix = {});
