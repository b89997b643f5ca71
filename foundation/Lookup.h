#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <type_traits>

// Ask a map for a key, or a list for an index, that may not be there. The answer is the object or none; of a pointer
// it is what that points to. Maps have indexes, too, in the order of their keys.
//
//     const Skill* skill = lookUp(skills, id);
//     Ship* ship = elementAt(ships, index);

template <class Entry>
auto* objectOf(Entry& entry) {
    if constexpr (std::is_pointer_v<std::remove_const_t<Entry>>) return entry;
    else if constexpr (requires { entry.get(); }) return entry.get();
    else if constexpr (requires { entry.second; }) return objectOf(entry.second);
    else return &entry;
}

template <class Map, class Key>
auto* lookUp(Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : objectOf(*found);
}

template <class List>
auto* elementAt(List& list, int64_t index) {
    return index >= 0 && size_t(index) < std::size(list) ? objectOf(*std::next(std::begin(list), index)) : nullptr;
}
