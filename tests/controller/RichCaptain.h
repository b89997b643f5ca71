/*
 * Puts one fixed state into the model's singletons through their setters, giving a test a captain
 * with something in nearly every field. The order matters: ships come before parts, because a part
 * is fitted to a ship looked up by index, and both officers exist before one is appointed by
 * index. Nothing is reset first and nothing is undone afterwards, so the caller has to start from
 * a clean model and clear it again.
 */
#pragma once

#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/TreasureMgr.h"
#include "online/AchieveStatistics.h"
#include "online/Collect.h"
#include "script/ScriptMgr.h"
#include "script/TasklogMgr.h"
#include "world/ResourceFight.h"

// Gives the captain all that a record can hold: eight ships, 290 parts, a full bag, and every city known.
inline void makeRich() {
    Player& captain = player();
    GameModel::singleton()->setGold(4321);
    captain.setMoney(1'234'567'890);
    captain.setPrestige(54'321);
    captain.setShipMax(Player::maxOfPlayerShipLast());
    captain.getFleet().changeCapacity(3);
    // The iterator advances with the counter and is not checked against the end, so the pool needs
    // at least as many types as the captain may own ships.
    auto type = ShipBase::ShipBasePool().begin();
    for (int32_t i = 0; i < Player::maxOfPlayerShipLast(); ++i, ++type)
        captain.addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type->first), i >= 5);

    const auto& partTypes = PartBase::PartBasePool();
    for (int32_t i = 0; i < Player::maxParts; ++i) {
        auto part =
            Part::createPartWithAddAppend(std::next(partTypes.begin(), i % int(partTypes.size()))->first, true);
        // Grades run from 1 to maxGrade and then start again, so none is zero.
        part->setGrade(1 + i % Part::maxGrade);
        // Parts go round the ships: 0 to 7 get second argument 0 on ships 0 to 7, part 8 gets 1 on
        // ship 0. This must precede the move below, which leaves the pointer empty.
        part->equipOnShip(captain.getShipAtIndex(i % 8), i / 8);
        captain.addPart(std::move(part));
    }
    captain.addFullDurable();
    captain.getFleet().changeSailor(77);
    captain.getFleet().changeSupply(88);
    for (uint32_t goods = 2001; goods <= 2006; ++goods) captain.addCargo(goods, 10, goods - 2000);
    captain.addProperty(4001, true, 1);
    for (const uint32_t prop : {5001, 5101}) captain.addMaterialProperty(prop, 150);
    captain.addProperty(4001, false, 84);

    // The two officers differ only in military skill and experience, and both values stay below
    // the maximum of 100.
    for (const int64_t ability : {20, 90}) {
        auto officer = std::make_unique<Adjutant>();
        officer->setID(2101);
        officer->setName("Ann \"Hook\" O'Hara");
        officer->setMilitary(ability);
        officer->setUpGradeFactor(0.15f);
        officer->setCurMaxExp(100);
        officer->setCurExp(ability);
        officer->setSkillIDByIndex(0, 2003);
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    }
    AdjutantMgr::singleton()->appointFleetAdjutant(1);

    for (const auto& [id, city] : CCityManager::singleton()->getCities()) {
        city->setShowCity(true);
        // The product is taken in 64 bits, as an ID of 430 would already overflow 32.
        city->setTotalInvestment(int64_t{id} * 10'000'000);
        for (Goods& goods : city->getGoods()) {
            goods.setBuyAmount(goods.getID() % 1000);
            // The remainder is cast before the subtraction, so results run from -300 to 300 and
            // cannot wrap around as unsigned numbers.
            goods.setTurnVolume(int32_t(goods.getID() % 7) * 100 - 300);
        }
        city->addHotGoods(city->getGoods().back().getID(), 9);
    }
    // Added out of order, so that order of arrival and order by ID can be told apart.
    for (const uint32_t treasure : {3, 1, 2}) TreasureMgr::singleton()->addTreasureWithID(treasure, treasure);
    for (const char* task : {"12", "1001"}) TasklogMgr::singleton()->addTaskLabel(task);
    TasklogMgr::singleton()->setTaskFinishByID(1001);
    ScriptMgr::singleton()->beginKillCount(334024);
    ScriptMgr::singleton()->addKillCount(334024);
    Challenge* level = ChallengeController::singleton()->getChallengeAtIndex(2);
    level->isLocked = false;
    level->score = 999;
    AchieveStatistics::singleton()->AccumulateLoginDays(4);
    ResourceFight::singleton()->setBInitFTimes(true);
    ResourceFight::singleton()->setFightTimes(6);
}
