/*
 * Turns places in a list into officers, skills and bag items, copies what it finds into plain
 * structs for the screens, and passes orders on to AdjutantMgr or to the item itself. Most orders
 * end by telling the listeners whose data may have changed. A lookup that finds nothing gives a
 * default struct, so an id of 0 means nobody or nothing. No state is kept here: a place holds only
 * until the list behind it changes. Books and exercises teach first and leave the bag only after
 * that has succeeded.
 */
#include "controller/AdjutantCommands.h"

#include "controller/Notify.h"
#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/AdjutantMgr.h"
#include "model/Player.h"
#include "model/SkillBaseMgr.h"
#include "model/SkillTotalMgr.h"
#include "script/ScriptMgr.h"

namespace {

AdjutantMgr& officers() { return *AdjutantMgr::singleton(); }

// The result is a snapshot: what happens to the officer afterwards shows only when he is asked for
// again.
_GameAdjutant viewOf(const Adjutant* adjutant) {
    if (!adjutant) return {};
    return {
        .id = adjutant->getID(),
        .name = adjutant->getName(),
        .color = adjutant->getColor(),
        .quality = adjutant->getQualityLevel(),
        .level = adjutant->getLv(),
        .curExp = adjutant->getCurExp(),
        .maxExp = adjutant->getCurMaxExp(),
        .military = adjutant->getMilitary(),
        .trade = adjutant->getTrade(),
        .explore = adjutant->getExplore(),
        .loyal = adjutant->getLoyal(),
        .salary = adjutant->getSalary(),
        .price = adjutant->getPrice(),
        .evaluation = adjutant->evaluate(),
        .skills = {adjutant->getSkillIDByIndex(0), adjutant->getSkillIDByIndex(1), adjutant->getSkillIDByIndex(2)},
        .retainDays = adjutant->getRefreshRetainDays(),
    };
}

// None outside the list.
template <class Prop>
const Prop* propInBag(_PropertyType type, int32_t index) {
    // The place counts among items of that type, not in the whole bag. Type and Prop must belong
    // together, as _PropertySkill with SkillProp: a wrong pair still compiles, but the cast then
    // gives null and the item seems to be missing.
    return dynamic_cast<const Prop*>(player().getPackage().getPropertyWithTypeAtIndex(type, index));
}

// Callers read what they need from the prop first, for it may not outlive its removal. Two kinds
// of listeners are told because a lesson changes both the officer and the bag.
void useUp(const Property* prop) {
    player().getPackage().removePropery(prop);
    notify({ListenerKind::Adjutant, ListenerKind::Package});
}

} // namespace

int32_t AdjutantCommands::numOfMyAdjutant() const { return officers().numOfPLayerAdjutant(); }

_GameAdjutant AdjutantCommands::gameAdjutantAtIndex(int32_t index) const {
    return viewOf(officers().playerAdjutantAtIndex(index));
}

_GameAdjutant AdjutantCommands::gameAdjutantInFleet() const { return viewOf(officers().getFleetAdjutant()); }

bool AdjutantCommands::isFleetAdjutant(int32_t index) const {
    const Adjutant* officer = officers().playerAdjutantAtIndex(index);
    return officer && officer->isFleetAdjutant();
}

void AdjutantCommands::appointFleetAdjutant(int32_t index) {
    // The fleet's officer comes first in the player's list, so an appointment can move others to
    // new places. Places that a caller has kept must be looked up again.
    officers().appointFleetAdjutant(index);
    notify(ListenerKind::Adjutant);
}

void AdjutantCommands::fireAdjutantAtIndex(int32_t index) {
    // Firing can be refused; listeners are told only when someone has really left.
    if (officers().firePlayerAdjutant(index)) notify(ListenerKind::Adjutant);
}

// --- How many he may employ ---

int32_t AdjutantCommands::maxOfAdjutant() const { return int32_t(officers().maxOfAdjutantCur()); }
int32_t AdjutantCommands::maxOfAdjutantLast() const { return AdjutantMgr::maxOfAdjutantLast(); }
int32_t AdjutantCommands::numOfIncreaseAdjusUpperGold() const { return AdjutantMgr::limitGold; }

void AdjutantCommands::addMaxLimitOfAdjutant(int32_t number) {
    officers().addMaxLimit(number);
    notify({ListenerKind::Player, ListenerKind::Adjutant});
    // Written after the limit was raised, so that the record carries the new limit and not the old
    // one.
    TrackMgr::singleton()->addRawConsumeRecord("adju inc", maxOfAdjutant(), AdjutantMgr::limitGold, 0, 0, 0);
}

// --- The pub ---

int32_t AdjutantCommands::numOfEnlistAdjutant() const { return officers().numOfEnlistAdjutant(); }

_GameAdjutant AdjutantCommands::gameEnlistAdjutantAtIndex(int32_t index) const {
    // This place counts among the pub's guests, so the same number means somebody else than in
    // gameAdjutantAtIndex.
    return viewOf(elementAt(officers().getCurAdjutantVec(), index));
}

void AdjutantCommands::doEnlistAdjutant(int32_t index, _AdjutantEnlistCostType cost) {
    officers().enlistAdjutant(index, cost);
    notify({ListenerKind::Player, ListenerKind::Package, ListenerKind::Adjutant});
}

void AdjutantCommands::AdjutantManualRefresh(_AdjutantRefreshType type) {
    officers().refresh(type);
    notify({ListenerKind::Player, ListenerKind::Package});
}

// --- Skills ---

_AdjutantSkill AdjutantCommands::gameSkillByID(int32_t id) const {
    const Skill* skill = SkillBaseMgr::singleton()->getSkillByID(id);
    if (!skill) return {};
    // Filled by position. The last four fields are all strings, so two of them in the wrong order
    // would compile without complaint.
    return {skill->getID(),          skill->getType(),      skill->getName(),
            skill->getDescription(), skill->getAttribute(), skill->getIcon()};
}

float AdjutantCommands::getAdjutantSkillInfluence(int32_t index, int32_t skillID) const {
    return officers().adjutantSkillInfluence(index, skillID);
}

bool AdjutantCommands::numberSkillEffect(int32_t skillID) const { return SkillTotalMgr::isNumberEffect(skillID); }

void AdjutantCommands::AdjutantSkillIDOrderly(int32_t index) {
    // Slots matter beyond this screen: BattleCommands::playerUseMiliSkill picks a skill by its
    // slot. With skills 0, 0, 7 the last one moves from slot 2 to slot 0, so a slot number noted
    // earlier is out of date.
    if (Adjutant* officer = officers().playerAdjutantAtIndex(index)) officer->orderly();
}

// --- Study ---

int32_t AdjutantCommands::numOfSkillProp() const {
    return player().getPackage().numOfPropertiesWithType(_PropertySkill);
}

_GameSkillProp AdjutantCommands::gameSkillPropAtIndex(int32_t index) const {
    const auto* book = propInBag<SkillProp>(_PropertySkill, index);
    if (!book) return {};
    // The attribute comes from the skill and not from the book; it stays empty when the book names
    // a skill that isn't known.
    return {book->getID(), book->getName(), book->getDescription(), book->getSkillID(),
            gameSkillByID(book->getSkillID()).attribute};
}

int32_t AdjutantCommands::adjutantStudySkill(int32_t index, int32_t bookIndex, int32_t slot) {
    Adjutant* officer = officers().playerAdjutantAtIndex(index);
    const auto* book = propInBag<SkillProp>(_PropertySkill, bookIndex);
    // trainAdjutant both checks and teaches, so asking it is already the lesson. It is called only
    // when officer and book are both found.
    const int32_t refusal = officer && book ? book->trainAdjutant(officer, slot) : lessonAnswers::noSuchThing;
    // A refused lesson costs nothing: for an officer who knows the skill already the answer is 1,
    // the script hears nothing and the book stays in the bag.
    if (refusal != lessonAnswers::learnt) return refusal;
    // The skill's id is read while the book is still in the bag; useUp has to come after this.
    ScriptMgr::singleton()->onChangeSkill(book->getSkillID());
    useUp(book);
    return lessonAnswers::learnt;
}

int32_t AdjutantCommands::numOfStudyProp() const {
    return player().getPackage().numOfPropertiesWithType(_PropertyTraining);
}

_GameStudyProp AdjutantCommands::gameStudyPropAtIndex(int32_t index) const {
    const auto* exercise = propInBag<TrainingProp>(_PropertyTraining, index);
    if (!exercise) return {};
    return {
        .id = exercise->getID(),
        .name = exercise->getName(),
        .description = exercise->getDescription(),
        .requiredLevel = exercise->getRequiredLv(),
        .military = exercise->getMilitary(),
        .trade = exercise->getTrade(),
        .explore = exercise->getExplore(),
    };
}

bool AdjutantCommands::onAdjutantStudy(int32_t index, int32_t propIndex) {
    Adjutant* officer = officers().playerAdjutantAtIndex(index);
    const auto* exercise = propInBag<TrainingProp>(_PropertyTraining, propIndex);
    // The training itself happens in the last condition, so the two null checks must stand before
    // it. When it refuses, the exercise is kept.
    if (!officer || !exercise || !exercise->trainAdjutant(officer)) return false;
    useUp(exercise);
    return true;
}
