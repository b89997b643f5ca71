/*
 * Keeps the levels and carries the player from the real game into a challenge and back.
 * generateDict() copies the officer and ships first; enterChallenge() saves the real game, resets
 * the data, puts the copies into the fresh game and starts the level. exitChallenge() has the
 * level rated while the challenge's own game is still loaded, then loads the real game and applies
 * a win to it. The role ID leads back to the saved record, and the pointer to the current level
 * tells whether there is anything to leave.
 */
#include "battle/ChallengeController.h"

#include "battle/BattleChallenge.h"
#include "battle/BattleScene.h"
#include "battle/Challenge_10.h"
#include "battle/Challenge_15.h"
#include "battle/Challenge_7.h"
#include "battle/TownChallenge.h"
#include "controller/GameRecord.h"
#include "controller/RecordCommands.h"
#include "controller/RecordSections.h"
#include "foundation/JsonObject.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"

namespace {

// As the lists group them.
bool isListed(const Challenge& level, int32_t listType) {
    if (listType == 0) return true;
    const bool isBattle = level.type == _ChallengeBattle || level.type == _ChallengeEscort;
    // Only 2 and 3 ask for an exact type. Any other number, such as 1 or 4, gets battles and
    // escorts together.
    return listType == _ChallengeTrade || listType == _ChallengeVoyage ? level.type == listType : isBattle;
}

} // namespace

ChallengeController::ChallengeController() { clear(); }
ChallengeController::~ChallengeController() = default;

ChallengeController* ChallengeController::singleton() {
    static ChallengeController controller;
    return &controller;
}

void ChallengeController::clear() {
    // The pointer goes first: it aims into the map that is emptied below.
    current = nullptr;
    waitingPrize = {};
    challenges.clear();
    chosenAdjutantIndex = lastID = -1;
    chosenShipIndex = {-1, -1, -1};
    const auto add = [this](auto level) { challenges.emplace(level->id, std::move(level)); };
    for (const TownLevel& level : townLevels) add(std::make_unique<TownChallenge>(level));
    for (const BattleLevel& level : battleLevels) add(std::make_unique<BattleChallenge>(level));
    add(std::make_unique<Challenge_7>());
    add(std::make_unique<Challenge_10>());
    add(std::make_unique<Challenge_15>());
}

void ChallengeController::initWithData(const engine::Value& data) {
    for (const engine::Value& row : data["Challenge"].list()) {
        if (Challenge* level = getChallengeWithID(row["ChallengeID"].toUnsigned())) level->initWithData(row);
    }
}

// --- The levels ---

Challenge* ChallengeController::getChallengeWithID(uint32_t id) const { return lookUp(challenges, id); }
Challenge* ChallengeController::getChallengeAtIndex(int32_t index) const { return elementAt(challenges, index); }

int32_t ChallengeController::getNumberByType(int32_t listType) const {
    return int32_t(
        std::ranges::count_if(challenges, [&](const auto& row) { return isListed(*row.second, listType); }));
}

Challenge* ChallengeController::getChallengeByType(int32_t listType, int32_t index) const {
    for (const auto& [id, level] : challenges) {
        // The index counts down only on levels that are listed, since && stops before it on the
        // others. Index 1 passes the first match and returns the second; a negative one, or one
        // too large, ends in null.
        if (isListed(*level, listType) && index-- == 0) return level.get();
    }
    return nullptr;
}

// --- The one that is played ---

void ChallengeController::generateDict(const Adjutant* officer, const Ship* flagship, const Ship* ship1,
                                       const Ship* ship2) {
    adjutant = officer ? std::make_unique<Adjutant>(*officer) : nullptr;
    ships.clear();
    for (const Ship* ship : {flagship, ship1, ship2}) {
        // The first gap ends the list: with a flagship but no ship1, ship2 stays behind too.
        if (!ship) return;
        ChosenShip& chosen = ships.emplace_back(std::make_unique<Ship>(*ship));
        for (int32_t slot = 0; slot < ship->numOfPartSlots(); ++slot) {
            if (const Part* part = ship->getPartAtSlot(slot)) chosen.parts.push_back(std::make_unique<Part>(*part));
        }
    }
}

void ChallengeController::enterChallenge(uint32_t id) {
    Challenge* level = getChallengeWithID(id);
    // Nothing has been reset yet when the save fails, so the real game just goes on.
    if (!level || !recordDesk().saveRecord()) return;
    // By it his own game is found again.
    const int64_t roleID = player().getRoleID();
    GameModel::singleton()->resetGameData();
    player().setRoleID(roleID);
    inChallengeSession = true;
    current = level;
    FunctionMgr::singleton()->initState();
    bringChosen();
    // The chosen ships are already in the fleet here, because a level may fill crew and supplies
    // up to the fleet's maximum.
    level->init();
}

void ChallengeController::bringChosen() {
    player().getFleet().increaseCapacity(2);
    if (adjutant) {
        AdjutantMgr::singleton()->addAdjutant(std::move(adjutant));
        AdjutantMgr::singleton()->appointFleetAdjutant(0);
    }
    for (ChosenShip& chosen : ships) {
        // Taken before the move empties chosen.ship; the parts below still need the ship.
        Ship* ship = chosen.ship.get();
        player().addShipAutoInFleetAndRefresh(std::move(chosen.ship));
        for (std::unique_ptr<Part>& part : chosen.parts) {
            // The copy counts them already.
            part->equipOnShip(ship, part->getPlace(), false);
            player().addPart(std::move(part));
        }
    }
    ships.clear();
}

void ChallengeController::exitChallenge(uint32_t id) {
    if (!current) return;
    const int64_t roleID = player().getRoleID();
    Challenge& level = *current;
    // Under another number than its own it is given up.
    if (level.id != id) level.setSucceed(false);
    level.over();
    const bool hasWon = level.isSucceed();
    JsonObject reached;
    if (hasWon) {
        GameRecord::singleton()->saveChallengesOnly(roleID);
        // Parsed now, before the load below can replace the progress; readChallenges() applies it
        // again afterwards.
        reached.parseJson(challengeSection().text());
    }

    // It may end in the middle of a battle, also with pirates.
    BattleScene::singleton()->active = false;
    recordDesk().setBattleRunning(false);
    lastID = int32_t(level.id);
    current = nullptr;
    // A lost attempt ends here with the real game back, without experience or prize.
    if (GameRecord::singleton()->loadAllGameRecord(roleID) != recordAnswers::done || !hasWon) return;
    // On a full disk the record knows nothing of it.
    readChallenges(reached.parsedArray);
    // The officer who sailed was a copy, so the pay goes to the one in the real game, found by his
    // place there.
    Adjutant* officer = AdjutantMgr::singleton()->playerAdjutantAtLogicIndex(chosenAdjutantIndex);
    if (officer) officer->addExperience(level.adjutantExp);
    // A prize waits for him also before he has turned the wheel.
    if (level.curLevel > 0) level.getAward();
    recordDesk().saveQuietly();
}
