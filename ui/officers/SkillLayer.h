#pragma once

#include "ui/officers/Lesson.h"

// An officer learns a skill from a book. It takes the place of the one in that slot.
class SkillLayer : public Lesson {
public:
    SkillLayer(int32_t officer, int32_t slot, const engine::Callback& onClose, const engine::Callback& onStore);

    bool setHighlight(std::string_view key) override;
    void eventTargetSkillIndexChanged(int32_t slot) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

private:
    // A skill with its picture, its name and what it does for him.
    struct Skill {
        engine::Ref<engine::Sprite> icon;
        engine::Ref<engine::Label> name, text;
    };
    static Skill placeSkill(engine::Node* on, float y);
    void show(const Skill& skill, int32_t id) const;
    void showCurrent();
    std::string describe(int32_t skillID) const;
    bool showAfter(int32_t book) override;
    void learn(int32_t book) override;
    using Lesson::show;

    int32_t slot;
    Skill now, next;
};
