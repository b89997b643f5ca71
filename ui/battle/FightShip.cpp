/*
 * Keeps one place of the battle on screen in step with the record that follow() gets. Figure,
 * panel and double are children of the field, while the fan of guns hangs on the figure and goes
 * with it. typeID tells whether anybody is shown: appear() sets it, vanish() clears it, and
 * follow() compares it with the record. measureGuns() needs a figure, so it may only be called
 * while a ship is shown.
 */
#include "ui/battle/FightShip.h"

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "foundation/SoundManager.h"
#include "model/ShipBase.h"
#include "platform/engine/Particles.h"
#include "ui/battle/FanNode.h"
#include "ui/battle/ShipFigure.h"
#include "ui/battle/ShipPanel.h"
#include "ui/sea/SeaPlace.h"
#include "ui/toolkit/Place.h"

using engine::make;
using engine::Point;

namespace {

constexpr int shipZ = 80, panelZ = 100, auraZ = 100;
constexpr Point panelOffset{0, 92};
// Beneath all ships.
constexpr float gunsDepth = -10;
constexpr uint8_t ghostly = 110;

// Guns at the sides and the bow give 4 + 8 + 1 = 13; a ship with neither gives 0.
uint8_t armedSides(const _GameFightShip& ship) {
    return uint8_t((ship.sideGuns ? FanNode::Left | FanNode::Right : 0) | (ship.bowGuns ? FanNode::Ahead : 0));
}

} // namespace

FightShip::FightShip(engine::Node* field, _CampType camp, int32_t slot) : camp(camp), slot(slot), field(field) {}
FightShip::~FightShip() = default;

void FightShip::follow(const _GameFightShip& ship, float mapHeight) {
    // vanish() clears typeID, so a loss is handled once and later frames stop at isShown(). sink()
    // comes first, for it reads place and depth from the sails that vanish() drops.
    if (ship.state != BattleShip::alive) {
        if (!isShown()) return;
        if (ship.state == BattleShip::sunk) sink();
        return vanish();
    }
    // Another id means another ship, and all nodes are built anew. 0 is kept for nobody.
    if (ship.id != typeID) appear(ship);
    sails->sail(ship.position, ship.direction, mapHeight);
    bars->setPositionInPixels(ship.position + panelOffset);
    bars->show(ship);
    if (guns) guns->setDirection(ship.direction);
    if (!doppelganger) return;
    // The double belongs to the other side, so its heading comes from there.
    const BattleSide& haunting = BattleScene::singleton()->side(camp == _CampPlayer ? _CampEnemy : _CampPlayer);
    doppelganger->sail(ship.position + BattleScene::ghostOffset, haunting.ghostHeading, mapHeight);
}

void FightShip::appear(const _GameFightShip& ship) {
    vanish();
    typeID = ship.id;
    sails = placeNode(field, make<ShipFigure>(ship), ship.position, shipZ);
    bars = placeNode(field, make<ShipPanel>(camp, slot, ship), ship.position + panelOffset, panelZ);
    if (camp == _CampPlayer) measureGuns(ship);
    if (ship.imageID != int32_t(ShipBase::worldBoss)) return;
    if (const auto aura = engine::Particles::create("ps-ship-534901.plist")) sails->addChild(aura, auraZ);
}

void FightShip::vanish() {
    endHaunting();
    if (sails) sails->removeFromParent();
    if (bars) bars->removeFromParent();
    sails = nullptr;
    bars = nullptr;
    // As a child of the sails the fan has already left with them.
    guns = nullptr;
    typeID = 0;
}

void FightShip::measureGuns(const _GameFightShip& ship) {
    // A fan's sides, angle and radii are const, so a new range needs a new fan.
    if (guns) guns->removeFromParent();
    guns = make<FanNode>(armedSides(ship), ship.angle, float(ship.rangeMin), float(ship.rangeMax));
    guns->setDepth(gunsDepth);
    guns->setDirection(ship.direction);
    sails->addChild(guns, -1);
}

void FightShip::showGuns(bool on) {
    if (guns) guns->setVisible(on);
}

// --- The double ---

void FightShip::haunt(const _GameFightShip& flagship) {
    endHaunting();
    if (!isShown()) return;
    // No place yet: the next follow() puts it beside her.
    doppelganger = placeNode(field, make<ShipFigure>(flagship), {}, shipZ);
    doppelganger->setOpacity(ghostly);
}

void FightShip::endHaunting() {
    if (doppelganger) doppelganger->removeFromParent();
    doppelganger = nullptr;
}

// --- She goes down ---

void FightShip::sink() {
    SoundManager::singleton()->SoundPlay("sd-missed-00.wav");
    const auto foam =
        placeNode(field, make<BattleEffect>("attacksink.amt.plist"), sails->positionInPixels(), shipZ);
    foam->setBlend({engine::Blend::sourceAlpha, engine::Blend::one});
    foam->setDepth(sails->depth());
    foam->playOut();
    const auto splinters = engine::Particles::create("ps-cdamege.plist");
    if (!splinters) return;
    // Nobody keeps a reference, so the splinters must take themselves away.
    splinters->setRemovesWhenFinished(true);
    placeNode(field, splinters, sails->positionInPixels(), shipZ);
}
