/*
 * Draws one row of a board and the captions above it from the same column table, so both line up.
 * BoardLine keeps two pools of labels, one for names and one for numbers, and show hands them out
 * again on each call.
 */
#include "ui/honours/Board.h"

#include "foundation/Global.h"

void BoardLine::show(std::span<const BoardColumn> columns, const std::vector<std::string>& texts, int32_t color,
                     float begin) {
    // The braces copy the two vectors, but the copies refer to the same labels, so hiding works.
    // Empty texts therefore leave a blank line.
    for (const auto& kind : {names, numbers})
        for (const auto& label : kind) label->setVisible(false);
    size_t usedNames = 0, usedNumbers = 0;
    for (size_t i = 0; i < std::min(columns.size(), texts.size()); ++i) {
        const bool isName = columns[i].holds == BoardColumn::Names;
        auto& kind = isName ? names : numbers;
        const size_t place = isName ? usedNames++ : usedNumbers++;
        // Places are handed out in sequence, so a pool grows by one label at most per column.
        if (place == kind.size())
            kind.push_back(isName ? engine::Ref<engine::Label>(placeWords(this, "", {}, 0, sizes::small))
                                  : engine::Ref<engine::Label>(
                                        placeText(this, "", {}, fonts::normal, inks::leather, Align::Left)));
        engine::Label& label = *kind[place];
        label.setVisible(true);
        // For a row in a list that starts at 262, a column at 278 lands at 16.
        label.setPositionInPixels({columns[i].x - begin, 0});
        label.setRoom(columns[i].room / engine::pixelsPerUnit);
        label.setText(texts[i]);
        label.setColor(BWForegroundColor(color));
    }
}

engine::Ref<engine::Node> placeHeaders(engine::Node* parent, std::span<const BoardColumn> columns, float y) {
    const auto line = placeNode(parent, engine::make<engine::Node>(), {0, y}, 1);
    for (const BoardColumn& column : columns)
        placeText(line.get(), BWLocalizedString(column.header), {column.x, 0}, fonts::raisedNormal, inks::cream,
                  Align::Left, column.room);
    return line;
}
