#pragma once

#include <array>

#include "platform/engine/PictureReader.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Place.h"

// The player's officers: what the chosen one can do, who leads the fleet, what they learn, and who has to go.
class AdjutantManage : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    // Whoever opened it closes it, and knows the way to the store: its callback gets the shelf.
    AdjutantManage(const engine::Callback& onClose, const engine::Callback& onStore);
    // He may look at them soon.
    static void readPicturesAhead() { engine::PictureReader::begin({"gui-adjutant-manage.png"}); }

    bool setHighlight(std::string_view key);
    void show() override;

    void updateFromAdjutant() override;
    void updateFromPlayer(const _GamePlayer& player) override;

    engine::Size cellSizeForTable(XSTableView*) override { return {160, 154}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView*, XSTableViewCell* cell) override { choose(int32_t(cell->objectID())); }

private:
    const Sheets pictures{"gui-adjutant-manage"};
    void placeNumbers();
    void placeSkills();
    void choose(int32_t index);
    void showSkills(const std::array<int32_t, 3>& skills);

    void onPermitClick();
    void onFireClick();
    void onSureFireClick();
    void onKnowNoClick();
    void onAddClick();
    void onSureAddClick();
    void onStudyClick();
    void onSkillClick(engine::Object* slot);
    void openLesson(const engine::Ref<ViewLayer>& next);
    void onLessonReturn();
    void onBuyExercises();
    void onBuyBooks();

    const engine::Callback onClose, onStore;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Menu> menu;
    engine::Ref<engine::Sprite> portrait, flag, experienceBar, mark;
    engine::Ref<engine::Label> name, worth, level, experience, crew, whoLeads;
    // Battle, trade, exploring, loyalty, pay.
    std::array<engine::Ref<engine::Label>, 5> numbers;
    std::array<engine::Ref<Button>, 3> slots;
    std::array<engine::Ref<engine::Sprite>, 3> skillIcons;
    engine::Ref<Button> close, appoint, study, fire;
    engine::Ref<CoinBar> coins;
    engine::Ref<GoldBar> gold;
    engine::Ref<ViewLayer> lesson;
    int32_t chosen = 0;
};
