/*
 * Sets ships on open water and lets them carry out their orders one small step at a time. The
 * fixture registers itself as a battle observer, so what the ships do gathers in attacks and
 * notices, which a test reads after fight. It works on the one shared battle scene, so clear comes
 * before place, and place before fight.
 */
#pragma once

#include <vector>

#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/AdjutantMgr.h"
#include "model/SkillTotalMgr.h"
#include "tests/world/SeaTest.h"

// Ships that lie on open water, and a screen that watches them fight.
struct ShipsTest : SeaTest, GameListener {
    static constexpr uint32_t merchant = 113007, explorer = 123008, fighter = 133009, ferry = 243014;

    ShipsTest() {
        load(1, openWater(150, 150));
        clear();
        GameController::singleton()->addObserver(ObserverKind::Battle, this);
    }
    ~ShipsTest() override { battle->reset(); }
    void clear() const {
        battle->reset();
        battle->area = {0, 0, 2000, 2000};
    }

    void eventAttackEffectResult(const _AttackEffect& effect) override { attacks.push_back(effect); }
    void eventBattleSceneInfo(const _BattleInfo& info) override { notices.push_back(info); }
    int64_t count(_AttackEffect::Kind kind) const {
        return std::ranges::count(attacks, kind, &_AttackEffect::kind);
    }

    // The first one of a side leads it.
    BattleShip& place(_CampType camp, uint32_t type, engine::Point place, _Direction heading = _DirectionUp) const {
        BattleSide& side = battle->side(camp);
        // The side must still have a ship that isn't placed, because the result of the search is
        // used as it is.
        BattleShip& ship = **std::ranges::find_if(side.ships, [](const auto& each) { return !each->isPlaced(); });
        EXPECT_TRUE(ship.InitBatShip(type));
        ship.position = place;
        ship.direction = heading;
        if (!side.flagship) side.flagship = &ship;
        return ship;
    }
    // For so long they do as they were told.
    void fight(float seconds) const {
        // The clock moves before the ships do, so they act at the time of their own step; a fight
        // of one second takes about sixty steps.
        constexpr float frame = 1.0f / 60;
        for (float passed = 0; passed < seconds; passed += frame) {
            battle->clock += frame;
            for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
                for (BattleShip* ship : battle->side(camp).live()) ship->AnalysCommand(frame);
            }
        }
    }
    // An officer with one skill leads the player's fleet.
    static void command(int32_t skillID, int64_t military) {
        auto officer = std::make_unique<Adjutant>();
        officer->setMilitary(military);
        officer->setSkillIDByIndex(0, skillID);
        // Index 0 means the new officer below because the officers hired earlier are gone.
        AdjutantMgr::singleton()->removeAll();
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
        AdjutantMgr::singleton()->appointFleetAdjutant(0);
    }

    BattleScene* battle = BattleScene::singleton();
    std::vector<_AttackEffect> attacks;
    std::vector<_BattleInfo> notices;
};
