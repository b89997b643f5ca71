/*
 * Reads a part's numbers through a fixed order of member pointers, so that an index means the same
 * number in each function.
 */
#include "ui/toolkit/PartNumbers.h"

#include <span>

#include "foundation/Global.h"
#include "model/Attributes.h"

namespace {
// Supply is no part's affair.
constexpr auto order = std::span(allAttributes).first<7>();
}

std::vector<PartNumber> partNumbers(const _AppendAttrib& adds) {
    std::vector<PartNumber> numbers;
    for (size_t i = 0; i < order.size(); ++i) {
        // Zeros leave gaps, so an entry's place in the list may differ from its which;
        // partNumber() needs the latter.
        if (adds.*order[i] == 0) continue;
        numbers.push_back({BWLocalizedString(StringWithFormat("COMPONENT_ADD_%02d", i + 1)), adds.*order[i], i});
    }
    return numbers;
}

int64_t partNumber(const _AppendAttrib& adds, size_t which) { return adds.*order[which]; }
int32_t partColor(int64_t value) { return value > 0 ? inks::darkGreen : inks::darkRed; }
