#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "battle/Challenge.h"
#include "platform/engine/Value.h"

class Adjutant;
class Part;
class Ship;

// Knows the challenges, and the one that the player is playing. Entering one saves the real game and begins a fresh
// one with copies of the officer and the ships that the player chose; leaving it fetches the real game back.
class ChallengeController {
public:
    static ChallengeController* singleton();
    ChallengeController();
    ~ChallengeController();

    // With the game's tables.
    void initWithData(const engine::Value& data);
    // All levels as for a new player.
    void clear();

    // --- The levels, by their ids and in their order ---
    Challenge* getChallengeWithID(uint32_t id) const;
    Challenge* getChallengeAtIndex(int32_t index) const;
    // As the lists show them: 0 all, 2 trade, 3 voyages, any other number battles.
    int32_t getNumberByType(int32_t listType) const;
    Challenge* getChallengeByType(int32_t listType, int32_t index) const;

    // --- The one that is played; none in the real game ---
    Challenge* getCurChallenge() const { return current; }
    // For a level that stands in no list.
    void setCurChallenge(Challenge* challenge) { current = challenge; }

    // What the player brings, each as a copy. Without a flagship no ships.
    void generateDict(const Adjutant* adjutant, const Ship* flagship, const Ship* ship1, const Ship* ship2);
    // Where they stand in the real game; -1 for none. The officer is paid there.
    int32_t chosenAdjutantIndex = -1;
    std::array<int32_t, 3> chosenShipIndex{-1, -1, -1};

    // Nothing happens when the real game can't be saved, or there is no such level.
    void enterChallenge(uint32_t id);
    // Nothing when no level runs. The captain's officer is paid when the real game is back.
    void exitChallenge(uint32_t id);
    // The level that was left last; -1 before.
    int32_t lastID = -1;
    // From the entry until the screen of the result has closed.
    bool inChallengeSession = false;
    // What the wheel has drawn and he hasn't taken yet. The record keeps it: he may end the game meanwhile.
    _GameAward waitingPrize;

private:
    struct ChosenShip {
        std::unique_ptr<Ship> ship;
        std::vector<std::unique_ptr<Part>> parts{};
    };

    // Into the fresh game.
    void bringChosen();

    std::map<uint32_t, std::unique_ptr<Challenge>> challenges;
    Challenge* current = nullptr;
    std::unique_ptr<Adjutant> adjutant;
    std::vector<ChosenShip> ships;
};
