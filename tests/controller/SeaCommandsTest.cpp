#include "controller/SeaCommands.h"

#include "battle/BattleScene.h"
#include "model/Award.h"
#include "tests/controller/DeskTest.h"
#include "tests/world/MineTest.h"
#include "world/MyPlayer.h"
#include "world/MineNpcShip.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

using SeaCommandsTest = DeskTest;

TEST_F(SeaCommandsTest, TheShipKeepsItsCourseUntilItGetsAnother) {
    MyPlayer* ship = model->getMyPlayer();
    // In one frame it ends what it does, in the next it begins something new.
    const auto sail = [&] {
        for (int frame = 0; frame < 2; ++frame) ship->update(0.001f);
    };
    const _Direction ahead = ship->direction;
    const struct {
        _Direction heading;
        int32_t answer;
    } orders[] = {{ahead, 1}, {ahead, 2}, {_Direction((ahead + 2) % 8), 1}};
    for (const auto& order : orders) {
        EXPECT_EQ(controller->myPlayerSailAlong(order.heading), order.answer);
        sail();
    }
    controller->myPlayerStopAction();
    sail();
    EXPECT_EQ(ship->getCurrentAction()->type(), ActionKind::Idle);
    heard();
    controller->myPlayerAutoSail(ship->position);
    EXPECT_EQ(heard(), Log{"course"});
}

TEST_F(SeaCommandsTest, CitiesThatHeDiscoversKnowHim) {
    FunctionMgr::singleton()->setOpen(Function::FindCity);
    City* city = CCityManager::singleton()->cityInMapAtIndex(controller->getCurMapID(), 3);
    city->setShowCity(false);
    const int64_t before = player()->getPrestige();
    EXPECT_EQ(controller->gameCityFind(city->getPosition()).id, city->getID());
    EXPECT_EQ(heard(), (Log{"player", "city " + std::to_string(city->getID())}));
    EXPECT_EQ(player()->getPrestige() - before, city->getReputation());
    EXPECT_EQ(controller->gameCityFind(city->getPosition()).id, 0u);
    EXPECT_EQ(heard(), Log{});
}

TEST_F(SeaCommandsTest, AMarkIsGoneWhenItHasHappened) {
    const int32_t slot = SeaEventMgr::singleton()->addEvent({_SeaEventCastaway, {70, 80}});
    EXPECT_EQ(controller->gameSeaEventAtIndex(slot).position, (engine::Point{70, 80}));
    EXPECT_NE(controller->occurSeaEvent(slot).text, "NULL");
    EXPECT_EQ(controller->gameSeaEventAtIndex(slot).type, _SeaEventNone);
    EXPECT_EQ(controller->occurSeaEvent(slot).text, "NULL");
}

TEST_F(SeaCommandsTest, ShowsWhoIsAtSea) {
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    pirates->updateWithModel(_gameModeSailing);
    model->getSceneMap()->loadByMapID(1);
    EXPECT_NE(controller->pirateShipAtIndex(0).id, 0u);
    pirates->deletePirateByIndex(0);
    EXPECT_EQ(controller->pirateShipAtIndex(0).id, 0u);
    EXPECT_EQ(controller->getPirateShipDropThingsByIndex(0).size(), 0u);

    EXPECT_EQ(controller->numberOfBoss(), 4);
    EXPECT_EQ(controller->bossShipAtIndex(0).id, 434033u);
    EXPECT_GT(controller->getBossShipDropThingsByIndex(0).size(), 0u);
    pirates->bossAtIndex(0)->active = false;
    EXPECT_EQ(controller->bossShipAtIndex(0).id, 0u);
    pirates->bossAtIndex(0)->active = true;
    FunctionMgr::singleton()->setOpen(Function::Bosses, false);
    EXPECT_EQ(controller->numberOfBoss(), 0);

    FunctionMgr::singleton()->setOpen(Function::NpcShip);
    while (controller->numofNpc() == 0) NpcMgr::singleton()->generateNpc(player()->getInCity());
    const _NpcShip merchant = controller->npcAtIndex(0);
    EXPECT_EQ(merchant.kind, ShipKind::Robot);
    EXPECT_GT(controller->numOfMarketGoodsInCity(merchant.homeCity), 0) << "his goods";
    EXPECT_EQ(controller->friendShipDataOnseaAtIndex(0).platformID, "");
    EXPECT_EQ(controller->CaculateRelationFriend(0), 0);
}

using SeaCommandsMineTest = MineTest;

TEST_F(SeaCommandsMineTest, PatrolsShowWhoseTheyAre) {
    const GameController* controller = GameController::singleton();
    for (const int64_t holder : {int64_t{0}, ann}) {
        for (int32_t id = 0; id < islandsPerGrade; ++id) {
            island(id).clearOccupyData();
            if (holder == 0) continue;
            island(id).setIslandState(_islandOthers);
            island(id).occupier = {.roleID = holder, .nickname = "Ann", .ships = {{.id = 121002}, {.id = 121002}}};
        }
        model->getSceneMap()->setMapID(SceneMap::mineMap);
        PirateShipMgr::singleton()->updateWithModel(_gameModeMine);
        const _NpcShip patrol = controller->pirateShipAtIndex(0);
        EXPECT_EQ(patrol.kind, ShipKind::MineNpc);
        EXPECT_EQ(patrol.ofIslandHolder, holder == ann);
    }
    PirateShipMgr::singleton()->updateWithModel(_gameModeSailing);
}

} // namespace
