/*
 * Shows what the officer's slot holds and, for a chosen book, the skill that would replace it. The
 * rows, the officer and the skills are read from adjutantDesk() by index each time, so nothing of
 * them is kept here but the slot. showAfter previews a book and learn carries it out; success
 * redraws the current skill, and a refusal leaves it as it was.
 */
#include "ui/officers/SkillLayer.h"

#include <algorithm>

#include "controller/AdjutantCommands.h"
#include "controller/GameListener.h"
#include "foundation/Global.h"
#include "model/PropertyMgr.h"
#include "platform/engine/Action.h"
#include "ui/frame/Purchase.h"

namespace {

// The order is that of Lesson::Words: now, after, choose, list, begin.
constexpr Lesson::Words words{"STRING_20589", "STRING_20590", "STRING_20595", "STRING_20591", "STRING_20592"};
// Why he can't, by the answer.
constexpr Refusal refusals[] = {{lessonAnswers::knowsIt, "STRING_20599", Refusal::Passing},
                                {lessonAnswers::lacksItsBasis, "STRING_20600", Refusal::Passing},
                                {lessonAnswers::knowsBetter, "STRING_20601", Refusal::Passing}};

// A book in the bag.
class BookCell : public XSTableViewCell {
public:
    void show(const _GameSkillProp& book) {
        icon->setPicture(StringWithFormat("property-icon-%u.png", book.id));
        name->setText(book.name);
        attribute->setText(book.attribute);
        // The one that a task asks for.
        BWSetSpriteHighlight(icon.get(), false);
        // Cleared first and set again on a match, so a cell shown for another book doesn't keep
        // the old highlight.
        if (PropertyMgr::singleton()->getTaskSkillPropID() == book.id) BWSetSpriteHighlight(icon.get(), true);
    }

private:
    const engine::Ref<engine::Sprite> bar = placePicture(this, "icon-bar.png", {59, 57});
    const engine::Ref<engine::Sprite> icon = placePicture(this, "", {59, 59}, 1);
    const engine::Ref<engine::Label> name =
        placeText(this, "", {120, 86}, fonts::small, inks::dark, Align::Left, 144);
    const engine::Ref<engine::Label> attribute = placeRichText(this, "", {120, 66}, 144, fonts::small, inks::umber);
};

} // namespace

// The next skill is placed on the base's node for the outcome, so it appears and disappears
// together with that. The slot has to be set before showCurrent, which reads it.
SkillLayer::SkillLayer(int32_t officer, int32_t slot, const engine::Callback& onClose,
                       const engine::Callback& onStore)
    : Lesson(officer, words, onClose, onStore), slot(slot), now(placeSkill(this, 426)),
      next(placeSkill(after.get(), 236)) {
    hear({ObserverKind::SkillLayer});
    showCurrent();
}

// y is the middle of the block: for 426 the picture and name stand at 444 and the text at 420.
SkillLayer::Skill SkillLayer::placeSkill(engine::Node* on, float y) {
    const auto icon = placePicture(on, "", {270, y + 18}, 1);
    icon->setScale(0.5f);
    return {icon, placeText(on, "", {300, y + 18}, fonts::normal, inks::leather, Align::Left, 128, 1),
            placeRichText(on, "", {246, y - 6}, 180, fonts::small, inks::brown, Align::UpperLeft, 1)};
}

bool SkillLayer::setHighlight(std::string_view key) {
    if (key == "study skill strat") BWSetSpriteHighlight(begin->sprite(), true);
    else if (key == "close skill view") BWSetSpriteHighlight(close->sprite(), true);
    else return false;
    return true;
}

void SkillLayer::eventTargetSkillIndexChanged(int32_t wanted) {
    // The slot becomes an index into the officer's skills in showCurrent, so anything outside 0 to
    // 2 is dropped here.
    if (wanted < 0 || wanted > 2) return;
    slot = wanted;
    showCurrent();
}

uint32_t SkillLayer::numberOfCellsInTableView(XSTableView*) { return uint32_t(adjutantDesk().numOfSkillProp()); }

engine::Ref<XSTableViewCell> SkillLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<BookCell>();
    cell->show(adjutantDesk().gameSkillPropAtIndex(int32_t(index)));
    return cell;
}

// What it would do for this officer, as a number or as a share.
std::string SkillLayer::describe(int32_t skillID) const {
    // The skill's description serves as the format for its effect. An influence below 0 counts as
    // 0; a share is multiplied by 100, so 0.15 is written as 15, while a plain number stays as it
    // is.
    const std::string text = adjutantDesk().gameSkillByID(skillID).description;
    const double effect = std::max(0.0f, adjutantDesk().getAdjutantSkillInfluence(officer, skillID));
    return StringWithFormat(text, adjutantDesk().numberSkillEffect(skillID) ? effect : effect * 100);
}

void SkillLayer::show(const Skill& skill, int32_t id) const {
    // Id 0 means no skill: the picture is hidden and both texts are emptied, which also wipes what
    // an earlier call left there.
    skill.icon->setVisible(id != 0);
    const _AdjutantSkill known = adjutantDesk().gameSkillByID(id);
    if (id != 0) skill.icon->setPicture(known.icon);
    skill.name->setText(id != 0 ? known.name : "");
    skill.text->setText(id != 0 ? describe(id) : "");
}

void SkillLayer::showCurrent() { show(now, adjutantDesk().gameAdjutantAtIndex(officer).skills[size_t(slot)]); }

bool SkillLayer::showAfter(int32_t book) {
    // He has found the one that a task asks for.
    if (PropertyMgr::singleton()->getTaskSkillPropID() == adjutantDesk().gameSkillPropAtIndex(book).id)
        PropertyMgr::singleton()->setTaskSkillPropID(0);
    show(next, adjutantDesk().gameSkillPropAtIndex(book).skillID);
    // No book is ruled out at this point; a reason against it comes only as the answer in learn.
    return true;
}

void SkillLayer::learn(int32_t book) {
    const int32_t result = adjutantDesk().adjutantStudySkill(officer, book, slot);
    if (result != lessonAnswers::learnt) return showRefusal(refusals, result);
    // Read again from the desk, so the labels already hold the new skill when they fade in.
    showCurrent();
    // Picture and labels differ in type, so they are turned into plain nodes to share one loop.
    for (const engine::Ref<engine::Node>& piece :
         {engine::Ref<engine::Node>(now.icon), engine::Ref<engine::Node>(now.name),
          engine::Ref<engine::Node>(now.text)}) {
        piece->setOpacity(0);
        piece->run(engine::actions::fadeIn(1));
    }
}
