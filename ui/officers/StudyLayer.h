#pragma once

#include <array>

#include "ui/officers/Lesson.h"

// An officer grows by an exercise, when he is ready for it.
class StudyLayer : public Lesson {
public:
    StudyLayer(int32_t officer, const engine::Callback& onClose, const engine::Callback& onStore);

    bool setHighlight(std::string_view key) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

private:
    // Battle, trade, exploring.
    using Abilities = std::array<engine::Ref<engine::Label>, 3>;
    static Abilities placeAbilities(engine::Node* on, float y);
    void showCurrent();
    bool showAfter(int32_t exercise) override;
    void learn(int32_t exercise) override;

    const Abilities now, next;
};
