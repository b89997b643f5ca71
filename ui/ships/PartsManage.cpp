/*
 * Lists the player's parts of one type, with a row of tabs to change the type. The desk owns the
 * parts; this window holds just the type, and a row number is the place of a part among those of
 * that type. Touching a row a second time either gives the row to whoever set a callback or opens
 * the dialog for improving and selling. A change of tab and news about parts both renew the list
 * and then the texts that depend on its being empty.
 */
#include "ui/ships/PartsManage.h"

#include <array>

#include "controller/PartCommands.h"
#include "foundation/Global.h"
#include "ui/ships/PartUpgrade.h"
#include "ui/toolkit/PartNumbers.h"

namespace {

// Above the lower edge and the hint, which lie at 100 to cover the end of the list.
constexpr int dialogZ = 110;
// The number of tabs, counting the first one that stands for all.
constexpr size_t partTypes = 6;

class PartCell : public XSTableViewCell {
public:
    // Cells are taken from the table and may have shown another part before, so everything that
    // differs between parts is set here, down to blanking the lines that this part does not fill.
    void show(const _GamePart& part) {
        icon->setPicture(StringWithFormat("component-icon-%u.png", part.id));
        name->setText(part.name);
        grade->setText(StringWithFormat("Lv%d", part.grade));
        use->setVisible(part.inUse);
        hull->setText(BWLocalizedString("STRING_2076") +
                      StringWithFormat(" %d/%d", part.curDurable, part.maxDurable));
        const std::vector<PartNumber> adds = partNumbers(part.append);
        for (size_t i = 0; i < lines.size(); ++i) {
            lines[i]->setText(i < adds.size() ? adds[i].name + StringWithFormat(" %+d", adds[i].value) : "");
            // A blank line may keep its old colour, as it is set again together with the next
            // text.
            if (i < adds.size()) lines[i]->setColor(BWForegroundColor(partColor(adds[i].value)));
        }
    }

private:
    // These initializers also hang the pieces on the cell, so a new cell is complete before show
    // is first called.
    const engine::Ref<engine::Sprite> bar = placePicture(this, "sel-adjutant-button.png", {156, 62}, -2);
    const engine::Ref<engine::Sprite> icon = placePicture(this, "", {54, 64}, 1);
    const engine::Ref<engine::Label> grade =
        placeText(this, "", {94, 28}, fonts::raisedSmall, inks::cream, Align::Right, 60, 2);
    const engine::Ref<engine::Label> use = placeText(this, BWLocalizedString("STRING_2314"), {54, 96},
                                                     fonts::raisedSmall, inks::cream, Align::Center, 90, 2);
    const engine::Ref<engine::Label> name =
        placeText(this, "", {108, 106}, fonts::normal, inks::brown, Align::Left, 194, 1);
    const engine::Ref<engine::Label> hull =
        placeText(this, "", {108, 82}, fonts::small, inks::dark, Align::Left, 194, 1);
    const std::array<engine::Ref<engine::Label>, 3> lines{
        placeText(this, "", {108, 60}, fonts::small, inks::dark, Align::Left, 194, 1),
        placeText(this, "", {108, 41}, fonts::small, inks::dark, Align::Left, 194, 1),
        placeText(this, "", {108, 22}, fonts::small, inks::dark, Align::Left, 194, 1)};
};

} // namespace

PartsManage::PartsManage() {
    setTouchPriority(-178);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStyleSwingLeft, _HideStyleNone);
    hear({ListenerKind::Part});
    placePicture(this, "part-bg.png", {480, 300});
    placePicture(this, BWLocalizedStringNeedPrefix("comp-title.png"), {576, 552});
    placePicture(this, "line-v.png", {402, 300});
    list = placeListWithoutFrame(this, this, {414, 78, 318, 442});
    placePicture(this, "part-bg-2.png", {508, 62}, 100);
    hint = placeText(this, BWLocalizedString("STRING_2035"), {576, 42}, fonts::small, inks::brown, Align::Center,
                     300, 100);
    nothing = placeRichText(this, BWLocalizedString("STRING_2037"), {572, 320}, 260, fonts::normal, inks::brown,
                            Align::Center);

    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    // The captions are left empty here, because the loop below places its own, shifted to make
    // room for a picture.
    tabs = placeTabs(menu, "comp-button.png", {308, 508}, {0, -80}, {this, &PartsManage::onComponentClick},
                     std::vector<std::string>(partTypes));
    for (size_t i = 0; i < partTypes; ++i) {
        engine::Node* tab = tabs->button(int32_t(i));
        const engine::Point middle{88, 36};
        // The first one is for all, and has no picture.
        if (i > 0)
            placePicture(tab, BWLocalizedString(StringWithFormat("STRING_221%d", i - 1)),
                         middle - engine::Point{56, 0}, 1);
        // The captions count from 0 with the tabs, the pictures from the second tab: tab 1 has the
        // picture of STRING_2210 and the caption STRING_20401.
        placeText(tab, BWLocalizedString(StringWithFormat("STRING_2040%d", i)),
                  middle + engine::Point{i > 0 ? 22.f : 0.f, 0}, fonts::normal, inks::cream, Align::Center, 108, 1);
    }
    placeButton(menu, "close.png", {728, 576}, {this, &PartsManage::hide});
}

// Opens at the first tab, whichever one was chosen when the window was last closed.
void PartsManage::show() {
    tabs->choose(0);
    ViewLayer::show();
}

// The number of the tab is used as the type without any table between them, so the tabs must keep
// the order of the types, with 0 for all.
void PartsManage::onComponentClick(int tab) {
    type = _PartType(tab);
    list->reloadData();
    showWhetherEmpty();
}

// The type stays as it is, but the last part of it may have gone or a first one come, so the texts
// are checked again.
void PartsManage::updateFromPart() {
    list->refresh();
    showWhetherEmpty();
}

// Asks the same count that the table gets, so the hint on how to use the list and the notice that
// there is nothing cannot disagree with the rows.
void PartsManage::showWhetherEmpty() {
    const bool isEmpty = numberOfCellsInTableView(list.get()) == 0;
    hint->setVisible(!isEmpty);
    nothing->setVisible(isEmpty);
}

uint32_t PartsManage::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(partDesk().getOnekindPartNum(type));
}

engine::Ref<XSTableViewCell> PartsManage::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<PartCell>();
    cell->show(partDesk().gamePartByTypeIndex(type, int32_t(index)));
    return cell;
}

// The callback goes first: while one is set, the dialog does not open from here. Its receiver gets
// just the row and needs getPartType to know which part is meant.
void PartsManage::tableCellTouchedAgain(XSTableView*, XSTableViewCell* cell) {
    const int32_t row = int32_t(cell->objectID());
    if (selected) return selected(row);
    // Made at the first need and kept as a child; later touches fill the same dialog with another
    // part.
    if (!improving) addChild(improving = engine::make<PartUpgrade>(), dialogZ);
    // Filled before it is shown, and without animating the purse, since nothing has been paid.
    improving->setUpdate(type, row, false);
    improving->show();
}
