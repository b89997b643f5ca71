/*
 * Turns what a part adds into a list of captions and values, leaving out the zeros.
 */
#include "ui/ships/PartNumbers.h"

#include "foundation/Global.h"
#include "model/Attributes.h"

namespace {
// The position is kept in the PartNumber and, plus one, picks the caption: speed at 2 takes
// COMPONENT_ADD_03. Another order here needs the captions moved as well.
constexpr int32_t _AppendAttrib::*order[] = {
    &_AppendAttrib::attack,  &_AppendAttrib::defense, &_AppendAttrib::speed, &_AppendAttrib::range,
    &_AppendAttrib::durable, &_AppendAttrib::burden,  &_AppendAttrib::sailor};
}

std::vector<PartNumber> partNumbers(const _AppendAttrib& adds) {
    std::vector<PartNumber> numbers;
    for (size_t i = 0; i < std::size(order); ++i) {
        if (adds.*order[i] == 0) continue;
        numbers.push_back({BWLocalizedString(StringWithFormat("COMPONENT_ADD_%02d", i + 1)), adds.*order[i], i});
    }
    return numbers;
}

// which is a position in order, as partNumbers hands it out, and must be below 7.
int64_t partNumber(const _AppendAttrib& adds, size_t which) { return adds.*order[which]; }
int32_t partColor(int64_t value) { return value > 0 ? inks::darkGreen : inks::darkRed; }
