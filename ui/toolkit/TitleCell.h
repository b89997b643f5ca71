#pragma once

#include "ui/toolkit/Place.h"

// A strip with a title in the list at a screen's left edge: a task, something that runs today. The chosen one is blue, and
// what is new pulses.
//
//     list = placeTitles(this, this);
//     cell->show(task.name, row == chosen, task.finished);
class TitleCell : public XSTableViewCell {
public:
    // Of a row, in layout points.
    static constexpr engine::Size rowSize{224, 80};
    TitleCell();

    void show(const std::string& title, bool isChosen, bool isNew);
    // Before the title; an empty name takes it away.
    void setSign(std::string_view picture);

private:
    const engine::Ref<engine::Sprite> strip, sign;
    const engine::Ref<engine::SystemLabel> title, titleBesideSign;
};

// The list for such strips, with the line at its right. Their pictures stand in the sheet "gui-task".
engine::Ref<XSTableView> placeTitles(ViewLayer* screen, XSTableViewDataSource* source);
