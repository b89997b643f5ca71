/*
 * Shows the officer's three abilities as they are and as a chosen exercise would make them.
 * Abilities, points and labels are arrays in one common order, and the code pairs them by index
 * alone. showAfter fills the preview and says whether his level suffices; learn carries out the
 * study and, on success, redraws the current values. The officer and the exercises are read from
 * adjutantDesk() anew each time.
 */
#include "ui/officers/StudyLayer.h"

#include "controller/AdjutantCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "model/PropertyMgr.h"
#include "platform/engine/Action.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/ValueBackground.h"

namespace {

constexpr Lesson::Words words{"STRING_20585", "STRING_20586", "STRING_20594", "STRING_20587", "STRING_20588"};

// The order military, trade, explore must stay the same here, in pointsOf and in the captions of
// ExerciseCell, or gains would be added to the wrong ability.
std::array<int64_t, 3> abilitiesOf(const _GameAdjutant& officer) {
    return {officer.military, officer.trade, officer.explore};
}
std::array<int64_t, 3> pointsOf(const _GameStudyProp& exercise) {
    return {exercise.military, exercise.trade, exercise.explore};
}

// An exercise in the bag.
class ExerciseCell : public XSTableViewCell {
public:
    void show(const _GameStudyProp& exercise, int64_t officerLevel, bool isWanted) {
        constexpr const char* captions[] = {"STRING_6004", "STRING_6005", "STRING_6006"};
        icon->setPicture(StringWithFormat("property-icon-%u.png", exercise.id));
        name->setText(exercise.name);
        level->setText(StringWithFormat("Lv %d", exercise.requiredLevel));
        // Reaching the required level exactly is enough, by the same comparison as in showAfter.
        level->setColor(officerLevel >= exercise.requiredLevel ? signals::green : signals::red);
        const auto points = pointsOf(exercise);
        for (size_t i = 0; i < points.size(); ++i) {
            // The row names the first ability that gains: points of 0, 5, 0 give the second
            // caption with +5.
            if (points[i] == 0) continue;
            gain->setText(BWLocalizedString(captions[i]) + StringWithFormat(" +%d", points[i]));
            break;
        }
        gain->setColor(signals::green);
        // The highlight is taken off first, so a cell shown again for another exercise starts
        // without it.
        BWSetSpriteHighlight(bar.get(), false);
        if (isWanted) BWSetSpriteHighlight(bar.get(), true);
    }

private:
    const engine::Ref<engine::Sprite> bar = placePicture(this, "icon-bar.png", {59, 57});
    const engine::Ref<engine::Sprite> icon = placePicture(this, "", {59, 59}, 1);
    const engine::Ref<engine::Label> name =
        placeText(this, "", {120, 86}, fonts::small, inks::dark, Align::Left, 144);
    const engine::Ref<engine::Label> caption =
        placeText(this, BWLocalizedString("STRING_20593"), {120, 56}, fonts::small, inks::dark, Align::Left, 84);
    const engine::Ref<engine::Label> level =
        placeText(this, "", {208, 56}, fonts::small, inks::dark, Align::Left, 58);
    const engine::Ref<engine::Label> gain =
        placeText(this, "", {120, 26}, fonts::small, inks::dark, Align::Left, 144);
};

} // namespace

StudyLayer::StudyLayer(int32_t officer, const engine::Callback& onClose, const engine::Callback& onStore)
    : Lesson(officer, words, onClose, onStore), now(placeAbilities(this, 438)),
      next(placeAbilities(after.get(), 264)) {
    showCurrent();
}

StudyLayer::Abilities StudyLayer::placeAbilities(engine::Node* on, float y) {
    Abilities values;
    // Three rows going down by 40: from 438 they stand at 438, 398 and 358. The caption keys
    // follow the index, from STRING_2050 to STRING_2052, and each bar lies 13 below its text.
    for (size_t i = 0; i < values.size(); ++i, y -= 40) {
        placeText(on, BWLocalizedString(StringWithFormat("STRING_205%d", i)), {292, y}, fonts::normal, inks::dark,
                  Align::Center, 90);
        placeNode(on, ValueBackground::valueBarWithWidth(80), {344, y - 13});
        values[i] = placeText(on, "", {358, y}, fonts::normal, inks::leather, Align::Left, 60, 1);
    }
    return values;
}

bool StudyLayer::setHighlight(std::string_view key) {
    if (key != "study prop start") return false;
    BWSetSpriteHighlight(begin->sprite(), true);
    return true;
}

uint32_t StudyLayer::numberOfCellsInTableView(XSTableView*) { return uint32_t(adjutantDesk().numOfStudyProp()); }

engine::Ref<XSTableViewCell> StudyLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    // The task's value is compared with 1 here, not with the exercise's id. Only row 0 is marked,
    // and showAfter clears the value for that same row.
    const auto cell = table->takeCell<ExerciseCell>();
    // A task asks for any of them.
    const bool isWanted = index == 0 && PropertyMgr::singleton()->getTaskSkillPropID() == 1;
    cell->show(adjutantDesk().gameStudyPropAtIndex(int32_t(index)),
               adjutantDesk().gameAdjutantAtIndex(officer).level, isWanted);
    return cell;
}

void StudyLayer::showCurrent() {
    const auto values = abilitiesOf(adjutantDesk().gameAdjutantAtIndex(officer));
    for (size_t i = 0; i < now.size(); ++i) now[i]->setText(StringWithFormat("%d", values[i]));
}

bool StudyLayer::showAfter(int32_t index) {
    const _GameAdjutant who = adjutantDesk().gameAdjutantAtIndex(officer);
    const _GameStudyProp exercise = adjutantDesk().gameStudyPropAtIndex(index);
    const auto values = abilitiesOf(who), points = pointsOf(exercise);
    for (size_t i = 0; i < next.size(); ++i) {
        // With an ability of 40 and 5 points the label reads 45 in green. Both colours are set
        // each time, because the labels still carry those of the exercise chosen before.
        next[i]->setText(StringWithFormat("%d", values[i] + points[i]));
        next[i]->setColor(points[i] > 0 ? signals::green : BWForegroundColor(inks::leather));
    }
    if (index == 0) PropertyMgr::singleton()->setTaskSkillPropID(0);
    // The preview has been written by now even when this is false: an officer of level 10 sees
    // what an exercise for level 12 would give, but can't learn from it.
    return who.level >= exercise.requiredLevel;
}

void StudyLayer::learn(int32_t exercise) {
    // The task's mark goes whichever exercise he takes, and the script is told before the study is
    // tried, so it hears of the click even when the study fails.
    PropertyMgr::singleton()->setTaskSkillPropID(0);
    ScriptMgr::singleton()->onClickStudyProp();
    // On failure the shown values stay and nothing fades.
    if (!adjutantDesk().onAdjutantStudy(officer, exercise)) return;
    showCurrent();
    for (const auto& value : now) {
        value->setOpacity(0);
        value->run(engine::actions::fadeIn(1));
    }
}
