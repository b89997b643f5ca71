/*
 * Shows the achievements of one category in a list, beside the totals, the score and the title the
 * player wears. The list asks for its rows by category and index, and activityDesk supplies the
 * data each time. The constructor fills the view with what is already known; when a download
 * finishes, the achievements are sorted and everything is filled again. An award is taken from a
 * cell's button through onGainClicked, which shows either the gain or the refusal. Titles are
 * chosen from a drop list, and showTitle then reads the choice back.
 */
#include "ui/honours/AchieveView.h"

#include "controller/ActivityCommands.h"
#include "controller/AwardCommands.h"
#include "foundation/Global.h"
#include "online/CAchieve.h"
#include "ui/frame/Purchase.h"
#include "ui/frame/ShareBar.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/DropList.h"
#include "ui/toolkit/Honour.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Point;

namespace {

constexpr int listZ = 1;
constexpr float patience = 5;
constexpr engine::Size rowSize{700, 135};

// "3,000 coins", "Red resin x3", or only what it is called.
std::string nameOf(const _GameAward& award) {
    const std::string name = awardDesk().nameWithAward(award.type, award.subID), count = FormatNumber(award.number);
    // Awards with an icon frame keep their count in front even when it is 1; the others drop a
    // count of 1.
    if (!awardDesk().iconFrameNameWithAward(award.type, award.subID).empty()) return count + " " + name;
    return award.number == 1 ? name : name + " x" + count;
}

std::string awardLine(const _AchieveItem& item) {
    // The outer format takes three values, so an achievement without an honour passes an empty
    // text for the title.
    const std::string title =
        item.honor.empty() ? "" : StringWithFormat(BWLocalizedString("ACHIEVE_TITLE"), item.honor);
    return StringWithFormat(BWLocalizedString("ACHIEVE_010"), item.points, nameOf(item.award), title);
}

// One row of the list. The constructor makes the parts, and show sets everything that depends on
// the item, so the same cell can be filled again for another one.
class AchieveCell : public XSTableViewCell {
public:
    AchieveCell() {
        strip = placePicture(this, "gui-achieve-item-wait2.png", {352, 63});
        name = placeWords(this, "", {40, 98}, 500, sizes::normal, inks::dark);
        award = placeWords(this, "", {40, 67}, 500, sizes::tiny, inks::dark);
        description = placeWords(this, "", {40, 36}, 500, sizes::tiny, inks::dark);
        gain = placeButton(placeMenu(this), "gui-achieve-gain-ok.png", {618, 64}, nullptr);
    }

    void show(const _AchieveItem& item, const engine::Callback& onGain) {
        // An open item is grey, and its button is off. A reached one is the only kind whose button
        // can be pressed. Once the award is taken, the time of finishing stands in place of the
        // description.
        const bool isOpen = item.status == _AchieveOpen, waits = item.status == _AchieveReached;
        strip->setPicture(isOpen ? "gui-achieve-item-wait2.png" : "gui-achieve-item-suc2.png");
        name->setText(item.name);
        award->setText(awardLine(item));
        description->setText(item.status == _AchieveTaken ? BWLocalizedString("ACHIEVE_011") + " " + item.finishTime
                                                          : item.description);
        for (const auto& line : {award, description})
            line->setColor(BWForegroundColor(isOpen ? inks::grey : inks::bronze));
        gain->setPicture(isOpen  ? "gui-achieve-gain-wait.png"
                         : waits ? "gui-achieve-gain-ok.png"
                                 : "gui-achieve-gain-yet.png");
        gain->setCaption(BWLocalizedString(item.status == _AchieveTaken ? "STRING_1027" : "STRING_1028"));
        gain->setEnabled(waits);
        gain->setCallback(onGain);
        // The tag carries the row to onGainClicked, so setObjectID has to be called before show.
        gain->setTag(objectID());
    }

private:
    engine::Ref<engine::Sprite> strip;
    engine::Ref<engine::Label> name, award, description;
    engine::Ref<Button> gain;
};

// Some are long for their field.
engine::Ref<engine::Node> smallTitle(const std::string& name, int32_t color) {
    // The room is given before scaling: 270 at 0.75 comes to 202.5 in the view.
    constexpr float room = 270, scale = 0.75f;
    const auto title = engine::make<Honour>(name, color, room);
    title->setScale(scale);
    return title;
}

engine::Ref<engine::Node> makeTitleRow(uint32_t row) {
    // The row leads to a held title, its honorID, and from there to the name. onTitleItemSelect
    // looks up the same index, so the two must go by the same order.
    return smallTitle(activityDesk().getHonorTitleByID(activityDesk().titleByIndex(int32_t(row)).honorID),
                      inks::dark);
}

} // namespace

AchieveView::AchieveView(const engine::Callback& onClose) {
    setTouchPriority(-188);
    hear({ObserverKind::Achieve, ObserverKind::AchieveScore});
    addChild(WindowBackground::window());
    placePicture(this, "gui-achieve-bg.png", {480, 278});
    placeText(this, BWLocalizedString("ACHIEVE_001"), {170, 574}, fonts::normal, inks::dark, Align::Center, 90);
    finished = placeText(this, "", {620, 570}, fonts::normal, inks::brown, Align::LowerLeft, 240);
    score = placeText(this, "", {620, 535}, fonts::normal, inks::brown, Align::LowerLeft, 240);
    silence = placeRichText(this, BWLocalizedString("ACHIEVE_005"), {560, 300}, 500, fonts::normal, inks::red,
                            Align::Center);
    silence->setVisible(false);

    // Made without a place; placeCategories moves it to the first button and so needs it to exist.
    marker = placePicture(this, "gui-achieve-select.png", {});
    const auto menu = placeMenu(this);
    placeCategories(menu);
    placeButton(menu, "gui-achieve-title-button.png", {332, 576}, {this, &AchieveView::onMyTitleClicked});
    placeButton(menu, "close.png", {908, 586}, onClose);
    addChild(engine::make<ShareBar>(dialogPriority));
    // Sorted before the list is made, since the cells find their achievements by index.
    CAchieve::singleton()->SortAchieve();
    list = placeListWithoutFrame(this, this, {222, 76, rowSize.width, 443}, listZ);
    list->setCellHighlight(false);
    showTitle();
    eventUpdateAchieveScore();
    // Begun only if the data has not been downloaded yet. If the time runs out, onSilence shows
    // the red text; the download ends the wait.
    if (!activityDesk().alreadyDownLoadData()) answer.begin(patience, {this, &AchieveView::onSilence});
}

// --- The list ---

engine::Size AchieveView::cellSizeForTable(XSTableView*) { return rowSize; }
uint32_t AchieveView::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(activityDesk().numberOfAchieveWithType(category));
}

engine::Ref<XSTableViewCell> AchieveView::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<AchieveCell>();
    cell->setObjectID(index);
    cell->show(activityDesk().achieveDataByIndexWithType(category, int32_t(index)),
               {this, &AchieveView::onGainClicked});
    return cell;
}

void AchieveView::onDownloadAchieveFinish() {
    answer.end();
    // The answer may come after the time has run out, when the text is already showing.
    silence->setVisible(false);
    CAchieve::singleton()->SortAchieve();
    list->reloadData();
    showTitle();
    eventUpdateAchieveScore();
}

void AchieveView::onSilence() { silence->setVisible(true); }

void AchieveView::eventUpdateAchieveScore() {
    finished->setText(StringWithFormat(BWLocalizedString("ACHIEVE_003"), activityDesk().numberOfFinishAchieve(),
                                       activityDesk().numberOfTotalAchieve()));
    score->setText(StringWithFormat(BWLocalizedString("ACHIEVE_004"), activityDesk().scoreOfAchieve()));
    // The marks on the category buttons follow the same data, so they are renewed with the score.
    // The buttons must have been placed by then.
    updateSubButtonHighlight();
}

// --- The categories ---

void AchieveView::placeCategories(const engine::Ref<engine::Menu>& menu) {
    for (int32_t i = 0; i < categories; ++i) {
        // Each button stands 91 lower and 2.5 further right than the one before: the third, i = 2,
        // is at {119, 290}.
        const Point place{114 + 2.5f * float(i), 472 - 91 * float(i)};
        buttons[size_t(i)] = placeButton(menu, StringWithFormat("gui-achieve-sub-%d.png", i), place,
                                         {this, &AchieveView::onSubItemClicked});
        // Categories count from 1 while pictures count from 0, so gui-achieve-sub-2.png gets tag
        // 3. The tag is what activityDesk is given as the type.
        buttons[size_t(i)]->setTag(i + 1);
    }
    marker->setPosition(buttons[0]->position());
}

void AchieveView::updateSubButtonHighlight() {
    for (const auto& button : buttons)
        BWSetSpriteHighlight(button->sprite(), activityDesk().hasWaitGainAchieveWithType(int32_t(button->tag())));
}

void AchieveView::onSubItemClicked(Button* button) {
    // Set before reloadData, because the number of rows and their contents are both read by
    // category.
    category = int32_t(button->tag());
    marker->setPosition(button->position());
    // The mark goes out once the category is looked at, even if awards still wait there. The next
    // updateSubButtonHighlight brings it back in that case.
    BWSetSpriteHighlight(button->sprite(), false);
    list->reloadData();
}

// --- Awards ---

void AchieveView::onGainClicked(engine::MenuItem* button) {
    constexpr static Refusal refusals[] = {{achieveAnswers::noSuchThing, "ACHIEVE_006", Refusal::Passing},
                                           {achieveAnswers::bagFull, "ACHIEVE_008", Refusal::Passing},
                                           {achieveAnswers::takenBefore, "ACHIEVE_009", Refusal::Passing}};
    const int32_t row = int32_t(button->tag());
    // Read before the award is taken, so that showGain does not depend on what taking it changes
    // in the item.
    const _GameAward award = activityDesk().GetAchieveAwards(category, row);
    const int32_t result = activityDesk().gainAchieveAward(category, row);
    // Any answer but taken goes to the table of refusals and leaves the list and the marks as they
    // were.
    if (result != achieveAnswers::taken) return showRefusal(refusals, result);
    showGain(this, award);
    // The award may have been the last one waiting in its category, and then the mark must go out.
    updateSubButtonHighlight();
    list->refresh();
}

// --- His title ---

void AchieveView::showTitle() {
    // The title is built anew each time, so the old node has to go or the two would lie on each
    // other.
    if (title) title->removeFromParent();
    const std::string name = activityDesk().getHonorTitleByID(activityDesk().getCurrentHonorID());
    // When the current honour has no name, ACHIEVE_002 stands in its place.
    title = smallTitle(name.empty() ? BWLocalizedString("ACHIEVE_002") : name, inks::cream);
    placeNode(this, title, {320, 577}, listZ);
}

void AchieveView::onMyTitleClicked() {
    constexpr DropList::Look look{"gui-achieve-title-bg.png", {338, 361}, {228, 180, 220, 355}, {220, 52}};
    // A second click on the title button replaces the open list instead of laying another over it.
    if (titles) titles->removeFromParent();
    titles = engine::make<DropList>(look, activityDesk().numberOfHoldTitle(), makeTitleRow,
                                    engine::Callback{this, &AchieveView::onTitleItemSelect});
    // One above listZ, so that it covers both the achievements and the title.
    addChild(titles, listZ + 1);
    titles->show();
}

void AchieveView::onTitleItemSelect(int32_t row) {
    // Stored first, because showTitle asks activityDesk for the current honour.
    activityDesk().SetCurrentHonor(activityDesk().titleByIndex(row).honorID);
    showTitle();
}
