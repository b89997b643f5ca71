/*
 * Draws one ship and the short flashes of fighting around her. The node itself carries her place
 * on the sea, set by sail(), while the sprite inside it carries heading, opacity and recoil.
 * Flashes are made once in the constructor and replayed by fire(), burst() and board(). Skill
 * effects are children tagged with the skill's id, which is how shed() finds them.
 */
#include "ui/battle/ShipFigure.h"

#include "controller/BattleCommands.h"
#include "foundation/Chance.h"
#include "platform/engine/Action.h"
#include "ui/sea/SeaPlace.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;
using engine::Point;

namespace {

constexpr int behindZ = 10, shipZ = 20, effectZ = 50, flashZ = 90;
// Where the bow is, by heading.
constexpr Point bows[] = {{0, 80}, {60, 25}, {80, -10}, {60, -55}, {0, -80}, {-60, -55}, {-80, -10}, {-60, 25}};

// The side that is turned away from us lies behind the ship.
bool isAway(_Direction side) {
    return side == _DirectionUp || side == _DirectionUpLeft || side == _DirectionUpRight;
}

} // namespace

ShipFigure::ShipFigure(const _GameFightShip& record)
    : ship(placeNode(this, engine::make<ShipSprite>(record.imageID), {}, shipZ)) {
    if (record.sideGuns) {
        left = addFlash("attack-left.amt.plist");
        right = addFlash("attack-right.amt.plist");
    }
    if (record.bowGuns) bow = addFlash("attackmiddle.amt.plist");
    shellburst = addFlash("underattack.amt.plist");
    boarders = addFlash("accessside.amt.plist");
}

ShipFigure::Flash ShipFigure::addFlash(std::string_view list) {
    return placeNode(this, engine::make<BattleEffect>(list), {}, flashZ);
}

void ShipFigure::sail(Point place, _Direction heading, float mapHeight) {
    placeOnSea(*this, place, mapHeight);
    ship->setHeading(heading);
}

// Only the ship fades; the flashes keep their full strength.
void ShipFigure::setOpacity(uint8_t opacity) { ship->setOpacity(opacity); }

// --- What is seen once ---

void ShipFigure::fire() {
    const _Direction heading = ship->direction();
    // Headings run clockwise in eighths, so +6 is her left and +2 her right. With heading 2 the
    // left guns face 0, up the screen, and flash behind the hull.
    for (const auto& [guns, turn] : {std::pair(left, 6), std::pair(right, 2)}) {
        if (!guns) continue;
        guns->setZ(isAway(_Direction((heading + turn) % 8)) ? behindZ : flashZ);
        guns->flash(heading);
    }
    if (!bow) return;
    bow->setPositionInPixels(bows[heading]);
    bow->flash(heading);
}

void ShipFigure::burst() {
    constexpr int32_t spread = 80;
    shellburst->setPositionInPixels(
        {float(randomIntBetween(-spread, spread)), float(randomIntBetween(-spread, spread))});
    shellburst->flash();
}

void ShipFigure::board() { boarders->flash(); }

void ShipFigure::recoil(Point offset) {
    const Point way = offset / engine::pixelsPerUnit;
    // Moves the sprite and not the node, whose place sail() sets again. The push takes 0.4
    // seconds, the way back is a jump.
    ship->run(sequence({ease(engine::Ease::ExponentialIn, moveBy(0.4f, way)), moveBy(0, way * -1)}));
}

// --- Skills ---

void ShipFigure::wear(int32_t skillID, const engine::Ref<engine::Node>& effect) {
    // A skill has one effect at most; a null effect only takes the old one away.
    shed(skillID);
    if (effect) addChild(effect, effectZ, skillID);
}

void ShipFigure::shed(int32_t skillID) {
    if (engine::Node* effect = childByTag(skillID)) effect->removeFromParent();
}
