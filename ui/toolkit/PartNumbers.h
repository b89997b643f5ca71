#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct _AppendAttrib;

// What a part adds to its ship: a line for each number that isn't 0.
struct PartNumber {
    std::string name;
    int64_t value = 0;
    // Which of the seven it is.
    size_t which = 0;
};
std::vector<PartNumber> partNumbers(const _AppendAttrib& adds);
// The same of another grade.
int64_t partNumber(const _AppendAttrib& adds, size_t which);
// Green for more, red for less: one of the inks.
int32_t partColor(int64_t value);
