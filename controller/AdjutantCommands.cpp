#include "controller/AdjutantCommands.h"

#include "model/AdjutantMgr.h"

namespace {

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
    };
}

} // namespace

_GameAdjutant AdjutantCommands::gameAdjutantInFleet() const {
    return viewOf(AdjutantMgr::singleton()->getFleetAdjutant());
}
