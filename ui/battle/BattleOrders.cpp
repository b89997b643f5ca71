/*
 * Keeps a ghost and a heading for the player's ships and turns touches into changes of these. A
 * round goes from begin, which makes fresh ghosts, through select and the touch methods to give,
 * which hands place and heading to the battle controller. The ghost's own position is the ordered
 * place; it is stored nowhere else. A null ghost marks a slot that takes no orders, and the other
 * methods rely on that.
 */
#include "ui/battle/BattleOrders.h"

#include <cmath>

#include "battle/BattleNotices.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "ui/battle/Battleground.h"
#include "ui/sea/SeaPlace.h"
#include "ui/toolkit/Place.h"

using engine::Point;

namespace {

constexpr int ghostZ = 80, keysZ = 101;
// From the middle of a ship or her ghost, and of the ring of arrows.
constexpr float ghostRoom = 60, keysRoom = 140;
constexpr uint8_t translucent = 150;
constexpr float markSize = 0.5f;

constexpr engine::Color inReach{255, 255, 0}, onlyWithSkill{0, 255, 0}, blocked{255, 0, 0};

// The room is a square, not a circle: with 60, a finger 60 aside and 60 above still counts, though
// it is about 85 away.
bool isNear(Point place, Point middle, float room) {
    return std::abs(place.x - middle.x) <= room && std::abs(place.y - middle.y) <= room;
}

_GameFightShip ownShip(int32_t slot) { return battleDesk().GameFightShipInPlayerAtIndex(slot); }

bool takesOrders(const _GameFightShip& ship) { return ship.state == BattleShip::alive && ship.takesOrders; }

} // namespace

BattleOrders::BattleOrders(Battleground& waters)
    : waters(waters), keys(placeNode(&waters, engine::make<HeadingKeys>(), {}, keysZ)) {
    // Headings are read from the ships just this once. Later rounds keep what is in the order, so
    // begin must not reset it.
    for (size_t slot = 0; slot < orders.size(); ++slot) orders[slot].heading = ownShip(int32_t(slot)).direction;
    begin();
}

void BattleOrders::begin() {
    for (size_t slot = 0; slot < orders.size(); ++slot) {
        Order& order = orders[slot];
        if (order.ghost) order.ghost->removeFromParent();
        order.ghost = nullptr;
        const _GameFightShip ship = ownShip(int32_t(slot));
        if (!takesOrders(ship)) continue;
        order.imageID = ship.imageID;
        // The sprite starts without a picture, and turn gives it the one that fits image and
        // heading.
        order.ghost = placePicture(&waters, "", ship.position, ghostZ);
        order.ghost->setScale(seaScale * g_scale);
        order.ghost->setOpacity(translucent);
        turn(order, order.heading);
    }
    hide();
}

// A ghost that was never dragged still lies where begin put it, so its ship is ordered to her own
// place.
void BattleOrders::give() {
    for (size_t slot = 0; slot < orders.size(); ++slot) {
        const Order& order = orders[slot];
        if (!order.ghost) continue;
        battleDesk().SetPlayerShipMove(int32_t(slot), order.ghost->positionInPixels(), order.heading);
    }
    hide();
}

// The ghosts are merely made invisible. Their places and headings outlast this, so a player can go
// from ship to ship without losing an order.
void BattleOrders::hide() {
    for (const Order& order : orders) {
        if (order.ghost) order.ghost->setVisible(false);
    }
    keys->setVisible(false);
    clearWay();
    for (FightShip* each : waters.shipsOf(_CampPlayer)) each->showGuns(true);
    ship = -1;
    dragging = false;
}

void BattleOrders::select(int32_t slot) {
    const Order& order = orders.at(size_t(slot));
    if (!order.ghost || slot == ship) return;
    // This must come before ship is set, since hide puts it back to -1.
    hide();
    ship = slot;
    placeOnSea(*order.ghost, order.ghost->positionInPixels(), waters.mapHeight);
    order.ghost->setVisible(true);
    keys->setPosition(order.ghost->position());
    keys->choose(order.heading);
    keys->setVisible(true);
    for (FightShip* each : waters.shipsOf(_CampPlayer)) each->showGuns(each->slot == slot);
}

void BattleOrders::turn(Order& order, _Direction heading) {
    order.heading = heading;
    order.ghost->setPicture(StringWithFormat("ship-%d-sail-%d-0.png", order.imageID, int32_t(heading)));
}

// --- The finger ---

bool BattleOrders::isOnGhost(Point place) const {
    // The test for -1 comes first, as ship is used as an index right after it.
    return ship >= 0 && isNear(place, orders[size_t(ship)].ghost->positionInPixels(), ghostRoom);
}

bool BattleOrders::isOnKeys(Point place) const {
    return ship >= 0 && isNear(place, orders[size_t(ship)].ghost->positionInPixels(), keysRoom);
}

std::optional<int32_t> BattleOrders::otherShipUnder(Point place) const {
    for (int32_t slot = 0; slot < int32_t(orders.size()); ++slot) {
        // The ship's real place is tested, because the ghosts of unchosen ships are invisible.
        // Where two ships overlap, the lower slot wins.
        if (slot != ship && orders[size_t(slot)].ghost && isNear(place, ownShip(slot).position, ghostRoom))
            return slot;
    }
    return std::nullopt;
}

// The ghost goes first, then the ring, then another ship. With no sister under it, a finger 100 to
// the right of the ghost is outside the 60 of the ghost but inside the 140 of the ring, so it
// turns her. A sister inside the ring is chosen unless the finger is right on an arrow.
bool BattleOrders::touchBegan(Point place) {
    dragging = isOnGhost(place);
    if (dragging) return true;
    // Her sisters often lie within the ring of her arrows.
    const auto sister = otherShipUnder(place);
    const bool isForSister = sister && !keys->isOnArrow(place - keys->positionInPixels());
    if (isOnKeys(place) && !isForSister) {
        Order& order = orders[size_t(ship)];
        const Point way = place - order.ghost->positionInPixels();
        turn(order, BWDirectionByOffset(way.x, way.y));
        keys->choose(order.heading);
        return true;
    }
    if (sister) select(*sister);
    return sister.has_value();
}

void BattleOrders::touchMoved(Point place) {
    if (!dragging) return;
    // Though invisible, the arrows are moved along by moveGhost, so they are in the right place
    // when touchEnded shows them again.
    keys->setVisible(false);
    moveGhost(place);
}

void BattleOrders::touchEnded() {
    if (!dragging) return;
    dragging = false;
    keys->setVisible(true);
    clearWay();
}

// --- The way ---

// She gets no further than she can sail in a round.
void BattleOrders::moveGhost(Point place) {
    const _GameFightShip record = ownShip(ship);
    const Point way = place - record.position, ahead = way.normalized();
    if (way.length() > float(record.reach)) place = record.position + ahead * float(record.reach);
    // Where the two reaches differ, this point shows how far she gets by herself. With reach 300,
    // ownReach 200 and a finger 500 away, the ghost stops at 300 and this point lies at 200. Where
    // they are equal it is the ghost's place.
    const Point ownReach =
        record.reach == record.ownReach ? place : record.position + ahead * float(record.ownReach);
    placeOnSea(*orders[size_t(ship)].ghost, place, waters.mapHeight);
    keys->setPositionInPixels(place);
    showWay(record.position, place, ownReach);
}

void BattleOrders::showWay(Point from, Point to, Point reach) {
    const std::vector<_MovePathSign> way = battleDesk().getMovePathSign(from, to, reach);
    // Marks are kept for reuse and their number never shrinks. If the last way had 12 points and
    // this one has 8, the other 4 stay hidden thanks to this call.
    clearWay();
    while (marks.size() < way.size()) {
        marks.push_back(placePicture(&waters, "point.png", {}, ghostZ));
        marks.back()->setScale(markSize);
    }
    for (size_t i = 0; i < way.size(); ++i) {
        marks[i]->setPositionInPixels(way[i].point);
        // An obstacle outweighs distance: a blocked point is red even when it is also beyond her
        // own reach.
        marks[i]->setColor(way[i].blocked ? blocked : way[i].beyondReach ? onlyWithSkill : inReach);
        marks[i]->setVisible(true);
    }
}

void BattleOrders::clearWay() {
    for (const auto& mark : marks) mark->setVisible(false);
}
