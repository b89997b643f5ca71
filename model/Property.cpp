/*
 * Builds the bag's items from table rows and lets books and exercises change an adjutant. Names
 * and descriptions are looked up by id, while a blueprint takes its price from the ship type it
 * names. Both trainAdjutant methods need an adjutant, and leave the item itself as it was.
 */
#include "model/Property.h"

#include "controller/GameNotices.h"
#include "foundation/Global.h"
#include "model/Adjutant.h"
#include "model/PropertyMgr.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Value.h"

namespace {

std::string textOf(const char* key, uint32_t id) { return BWLocalizedString(StringWithFormat(key, id)); }

// What exercises train.
constexpr struct {
    // One row ties a prop's points to the adjutant's matching attribute and to the statistic that
    // records it. The order of the rows decides which attribute is trained when a prop has points
    // for several.
    int64_t (TrainingProp::*points)() const;
    int64_t (Adjutant::*get)() const;
    void (Adjutant::*set)(int64_t);
    void (AchieveStatistics::*record)(int32_t);
} attributes[] = {
    {&TrainingProp::getExplore, &Adjutant::getExplore, &Adjutant::setExplore,
     &AchieveStatistics::AddRecourdAdjutantAdventure},
    {&TrainingProp::getMilitary, &Adjutant::getMilitary, &Adjutant::setMilitary,
     &AchieveStatistics::AddRecourdAdjutantMinitary},
    {&TrainingProp::getTrade, &Adjutant::getTrade, &Adjutant::setTrade,
     &AchieveStatistics::AddRecourdAdjutantTrade},
};

} // namespace

// The texts and the icon are built from the row in the order of the members, so id must stay
// declared before name, description and produceArea.
Property::Property(_PropertyType type, const engine::Value& row)
    : kind(type), id(row["ID"].toUnsigned()), name(textOf("PROPERTY_NAME_%u", id)),
      icon(StringWithFormat("property-icon-%d.png", row["IconID"].toInt())),
      description(textOf("PROPERTY_DESC_%u", id)), produceArea(textOf("PROPERTY_AREA_%u", id)) {}

int64_t Property::getMaxOverlappedNumber() const { return PropertyMgr::maxOverlappedNumberWithType(kind); }

// --- Blueprints ---

Paper::Paper(const engine::Value& row)
    : Property(_PropertyPaper, row), shipBaseID(row["ShipBaseID"].toUnsigned()) {}

int64_t Paper::getPrice() const {
    const ShipBase* ship = ShipBase::GetShipBase(shipBaseID);
    return ship ? ship->GetPaperPrice() : 0;
}

// A tenth of the price, with the fraction dropped: 12345 gives 1234.
int64_t Paper::getSalePrice() const { return int64_t(float(getPrice()) * 0.1f); }

// --- Skill books ---

SkillProp::SkillProp(const engine::Value& row)
    : Property(_PropertySkill, row), skillID(row["SkillID"].toInt()), preSkillID(row["PreSkillID"].toInt()),
      advSkillID(row["AdvSkillID"].toInt()), price(row["Price"].toInt64()) {}

int32_t SkillProp::trainAdjutant(Adjutant* adjutant, int32_t slot) const {
    if (adjutant->hasSkill(skillID)) return 1;
    if (preSkillID && !adjutant->hasSkill(preSkillID)) return 2;
    if (advSkillID && adjutant->hasSkill(advSkillID)) return 3;
    // Only a skill that builds on another and has none above it replaces its predecessor. The
    // caller's slot then gives way to the predecessor's, and a notice tells of the change. Other
    // skills go to the chosen slot.
    if (preSkillID && !advSkillID) {
        const int32_t chosen = slot;
        slot = adjutant->getIndexBySkillID(preSkillID);
        if (slot != chosen) notices().eventTargetChanged(slot);
    }
    if (!adjutant->setSkillIDByIndex(slot, skillID)) return -1;
    // Only a skill that found its slot gets here, and the player's skill totals must then follow.
    SkillTotalMgr::singleton()->updatePlayerSkills();
    return 0;
}

// --- Exercises ---

TrainingProp::TrainingProp(const engine::Value& row)
    : Property(_PropertyTraining, row), requiredLv(row["RequiredLevel"].toInt()), explore(row["Explore"].toInt()),
      military(row["Military"].toInt()), trade(row["Trade"].toInt()), price(row["Price"].toInt64()) {}

bool TrainingProp::trainAdjutant(Adjutant* adjutant) const {
    if (adjutant->getLv() < requiredLv) return false;
    for (const auto& attribute : attributes) {
        const int64_t points = (this->*attribute.points)();
        // With explore 0, military 3 and trade 2, military grows by 3 and trade stays. The
        // statistic gets the new total, not the gain. A prop without points changes nothing and
        // still answers true.
        if (points == 0) continue;
        (adjutant->*attribute.set)((adjutant->*attribute.get)() + points);
        (AchieveStatistics::singleton()->*attribute.record)(heldInt32((adjutant->*attribute.get)()));
        break;
    }
    return true;
}
