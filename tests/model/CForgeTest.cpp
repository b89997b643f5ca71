/*
 * Forges one ship against a small table of steps and checks the result, the price taken and the
 * strength gained. The fixture gives the player a ship and loads the table into the shared forge;
 * the tests then set level, coins and gold and call ForgeShip with the ship's index and a flag
 * that buys certain success for extra gold.
 */
#include "model/CForge.h"
#include "model/Ship.h"
#include "tests/model/GameTest.h"

using engine::Value;

namespace {

struct CForgeTest : GameTest {
    CForgeTest() {
        // The player takes ownership of the ship, so the fixture keeps only a plain pointer to it.
        player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        ship = player()->getShipAtIndex(0);
        // A rate of 100 succeeds without extra gold and a rate of 0 fails without it, which keeps
        // chance out of the tests. Level 3 has no row, so that a gap can be tried.
        forge->InitForgeData(Value::Dict{
            {"Ship-Forge",
             Value::List{Value::List{
                 step({{"level", "1"},
                       {"rate", "100"},
                       {"cost", "500"},
                       {"gold", "5"},
                       {"fire", "3"},
                       {"dur", "20"}}),
                 step({{"level", "2"}, {"rate", "0"}, {"cost", "500"}, {"gold", "5"}, {"load", "40"}}),
                 step({{"level", "4"}, {"rate", "0"}, {"cost", "900"}, {"costgold", "10"}, {"gold", "20"}}),
             }}}});
    }
    static Value step(Value::Dict row) {
        row["ID"] = "111001";
        return row;
    }

    CForge* forge = CForge::singleton();
    Ship* ship = nullptr;
};

TEST_F(CForgeTest, TakesItsPriceWhetherItSucceedsOrNot) {
    using enum EForgeResult;
    // The step looked up is the one after the ship's level. From level 3 it costs 900 coins and 10
    // gold, and certainty adds 20: with 29 gold nothing is taken, with 31 one is left. A failed
    // try still pays its 900 coins and 10 gold.
    const struct {
        int64_t level, coins, gold;
        bool sure;
        EForgeResult result;
        int64_t coinsLeft, goldLeft;
    } cases[] = {
        {0, 700, 0, false, Forged, 200, 0},       {0, 499, 99, false, CoinsShort, 499, 99},
        {1, 700, 0, false, Failed, 200, 0},       {1, 700, 4, true, GoldShort, 700, 4},
        {1, 700, 7, true, Forged, 200, 2},        {2, 700, 99, true, NoSuchLevel, 700, 99},
        {3, 5000, 9, false, GoldShort, 5000, 9},  {3, 5000, 10, false, Failed, 4100, 0},
        {3, 5000, 29, true, GoldShort, 5000, 29}, {3, 5000, 31, true, Forged, 4100, 1},
        {5, 5000, 99, true, AtTheTop, 5000, 99},
    };
    for (const auto& c : cases) {
        ship->setForgeLevel(c.level);
        player()->setMoney(c.coins);
        model->setGold(c.gold);
        const testing::Message situation = testing::Message() << "level " << c.level << ", " << c.gold << " gold";
        EXPECT_EQ(forge->ForgeShip(0, c.sure), c.result) << situation;
        EXPECT_EQ(player()->getMoney(), c.coinsLeft) << situation;
        EXPECT_EQ(model->getGold(), c.goldLeft) << situation;
        // The comparison adds 1 on success and 0 otherwise.
        EXPECT_EQ(ship->getForgeLevel(), c.level + (c.result == Forged)) << situation;
    }
    EXPECT_EQ(forge->ForgeShip(1, true), NoSuchLevel) << "there is no such ship";
}

TEST_F(CForgeTest, StrengthensTheShipAndItsFleet) {
    player()->setMoney(1000);
    model->setGold(5);
    const _AppendAttrib before = ship->getMaxAttrib();
    // One missing point is enough for a refusal. It must cost nothing, because 1000 coins pay for
    // just the two forgings of 500 that follow.
    ship->setCurDurable(before.durable - 1);
    EXPECT_EQ(forge->ForgeShip(0, false), EForgeResult::ShipDamaged);
    ship->repairFully();
    EXPECT_EQ(forge->ForgeShip(0, false), EForgeResult::Forged);
    EXPECT_EQ(forge->ForgeShip(0, true), EForgeResult::Forged);
    // Attack and durability come from the first step, burden from the second. The ship is still
    // undamaged afterwards, so current durability grows along with its maximum.
    EXPECT_EQ(ship->getMaxAttrib() - before, (_AppendAttrib{.attack = 3, .durable = 20, .burden = 40}));
    EXPECT_EQ(ship->getDamage(), 0);
    EXPECT_EQ(player()->getFleet().getBurdenMax(), before.burden + 40);
}

} // namespace
