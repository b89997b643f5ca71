#pragma once

#include <span>
#include <string>
#include <vector>

#include "ui/toolkit/Place.h"

// A column of a board: what stands above it, where it begins, and how much room it has, in layout points.
struct BoardColumn {
    // Names may hold letters of any script, which take longer to draw.
    enum Holds : uint8_t { Numbers, Names };

    const char* header;
    float x, room;
    Holds holds = Numbers;
};

// One captain on a board, each column in its place. His names and numbers stand on one line around the node's height.
class BoardLine : public engine::Node {
public:
    // The columns' places are on the screen; the line begins there.
    void show(std::span<const BoardColumn> columns, const std::vector<std::string>& texts, int32_t color,
              float begin = 0);

private:
    std::vector<engine::Ref<engine::Label>> names, numbers;
};

// The captions above the columns.
engine::Ref<engine::Node> placeHeaders(engine::Node* parent, std::span<const BoardColumn> columns, float y);
