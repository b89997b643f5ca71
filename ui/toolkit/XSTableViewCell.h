#pragma once

#include <cstdint>

#include "platform/engine/Node.h"

// One row of a table. Rows out of sight are used again for others, so a cell class makes its labels and pictures
// once, in the constructor, and has a function that fills them with a row's data.
class XSTableViewCell : public engine::Node {
public:
    static constexpr uint32_t invalidIndex = 0x7FFFFFFF;

    // The row that it shows, or the invalid index.
    uint32_t objectID() const { return index; }
    void setObjectID(uint32_t row) { index = row; }
    virtual void reset() { index = invalidIndex; }

private:
    uint32_t index = invalidIndex;
};
