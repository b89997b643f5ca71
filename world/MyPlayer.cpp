/*
 * Gives the player's fleet its speed and reports where it arrives. Speed is worked out anew at
 * each call from the flagship, the crew, skills and bought winds, then changed by the factor and
 * bonus that sea events have set. Arrivals go out as notices or messages, and this class opens no
 * port itself.
 */
#include "world/MyPlayer.h"

#include <algorithm>

#include "battle/BuffSkillMgr.h"
#include "controller/GameNotices.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/CCityManager.h"
#include "model/City.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "platform/engine/Value.h"
#include "world/SceneMap.h"

namespace {

constexpr int32_t driftingSpeed = 50;

// Of the flagship with the crew that it has.
float bareSpeed(const Fleet& fleet) {
    const Ship* flagship = fleet.getFlagship();
    const float base = float(flagship ? flagship->getMaxAttrib().speed : driftingSpeed);
    // At least 1, so that a fleet without room for sailors doesn't divide by zero.
    const int64_t needed = std::max<int64_t>(1, fleet.getSailorMax());
    const int64_t crew = std::min(fleet.getSailor(), needed);
    // A half-manned ship has half its base speed, plus 5: with a base of 100 and 20 of 40 sailors
    // it makes 55. Sailors beyond the need add nothing.
    return std::max(1.0f, base * float(crew) / float(needed) + 5);
}

const SceneMap& sea() { return *GameModel::singleton()->getSceneMap(); }

template <class Action>
void forCities(uint32_t mapID, Action act) {
    const CCityManager* cities = CCityManager::singleton();
    for (int32_t i = 0; i < cities->numOfCitiesInMap(mapID); ++i) act(cities->cityInMapAtIndex(mapID, i));
}

} // namespace

MyPlayer::MyPlayer(Player* owner) : owner(owner) { position = {1080, 2070}; }

void MyPlayer::update(float dt) {
    Entity::update(dt);
    const _MapEntry* entry = sea().entryAt(position);
    const bool isThere = entry && entry->mapID != 0;
    // Reported only on the step from outside to inside, so inEntry must be updated after this
    // test.
    if (isThere && !inEntry) notices().enterMapEntry(entry->mapID, entry->appear);
    inEntry = isThere;
}

// --- Speed ---

int32_t MyPlayer::getSpeed() const {
    const float bare = bareSpeed(owner->getFleet());
    const float bought = BuffSkillMgr::singleton()->getAddtionSpeed(bare);
    const float skilled =
        SkillTotalMgr::forPlayer(skills::masterSailing, SkillTotalMgr::forPlayer(skills::sailing, bare));
    // The factor scales skills and winds together, and the bonus is added unscaled: 60 and 10 at a
    // factor of 0.5 with a bonus of 3 give 38.
    return int32_t((skilled + bought) * speedFactor) + speedBonus;
}

int32_t MyPlayer::getSkillSpeed() const {
    const float bare = float(int32_t(bareSpeed(owner->getFleet())));
    for (const int32_t skill : {skills::sailing, skills::masterSailing}) {
        const float skilled = SkillTotalMgr::forPlayer(skill, bare);
        // The first skill that changes the speed decides the answer; the second is then not asked.
        if (skilled != bare) return int32_t((skilled - bare) * speedFactor);
    }
    return 0;
}

void MyPlayer::normalSpeed() {
    speedFactor = 1;
    speedBonus = 0;
}

void MyPlayer::reduceSpeed(float factor) {
    // Once the factor is below 1, further reductions are ignored until normalSpeed restores it.
    if (speedFactor >= 1) speedFactor *= factor;
}

// --- Arrivals ---

void MyPlayer::onSailStop() {
    const City* nearest = nullptr;
    float nearestWay = 10'000;
    forCities(sea().getMapID(), [&](const City* city) {
        float way = 0;
        // The port check fills in way, so it has to stand before the comparison.
        if (!city->getShowCity() || !city->isInPortDistance(position, &way) || way >= nearestWay) return;
        nearest = city;
        nearestWay = way;
    });
    if (nearest) notices().sailIntoPortDistance(nearest->getID());
}

void MyPlayer::onArriveCity() {
    // Some levels are played on the water. In a port there he could do nothing, and never leave it.
    if (!FunctionMgr::singleton()->isOpen(Function::EnterCity)) return onSailStop();
    if (const City* city = nearestCity())
        BWPostMessage(messageArriveAtCity, StringObjectWithFormat("%u", city->getID()));
}

City* MyPlayer::nearestCity() const {
    City* nearest = nullptr;
    forCities(sea().getMapID(), [&](City* city) {
        const auto way = [&](const City* each) { return (each->getPort() - position).length(); };
        // The first city is taken unseen, and of two equally near ones the earlier stays.
        if (!nearest || way(city) < way(nearest)) nearest = city;
    });
    return nearest;
}
