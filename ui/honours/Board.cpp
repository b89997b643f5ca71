#include "ui/honours/Board.h"

#include "foundation/Global.h"

void BoardLine::show(std::span<const BoardColumn> columns, const std::vector<std::string>& texts, int32_t color,
                     float begin) {
    constexpr int32_t small = 2;
    removeAllChildren();
    for (size_t i = 0; i < std::min(columns.size(), texts.size()); ++i)
        placeWords(this, texts[i], {columns[i].x - begin, 0}, columns[i].room, small, color);
}

engine::Ref<engine::Node> placeHeaders(engine::Node* parent, std::span<const BoardColumn> columns, float y) {
    const auto line = placeNode(parent, engine::make<engine::Node>(), {0, y}, 1);
    for (const BoardColumn& column : columns)
        placeText(line.get(), BWLocalizedString(column.header), {column.x, 0}, 4, 0, Align::Left, column.room);
    return line;
}
