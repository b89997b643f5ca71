/*
 * Holds the six ships and the border in map places and lays them over the sea as one node. Its
 * scale and position copy the sea's view, so its children keep plain map coordinates. In a frame,
 * lieOn has to come before followShips, which needs the map height it stores. The pointers handed
 * out belong to this node and last as long as it does, but a ship may cease to be shown.
 */
#include "ui/battle/Battleground.h"

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "platform/engine/Particles.h"
#include "ui/sea/SceneMapLayer.h"
#include "ui/toolkit/Place.h"

using engine::Point;
using engine::Rect;

Battleground::Battleground() {
    setAnchor({0, 0});
    const _GameBattlefieldRange range = battleDesk().getGameBattlefieldRange();
    drawBorder(range.area, "ps-battle-line.plist");
    if (range.zone != Rect()) drawBorder(range.zone, "ps-get-away-line.plist");
    size_t next = 0;
    for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
        // Both sides together must fill the array exactly, as followShips uses every pointer
        // without a test.
        for (int32_t slot = 0; slot < BattleSide::places; ++slot)
            ships[next++] = std::make_unique<FightShip>(this, camp, slot);
    }
    followShips();
}

// A line of light along each edge.
void Battleground::drawBorder(const Rect& area, const char* particles) {
    constexpr float inset = 20;
    // The spread reaches to both sides of a light's place, so it is half an edge: 1000 wide gives
    // 500 each way.
    const Point corner{area.x, area.y}, across{area.width / 2, 0}, upright{0, area.height / 2};
    const struct {
        Point place, spread;
    } edges[] = {
        {{inset, (area.height - inset) / 2}, upright},
        {{area.width + inset, (area.height - inset) / 2}, upright},
        {{(area.width + inset) / 2, area.height - inset}, across},
        {{(area.width + inset) / 2, -inset}, across},
    };
    const auto line = engine::Particles::define(particles);
    for (const auto& edge : edges) {
        const auto light = engine::Particles::create(line);
        // The edges share one definition, so if one light can't be made the rest is given up too.
        if (!light) return;
        light->setBlend({engine::Blend::destinationAlpha, engine::Blend::one});
        light->setPositionVariance(edge.spread / engine::pixelsPerUnit);
        placeNode(this, light, corner + edge.place);
    }
}

void Battleground::lieOn(const SceneMapLayer& sea) {
    const Rect& view = sea.viewRect();
    setScale(sea.zoom());
    // With the view's left edge at 400 and a zoom of 0.8, the node lies at -320. A ship at 500
    // then appears at 400 - 320 = 80, which is her distance of 100 from the edge, scaled.
    setPositionInPixels(Point{-view.x, -view.y} * sea.zoom());
    mapHeight = sea.mapSize().height;
}

void Battleground::followShips() {
    for (const auto& ship : ships) ship->follow(recordOf(*ship), mapHeight);
}

FightShip* Battleground::shipAt(int32_t camp, int32_t slot) const {
    for (const auto& ship : ships) {
        if (ship->camp == camp && ship->slot == slot && ship->isShown()) return ship.get();
    }
    return nullptr;
}

FightShip* Battleground::flagship(int32_t camp) const {
    const BattleShip* leader = BattleScene::singleton()->side(_CampType(camp)).flagship;
    // Two ways to null: the side has no leader, or she is not shown at present.
    return leader ? shipAt(camp, leader->slot) : nullptr;
}

std::vector<FightShip*> Battleground::shipsOf(int32_t camp) const {
    std::vector<FightShip*> shown;
    for (const auto& ship : ships) {
        if (ship->camp == camp && ship->isShown()) shown.push_back(ship.get());
    }
    return shown;
}

_GameFightShip recordOf(const FightShip& ship) {
    // Whatever is not _CampPlayer is looked up among the enemies.
    return ship.camp == _CampPlayer ? battleDesk().GameFightShipInPlayerAtIndex(ship.slot)
                                    : battleDesk().GameFightShipInEnemyAtIndex(ship.slot);
}
