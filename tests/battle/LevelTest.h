#pragma once

#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "model/AdjutantMgr.h"
#include "model/Ship.h"
#include "tests/model/GameTest.h"

// A captain who plays levels.
struct LevelTest : GameTest {
    LevelTest() {
        levels->clear();
        model->restoreChallengeData();
    }
    ~LevelTest() override {
        if (const Challenge* level = levels->getCurChallenge()) levels->exitChallenge(level->id);
    }

    Challenge* enter(uint32_t id) {
        // The record remembers how often it was won before.
        if (Challenge* level = levels->getChallengeWithID(id)) level->successCount = 0;
        levels->enterChallenge(id);
        return levels->getCurChallenge();
    }
    // An officer leads the fleet.
    static void appoint(int64_t military) {
        auto officer = std::make_unique<Adjutant>();
        officer->setMilitary(military);
        officer->setCurMaxExp(INT32_MAX);
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
        AdjutantMgr::singleton()->appointFleetAdjutant(0);
    }
    // What the level has posted arrives.
    static void frame(float seconds = 0) {
        EngineExtension::singleton()->handleMsg();
        GameController::singleton()->updateAlways(seconds);
    }
    // Whether it has ended, and how.
    static std::string resultOf(const Challenge& level) {
        frame();
        if (ChallengeController::singleton()->getCurChallenge()) return "still on";
        return level.successCount > 0 ? "won" : "lost";
    }

    ChallengeController* levels = ChallengeController::singleton();
};
