/*
 * Mixes a captain with a fleet, the battle scene and a recording screen into the fixture given as
 * Ground. A test equips him with sail() and hire(), then moves a battle on by turns: fight()
 * repeats playTurn(), which gives the player's live ships their orders and calls runTurn() to step
 * the controller until the turn count changes. What the controller reports meanwhile gathers in
 * screen. The scene is a singleton, so it is reset before and after each test.
 */
#pragma once

#include <gtest/gtest.h>

#include <initializer_list>
#include <memory>
#include <vector>

#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/AdjutantMgr.h"
#include "model/Ship.h"
#include "world/MyPlayer.h"

// A captain with a fleet of his own, and a screen that watches his battles. Put it before GameTest or a fixture that
// stands on it.
template <class Ground>
struct BattleOn : Ground {
    // What nobody withstands, and what withstands nobody.
    static constexpr _AppendAttrib mighty{4000, 900, 150, 450, 90'000, 300, 400, 200};
    static constexpr _AppendAttrib feeble{1, 0, 60, 200, 40, 300, 20, 200};
    static constexpr uint32_t sloop = 131003, galleon = 133009;

    BattleOn() {
        GameController::singleton()->addObserver(ObserverKind::Battle, &screen);
        BattleScene::singleton()->reset();
        this->player()->getFleet().increaseCapacity(2);
    }
    ~BattleOn() override { BattleScene::singleton()->reset(); }

    // They sail with him, and have all that they need.
    void sail(int32_t ships, const _AppendAttrib& each) const {
        for (int32_t i = 0; i < ships; ++i) {
            auto ship = std::make_unique<Ship>(galleon);
            ship->setMaxAttrib(each);
            ship->repairFully();
            EXPECT_TRUE(this->player()->addShipAutoInFleetAndRefresh(std::move(ship)));
        }
        // Crew and supplies come after the last ship has joined, because both limits are read from
        // the whole fleet.
        fleet().changeSailor(fleet().getSailorMax());
        fleet().changeSupply(fleet().getSupplyMax());
    }
    Fleet& fleet() const { return this->player()->getFleet(); }

    // The manager takes ownership, and the post goes to index 0, so the new officer is the one
    // returned if the list was empty before.
    static Adjutant* hire(int64_t military, std::initializer_list<int32_t> skills = {}) {
        auto officer = std::make_unique<Adjutant>();
        officer->setMilitary(military);
        officer->setCurMaxExp(1'000'000);
        for (int32_t slot = 0; const int32_t skill : skills) officer->setSkillIDByIndex(slot++, skill);
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
        AdjutantMgr::singleton()->appointFleetAdjutant(0);
        return AdjutantMgr::singleton()->getFleetAdjutant();
    }

    // His captains lead his ships as the enemy's lead theirs, until the battle is closed, or for so many turns.
    void fight(int32_t turns = 200) const {
        // The end is counted from the present turn, so calls can follow one another: at turn 12,
        // fight(5) stops at 17, or sooner if the battle closes.
        for (const int64_t end = battle->turns + turns; battle->active && battle->turns < end;) playTurn();
    }
    void playTurn() const {
        for (BattleShip* ship : battle->side(_CampPlayer).live()) ship->pirateAttackAI();
        runTurn();
    }
    // As the ships were told.
    void runTurn() const {
        GameController* controller = GameController::singleton();
        battleDesk().SetBattleState(_BattlePlanning);
        // Noted before the first step, since the loop waits for the count to leave this value. A
        // battle that closes ends the loop too.
        const int64_t turn = battle->turns;
        while (battle->active && battle->turns == turn) controller->updateBattlefield(1.0f / 30);
        controller->updateBattlefield(0);
    }
    BattleShip& own(int32_t slot) const { return *battle->GetBattleShip(_CampPlayer, slot); }
    BattleShip& enemy(int32_t slot) const { return *battle->GetBattleShip(_CampEnemy, slot); }

    struct Screen : GameListener {
        void eventBattleSceneInfo(const _BattleInfo& info) override { notices.push_back(info); }
        void eventEndBattle() override { ++closed; }
        void eventRoundOver() override { ++rounds; }

        bool heard(_BattleInfo::Kind kind) const { return find(kind); }
        // Gives the first notice of that kind, or null. It points into notices, so the next notice
        // may leave it dangling.
        const _BattleInfo* find(_BattleInfo::Kind kind) const {
            for (const _BattleInfo& info : notices) {
                if (info.kind == kind) return &info;
            }
            return nullptr;
        }

        std::vector<_BattleInfo> notices;
        int32_t closed = 0, rounds = 0;
    };
    Screen screen;
    BattleScene* battle = BattleScene::singleton();
};
