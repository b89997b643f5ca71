/*
 * Shows the player's officers as a list beside a sheet for one of them, and lets him appoint,
 * dismiss or teach that one and buy room for more. The index in chosen ties it together: a touched
 * cell or an adjutant update leads to choose(), which stores it and redraws the sheet, and the
 * button handlers act on it later. Dismissing and buying room go through a confirm box whose
 * callback does the work. A lesson opens as a child layer on top, and onLessonReturn() takes it
 * away and redraws the officer.
 */
#include "ui/officers/AdjutantManage.h"

#include "controller/AdjutantCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "model/FunctionMgr.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GoldStore.h"
#include "ui/officers/Officer.h"
#include "ui/officers/SkillLayer.h"
#include "ui/officers/StudyLayer.h"
#include "ui/toolkit/AdjutantSprite.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

// Above the menu at 10 and the sheet's own pieces at 9 or less, so an open lesson covers them.
constexpr int lessonZ = 50;
// The shelves of the store.
constexpr int exercises = 1, books = 2;

// An officer in the list: his head, and a mark when he leads the fleet.
class OfficerCell : public XSTableViewCell {
public:
    // The cell is built with empty pictures and texts. Whatever differs between officers is set
    // here, the mark in both directions, so a cell can be shown again for another index.
    void show(int32_t index) {
        const _GameAdjutant officer = adjutantDesk().gameAdjutantAtIndex(index);
        icon->setPicture(officerIcon(officer.id));
        name->setText(officer.name);
        name->setColor(officer.color);
        mark->setVisible(adjutantDesk().isFleetAdjutant(index));
    }

private:
    const engine::Ref<engine::Sprite> bar = placePicture(this, "icon-bar-2.png", {80, 84});
    const engine::Ref<engine::Sprite> icon = placePicture(this, "", {80, 88}, 1);
    const engine::Ref<engine::Sprite> mark = placePicture(this, "adjutant-permit-small.png", {42, 124}, 2);
    const engine::Ref<engine::Label> name =
        placeText(this, "", {80, 16}, fonts::small, inks::brown, Align::Center, 140, 1);
};

} // namespace

// Builds the sheet once, with empty texts and pictures that choose() and the update methods fill
// later. It stays hidden until show().
AdjutantManage::AdjutantManage(const engine::Callback& onClose, const engine::Callback& onStore)
    : onClose(onClose), onStore(onStore) {
    setTouchPriority(-178);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStyleSlideRight, _HideStyleNone);
    hear({ListenerKind::Adjutant, ListenerKind::Player});

    addChild(WindowBackground::window());
    coins = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {230, 566}, 1);
    gold = placeNode(this, engine::make<GoldBar>(GoldBar::Big), {460, 566}, 1);
    placePicture(this, "line-v.png", {730, 300});
    // Has to exist before placeSkills(), which puts the skill slots into it.
    menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    placeNumbers();
    placeSkills();
    list = placeListWithoutFrame(this, this, {740, 42, 180, 462});

    close = placeButton(menu, "close.png", {900, 580}, onClose);
    placePricedButton(menu, "cost-gold-button.png", {730, 580}, {this, &AdjutantManage::onAddClick},
                      BWLocalizedString("STRING_2078"));
    appoint = placeButton(menu, "adjutant-permit-button.png", {514, 440}, {this, &AdjutantManage::onPermitClick});
    // The words and the seal are children of the appoint button, so their places count from the
    // button and not from the sheet.
    whoLeads = placeText(appoint.get(), "", {172, 39}, fonts::raisedNormal, inks::cream, Align::Center, 200, 1);
    mark = placePicture(appoint.get(), "adjutant-permit.png", {50, 40}, 1);
    study = placeButton(menu, "train-adjutant-button.png", {640, 340}, {this, &AdjutantManage::onStudyClick});
    placeText(study.get(), BWLocalizedString("STRING_2055"), {70, 22}, fonts::raisedNormal, inks::cream,
              Align::Center, 120, 1);
    fire = placeButton(menu, "common-button-bg-1.png", {640, 230}, {this, &AdjutantManage::onFireClick},
                       BWLocalizedString("STRING_20583"));
}

void AdjutantManage::placeNumbers() {
    placePicture(this, "adjutant-name-bar.png", {180, 490}, 6);
    worth = placeText(this, "", {180, 512}, fonts::small, inks::brown, Align::Center, 230, 7);
    name = placeText(this, "", {180, 470}, fonts::normal, inks::dark, Align::Center, 240, 8);
    flag = placePicture(this, "", {325, 515}, 9);
    placePicture(this, "adjutant-exp-bar.png", {520, 500});
    experienceBar = placePicture(this, "adjutant-exp-fg.png", {362, 500}, 1);
    // Anchored at its left end, so that the horizontal scale set in choose() makes the bar grow to
    // the right from a fixed start.
    experienceBar->setAnchor(Align::Left);
    experience = placeText(this, "", {460, 502}, fonts::small, inks::cream, Align::Center, 0, 2);
    level = placeText(this, "", {626, 502}, fonts::small, inks::cream, Align::Center, 0, 2);
    crew = placeText(this, "", {820, 526}, fonts::normal, inks::dark, Align::Center, 160, 1);
    for (size_t i = 0; i < numbers.size(); ++i) {
        // Five rows going down: 370, 330, 290, 250, 210. The captions run from STRING_2050 to
        // STRING_2054 and must keep the order of the values in choose().
        const float y = 370 - 40 * float(i);
        placeText(this, BWLocalizedString(StringWithFormat("STRING_205%d", i)), {360, y}, fonts::normal, inks::dark,
                  Align::Center, 130);
        placeNode(this, ValueBackground::valueBarWithWidth(90), {450, y - 14});
        numbers[i] = placeText(this, "", {462, y}, fonts::normal, inks::leather, Align::Left, 74, 1);
    }
    // At 210, the height of the fifth row, because that number is the pay.
    placePicture(this, "coin-icon-small.png", {436, 210}, 1);
}

void AdjutantManage::placeSkills() {
    placePicture(this, "adjutant-skill-button.png", {520, 120});
    placeText(this, BWLocalizedString("STRING_20597"), {430, 178}, fonts::normal, inks::red, Align::Center, 130, 1);
    placeText(this, BWLocalizedString("STRING_2056"), {584, 178}, fonts::small, inks::leather, Align::Center, 180,
              1);
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i] =
            placeButton(menu, "icon-bar-2.png", {416 + 104 * float(i), 108}, {this, &AdjutantManage::onSkillClick});
        // The slots share one handler, and the index in the tag is how onSkillClick() tells them
        // apart.
        slots[i]->setTag(int64_t(i));
        skillIcons[i] = placePicture(slots[i].get(), "", {52, 58}, 1);
    }
}

void AdjutantManage::show() {
    ViewLayer::show();
    // Asked at each showing and not in the constructor, so a function that opens while the layer
    // exists brings the button with the next show().
    fire->setVisible(FunctionMgr::singleton()->isOpen(Function::FireAdjutant));
}

// Lights the button a key names and returns true, or passes the key to the open lesson. The answer
// is false when neither knows it; without a lesson the cast gives null and the search ends there.
// The click handlers of appoint, study and the slots put the light out again.
bool AdjutantManage::setHighlight(std::string_view key) {
    const struct {
        std::string_view key;
        const engine::Ref<Button>& button;
    } things[] = {{"appointadj", appoint},
                  {"leave adjutant view", close},
                  {"study prop", study},
                  {"adj firstSkill box", slots[0]}};
    for (const auto& thing : things) {
        if (thing.key != key) continue;
        BWSetSpriteHighlight(thing.button->sprite(), true);
        return true;
    }
    const auto open = dynamic_cast<Lesson*>(lesson.get());
    return open && open->setHighlight(key);
}

// --- Who is shown ---

uint32_t AdjutantManage::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(adjutantDesk().numOfMyAdjutant());
}

engine::Ref<XSTableViewCell> AdjutantManage::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<OfficerCell>();
    cell->show(int32_t(index));
    return cell;
}

void AdjutantManage::updateFromPlayer(const _GamePlayer& player) {
    coins->updateCoins(player.coins, true);
    gold->updateGolds(player.gold, true);
}

void AdjutantManage::updateFromAdjutant() {
    const int32_t officers = adjutantDesk().numOfMyAdjutant();
    crew->setText(StringWithFormat(BWLocalizedString("STRING_6008"), officers, adjutantDesk().maxOfAdjutant()));
    list->refresh();
    // Keeps the chosen index while it still fits and falls back to the first officer otherwise:
    // with 4 officers left, 3 stays and 4 becomes 0. With none, choose() is not called, as there
    // is no entry to read.
    if (officers > 0) choose(chosen < officers ? chosen : 0);
}

// Makes index the current officer and redraws all that depends on him; index must be below
// numOfMyAdjutant(). Calling it with the present index is the way to refresh the sheet after a
// change.
void AdjutantManage::choose(int32_t index) {
    chosen = index;
    list->select(uint32_t(index));
    // A faint seal asks for a press.
    const bool leads = adjutantDesk().isFleetAdjutant(index);
    mark->setOpacity(leads ? 255 : 70);
    whoLeads->setText(BWLocalizedString(leads ? "STRING_20582" : "STRING_20581"));
    const _GameAdjutant officer = adjutantDesk().gameAdjutantAtIndex(index);
    // The old portrait goes first, or both would stand in the same place. The new one may be null;
    // then the place stays empty and the next call has nothing to remove.
    if (portrait) portrait->removeFromParent();
    portrait = AdjutantSprite::spriteWithAdjutant(officer.id);
    if (portrait) placeNode(this, portrait, {180, 274}, 3);
    name->setText(officer.name);
    name->setColor(officer.color);
    worth->setText(BWLocalizedString("STRING_20598") + StringWithFormat(" %d", officer.evaluation));
    // Same order as the rows from placeNumbers().
    const std::string values[] = {StringWithFormat("%d", officer.military), StringWithFormat("%d", officer.trade),
                                  StringWithFormat("%d", officer.explore), StringWithFormat("%d", officer.loyal),
                                  FormatNumber(officer.salary)};
    for (size_t i = 0; i < numbers.size(); ++i) numbers[i]->setText(values[i]);
    level->setText(BWLocalizedString("STRING_2058") + StringWithFormat(" %d", officer.level));
    experience->setText(StringWithFormat("%d/%d", officer.curExp, officer.maxExp));
    // 30 of 120 gives a scale of 0.25. A maximum of 0 gives an empty bar instead of a division by
    // zero.
    experienceBar->setScale(officer.maxExp > 0 ? float(officer.curExp) / float(officer.maxExp) : 0, 1);
    showQuality(flag, officer.quality);
    showSkills(officer.skills);
}

void AdjutantManage::showSkills(const std::array<int32_t, 3>& skills) {
    for (size_t i = 0; i < skills.size(); ++i) {
        // An id of 0 is an empty slot: its icon is hidden and no skill is looked up, while the
        // slot button under it stays and still opens a SkillLayer.
        skillIcons[i]->setVisible(skills[i] != 0);
        if (skills[i] != 0) skillIcons[i]->setPicture(adjutantDesk().gameSkillByID(skills[i]).icon);
    }
}

// --- Who leads, and who goes ---

void AdjutantManage::onPermitClick() {
    // The appointment uses chosen, so it has to come before choose(0), which moves the selection
    // to the first row and redraws the seal.
    adjutantDesk().appointFleetAdjutant(chosen);
    choose(0);
    BWSetSpriteHighlight(appoint->sprite(), false);
    ScriptMgr::singleton()->onAppointAdjutant();
}

void AdjutantManage::onFireClick() {
    // Asks with name and level; nobody is dismissed until onSureFireClick() runs.
    const _GameAdjutant officer = adjutantDesk().gameAdjutantAtIndex(chosen);
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_6016"), officer.name, officer.level),
                                  {this, &AdjutantManage::onSureFireClick});
}

void AdjutantManage::onSureFireClick() {
    // Removing an entry makes chosen stale, so the view goes back to the first officer. When the
    // last one has gone there is nobody to show: a message comes up instead, and its button closes
    // the whole layer through onClose.
    adjutantDesk().fireAdjutantAtIndex(chosen);
    if (adjutantDesk().numOfMyAdjutant() > 0) return choose(0);
    MessageBox::showOK(BWLocalizedString("STRING_6017"), {this, &AdjutantManage::onKnowNoClick});
}

void AdjutantManage::onKnowNoClick() { onClose(this); }

// --- One more place ---

void AdjutantManage::onAddClick() {
    // maxOfAdjutant() is the present limit and maxOfAdjutantLast() the highest it may reach. Once
    // there, the player gets a message and no price.
    if (adjutantDesk().maxOfAdjutant() >= adjutantDesk().maxOfAdjutantLast())
        return (void)MessageBox::showOK(BWLocalizedString("STRING_6021"));
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_6018"), adjutantDesk().numOfIncreaseAdjusUpperGold()),
        {this, &AdjutantManage::onSureAddClick});
}

void AdjutantManage::onSureAddClick() {
    // Recorded as soon as he agrees, before the gold is counted, so the track also holds attempts
    // that end at the store offer.
    TrackMgr::singleton()->addTrackAction(_TrackIncreaseAdjutant);
    if (playerDesk().gamePlayer().gold < adjutantDesk().numOfIncreaseAdjusUpperGold())
        return GoldStore::offer(BWLocalizedString("STRING_6019"));
    adjutantDesk().addMaxLimitOfAdjutant(1);
}

// --- Lessons ---

void AdjutantManage::openLesson(const engine::Ref<ViewLayer>& next) {
    // Takes away a lesson that is still open, so there is one at most. The call leaves chosen as
    // it was, so the index that next was built with still fits.
    onLessonReturn();
    addChild(lesson = next, lessonZ);
    lesson->show();
}

void AdjutantManage::onStudyClick() {
    BWSetSpriteHighlight(study->sprite(), false);
    openLesson(engine::make<StudyLayer>(chosen, engine::Callback{this, &AdjutantManage::onLessonReturn},
                                        engine::Callback{this, &AdjutantManage::onBuyExercises}));
    ScriptMgr::singleton()->onEnterStudyProp();
}

void AdjutantManage::onSkillClick(engine::Object* slot) {
    // The tag, 0 to 2, tells SkillLayer which slot of the chosen officer is meant. A sender that
    // is not a Button is ignored.
    const auto* button = dynamic_cast<const Button*>(slot);
    if (!button) return;
    BWSetSpriteHighlight(button->sprite(), false);
    openLesson(engine::make<SkillLayer>(chosen, int32_t(button->tag()),
                                        engine::Callback{this, &AdjutantManage::onLessonReturn},
                                        engine::Callback{this, &AdjutantManage::onBuyBooks}));
    ScriptMgr::singleton()->onEnterStudySkill();
}

void AdjutantManage::onLessonReturn() {
    // Also called before a new lesson and on the way to the store, so having none open is a normal
    // case.
    if (!lesson) return;
    lesson->removeFromParent();
    lesson = nullptr;
    // Runs before choose(), which reads the officer anew, so the sheet shows the state after both
    // the lesson and this step.
    adjutantDesk().AdjutantSkillIDOrderly(chosen);
    choose(chosen);
}

void AdjutantManage::onBuyExercises() {
    // The lesson is put away first, so the opener takes over with none left on the sheet. The
    // number it receives is the shelf.
    onLessonReturn();
    onStore(exercises);
}

void AdjutantManage::onBuyBooks() {
    onLessonReturn();
    onStore(books);
}
