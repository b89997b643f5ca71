/*
 * Checks that a property list that parses can be written and read again, with the same text each
 * time.
 */
#include "fuzz/Input.h"
#include "platform/engine/PropertyList.h"

using engine::PropertyList;

void feed(std::string_view bytes) {
    const auto list = PropertyList::parse(bytes);
    if (!list) return;
    const std::string written = PropertyList::write(*list);
    const auto again = PropertyList::parse(written);
    expect(again && PropertyList::write(*again) == written);
}
