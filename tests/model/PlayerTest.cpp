/*
 * Plays the player's part in his home port: trade, cargo, crew, supply, repairs, ship building,
 * parts, prestige and the bag. launch() gives him a ship with just the limits a test needs, and
 * offer() sets goods on the market to known numbers, so results can be reckoned by hand. Most
 * calls refuse with a negative code, while filling up the fleet answers with a status from 1 to 5.
 * Rows of a table share one player, so some set his state anew and others build on the row before.
 */
#include "model/Part.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "tests/model/GameTest.h"

namespace {

constexpr uint32_t wood = 2001, sloop = 111001;

struct PlayerTest : GameTest {
    // The plain pointer is taken before the ship is handed over; from then on the player owns it,
    // and the pointer serves only to look and adjust. repairFully() comes after the limits, so the
    // ship starts undamaged at its new maximum.
    Ship* launch(const _AppendAttrib& maxima) {
        auto built = std::make_unique<Ship>(sloop);
        Ship* ship = built.get();
        ship->setMaxAttrib(maxima);
        ship->repairFully();
        EXPECT_TRUE(player()->addShipAutoInFleetAndRefresh(std::move(built)));
        return ship;
    }

    // On a market that hardly feels a trade.
    Goods* offer(uint32_t productID, int64_t price, int64_t stock) {
        // With this boom, buying 2000 moves a price of 100 only to 101. Setting the bought amount
        // and the turn volume back to 0 frees the whole stock and keeps earlier trades out of the
        // reckoning.
        home->setBoom(100'000);
        Goods* goods = home->GetGoodsInCityWithID(productID);
        goods->setPrice(price);
        goods->setDeliquty(stock);
        goods->setBuyAmount(0);
        goods->setTurnVolume(0);
        return goods;
    }

    // Members are set after the base classes are built, so the game is already running when
    // player() is called here.
    City* home = player()->getInCity();
};

TEST_F(PlayerTest, BuysWhatHeCanPayFindAndCarry) {
    EXPECT_EQ(player()->tryBuyGoods(nullptr), 0);
    player()->setMoney(1000);
    EXPECT_EQ(player()->tryBuyGoods(offer(wood, 100, 7)), -4) << "without a ship";

    Ship* ship = launch({});
    const struct {
        int64_t coins, stock;
        int32_t room;
        int64_t number;
    } cases[] = {
        {1000, 20, 20, 10}, {1000, 7, 20, 7}, {1000, 7, 5, 5}, {99, 7, 5, -1}, {1000, 0, 0, -3}, {1000, 7, 0, -2},
    };
    // The answer is the least of coins / price, stock and room: 1000 / 100 = 10, then stock 7,
    // then room 5. With neither stock nor room, the stock is named first (-3 before -2). Trying
    // takes nothing aboard, or the third row would not find its five places free.
    for (const auto& c : cases) {
        player()->setMoney(c.coins);
        ship->setMaxAttrib({.burden = c.room});
        EXPECT_EQ(player()->tryBuyGoods(offer(wood, 100, c.stock)), c.number)
            << c.coins << " coins, stock " << c.stock << ", room for " << c.room;
    }
}

TEST_F(PlayerTest, TradeMovesCoinsCargoAndTheMarket) {
    launch({.burden = 5000});
    player()->setMoney(1'000'000);
    Goods* goods = offer(wood, 100, 3000);
    for (const int64_t nothing : {0, -5}) EXPECT_EQ(player()->buyGoods(goods, nothing), 0);
    EXPECT_EQ(player()->getMoney(), 1'000'000);

    EXPECT_EQ(player()->buyGoods(goods, 2000), 0);
    EXPECT_EQ(player()->getMoney(), 1'000'000 - 2000 * 101) << "at the price that the purchase has raised";
    EXPECT_EQ(player()->getCargoByID(wood)->getCost(), 101);
    EXPECT_EQ(player()->getFleet().getBurden(), 2000);
    EXPECT_EQ(goods->getRestNumber(), 1000);
    EXPECT_EQ(home->getTradeVolume(), 2000);
    // 798'000 coins are left, and 2000 wood at a cost of 101 make up the other 202'000.
    EXPECT_EQ(player()->totalCapital(), 1'000'000);

    for (const int64_t nothing : {0, -5}) EXPECT_EQ(player()->sellGoods(player()->getCargoByID(wood), nothing), 0);
    // A number beyond the cargo sells what there is. The 2000 go back at 101, so he ends with the
    // coins he began with, and the sale cancels the turn volume of the purchase.
    EXPECT_EQ(player()->sellGoods(player()->getCargoByID(wood), INT64_MAX), 0);
    EXPECT_EQ(player()->getMoney(), 1'000'000);
    EXPECT_EQ(player()->getCargoByID(wood), nullptr);
    EXPECT_EQ(player()->getFleet().getBurden(), 0);
    EXPECT_EQ(goods->getTurnVolume(), 0);
}

TEST_F(PlayerTest, ABatchKnowsItsAverageCost) {
    const struct {
        int64_t number, price, quantity, cost;
    } cases[] = {
        {10, 10, 10, 10},
        {0, 99, 10, 10},
        {-4, 99, 10, 10},
        {10, 30, 20, 20},
        {INT32_MAX, INT32_MAX, INT32_MAX, 2'147'483'627},
    };
    // The rows add to one batch; 0 and negative numbers leave it alone. 10 at 10 and 10 at 30 make
    // 400 / 20 = 20. The last row averages over all 20 + INT32_MAX units and only the quantity is
    // then cut to INT32_MAX, which puts the cost 20 below the new price. The sum of the costs,
    // about 4.6e18, needs 64 bits.
    for (const auto& c : cases) {
        player()->addCargo(wood, c.number, c.price);
        EXPECT_EQ(player()->getCargoNumberByID(wood), c.quantity) << c.number << " for " << c.price;
        EXPECT_EQ(player()->getCargoByID(wood)->getCost(), c.cost) << c.number << " for " << c.price;
    }
    player()->addCargo(77, 1, 1);
    EXPECT_EQ(player()->getCargo().size(), 1u) << "there is no such product";
}

TEST_F(PlayerTest, HisChestsHaveALimit) {
    const struct {
        int64_t before, change, after;
    } cases[] = {
        {5, Player::maxCoins - 5, Player::maxCoins},
        {Player::maxCoins, 1, Player::maxCoins},
        {Player::maxCoins, INT64_MAX, Player::maxCoins},
        {5, -6, 0},
    };
    // Coins stop at 0 below and at maxCoins above. maxCoins + INT64_MAX does not fit into 64 bits,
    // so the limit has to be tested before adding.
    for (const auto& c : cases) {
        player()->setMoney(c.before);
        player()->addCoins(c.change);
        EXPECT_EQ(player()->getMoney(), c.after) << c.before << " and " << c.change;
    }
}

TEST_F(PlayerTest, PortsFillTheFleetAsFarAsTheCoinsGo) {
    EXPECT_EQ(player()->addSailor().status, 5);
    home->setBoom(1000); // a sailor asks for 10 coins
    launch({.burden = 1000, .sailor = 50});
    const struct {
        int64_t coins, crew;
        int32_t status;
        int64_t hired, paid, shortfall;
    } cases[] = {
        {5000, 20, 1, 30, 300, 0},
        {0, 50, 1, 0, 0, 0},
        {105, 0, 2, 10, 100, 400},
        {9, 20, 4, 0, 0, 0},
    };
    // The ship takes 50 sailors at 10 coins each. In the third row 105 coins hire 10 for 100, and
    // the other 40 would need 400 more, which is the shortfall. A full crew gives status 1 even
    // without a coin. If not even one sailor can be paid, the status is 4 and no shortfall is
    // told.
    for (const auto& c : cases) {
        player()->setMoney(c.coins);
        // This sets the crew to the number given; it does not add to it.
        player()->getFleet().changeSailor(c.crew);
        const PortPurchaseStatus result = player()->addSailor();
        EXPECT_EQ(result.status, c.status) << c.coins << " coins, crew " << c.crew;
        EXPECT_EQ(result.units, c.hired) << c.coins << " coins, crew " << c.crew;
        EXPECT_EQ(result.shortfall, c.shortfall) << c.coins << " coins, crew " << c.crew;
        EXPECT_EQ(player()->getMoney(), c.coins - c.paid) << c.coins << " coins, crew " << c.crew;
        EXPECT_EQ(player()->getFleet().getSailor(), c.crew + c.hired) << c.coins << " coins, crew " << c.crew;
        EXPECT_FLOAT_EQ(result.fill, float(c.crew + c.hired) / 50);
    }
    player()->addCargo(wood, 1000, 1);
    offer(wood, 100, 0);
    // He still has his 9 coins, but the cargo aboard turns the answer from 4 into 3.
    EXPECT_EQ(player()->addSailor().status, 3) << "he could sell his cargo";
}

TEST_F(PlayerTest, SupplyCostsWhatThePortsOwnFoodDoes) {
    // Goods that the port does not sell are priced at 9000, so counting them in would show in the
    // result.
    for (Goods& goods : home->getGoods()) goods.setPrice(home->isSaleGoods(goods.getID()) ? 200 : 9000);
    EXPECT_FLOAT_EQ(player()->supplyUnitPrice(), 10);
    player()->setInCityID(77);
    EXPECT_EQ(player()->supplyUnitPrice(), 0) << "there is no such port";
}

TEST_F(PlayerTest, RepairsFollowTheBuildMaterials) {
    for (uint32_t i = 0; i < ShipBase::numOfMaterials; ++i) offer(wood + i, 300, 0);
    Ship* ship = launch({.durable = 200});
    player()->setMoney(1000);
    // With all materials at 300, 50 points cost 300, or 6 each. The second call asks for 999 but
    // mends the 50 that are left. From 0, 200 points would cost 1200: repairShip() refuses the
    // whole, while addDurable() mends what 400 coins pay for, 400 / 6 = 66.
    ship->setCurDurable(100);
    EXPECT_EQ(player()->repairShip(ship, 50), 0);
    EXPECT_EQ(player()->getMoney(), 700);
    EXPECT_EQ(player()->repairShip(ship, 999), 0);
    EXPECT_EQ(player()->getMoney(), 400) << "nobody pays for more than the damage";
    EXPECT_EQ(ship->getDamage(), 0);
    ship->setCurDurable(0);
    EXPECT_EQ(player()->repairShip(ship, 200), -1);
    EXPECT_EQ(player()->addDurable().status, 2);
    EXPECT_EQ(ship->getCurDurable(), 66);
}

TEST_F(PlayerTest, BuildsShipsFromMaterialsAndLuck) {
    const ShipBase* type = ShipBase::GetShipBase(132006);
    std::array<_ShipMakeResult, 10> luck;
    // An unknown type is told apart (-3) from missing materials (-1).
    EXPECT_EQ(player()->MakeShip(77, nullptr, luck), -3);
    EXPECT_EQ(player()->MakeShip(type->getID(), nullptr, luck), -1);
    // He gets exactly what the type asks for, so a finished ship must leave no cargo behind.
    for (uint32_t i = 0; i < ShipBase::numOfMaterials; ++i) {
        player()->addCargo(wood + i, type->getMaterials()[i], 1);
    }
    EXPECT_EQ(player()->MakeShip(type->getID(), nullptr, luck), 0);
    EXPECT_TRUE(player()->getCargo().empty());

    const Ship* ship = player()->getFleet().getFlagship();
    ASSERT_TRUE(ship);
    _AppendAttrib expected = type->getAttributes();
    // stroke.kind is used as an index into this list, so its order must match the numbering of the
    // kinds. The bonuses go onto a copy, and the type's own values stay there to compare with.
    int32_t* const lucky[] = {&expected.attack,  &expected.defense, &expected.speed,
                              &expected.durable, &expected.burden,  &expected.supply};
    for (const _ShipMakeResult& stroke : luck) *lucky[stroke.kind] += stroke.bonus;
    EXPECT_EQ(ship->getMaxAttrib(), expected);
    EXPECT_NE(expected, type->getAttributes());
    EXPECT_EQ(ship->getDamage(), 0);
}

TEST_F(PlayerTest, PartsOutliveTheirShip) {
    player()->setMoney(1'000'000);
    ASSERT_EQ(player()->buyShip(sloop), 0);
    ASSERT_EQ(player()->buyPart(1001), 0);
    Part* part = player()->getPartByTypeIndex(1, 0);
    ASSERT_EQ(part->equipOnShip(player()->getShipAtIndex(0), 0), 0);
    // Read after the purchases, so the difference is the ship's alone: half its price, and nothing
    // for the part on it.
    const int64_t coins = player()->getMoney();
    player()->sellShip(player()->getShipAtIndex(0));
    EXPECT_EQ(player()->getMoney(), coins + ShipBase::GetShipBase(sloop)->getShipPrice() / 2);
    EXPECT_EQ(player()->numOfShips(), 0);
    EXPECT_TRUE(player()->getFleet().isEmpty());
    // The player owns the part, not the ship, so the pointer still holds after the sale and the
    // part can be sold by itself.
    EXPECT_FALSE(part->isInUse());
    EXPECT_TRUE(player()->sellPart(part));
    EXPECT_EQ(player()->numOfParts(), 0);
}

TEST_F(PlayerTest, NothingIsPaidForAPartThatCannotGetBetter) {
    player()->addPart(std::make_unique<Part>(1001));
    Part* part = player()->getPartAtIndex(0);
    part->setGrade(9);
    const int64_t price = part->getPriceForUpgrade();
    player()->setMoney(price - 1);
    EXPECT_EQ(player()->upgradePart(part), -1);
    player()->setMoney(price + 5);
    EXPECT_EQ(player()->upgradePart(part), 0);
    // The part is now at grade 10. Five coins would not pay for more either, yet the answer is -3
    // and not -1: the grade is looked at before the purse.
    EXPECT_EQ(player()->upgradePart(part), -3);
    EXPECT_EQ(player()->getMoney(), 5);
}

TEST_F(PlayerTest, GoodNameOpensPlacesInTheFleet) {
    const struct {
        int64_t prestige;
        int32_t result;
        int64_t capacity, left;
    } cases[] = {
        {124, -1, 1, 124},
        {125, 0, 2, 0},
        {1001, 0, 3, 1},
        {99'999, -2, 3, 99'999},
    };
    // Capacity carries over from row to row. The second place costs 125 and the third 1000, which
    // leaves 1 of 1001. Three places are the most, and a refusal takes no prestige.
    for (const auto& c : cases) {
        player()->setPrestige(c.prestige);
        EXPECT_EQ(player()->increaseFleetCapacity(), c.result) << c.prestige;
        EXPECT_EQ(player()->getFleet().getCapacity(), c.capacity) << c.prestige;
        EXPECT_EQ(player()->getPrestige(), c.left);
    }
}

TEST_F(PlayerTest, TheBagTakesStacksWholeAndOtherPropsOneByOne) {
    constexpr uint32_t paper = 1001, medal = 5101;
    Package& bag = player()->getPackage();
    EXPECT_FALSE(player()->addProperty(77, false, 1));
    EXPECT_TRUE(player()->addProperty(medal, false, 90));
    EXPECT_TRUE(player()->addProperty(paper, false, 82));
    EXPECT_EQ(player()->getPackageRestSlot(), 1);
    // The stack takes 9 more and the last free place 99. A single medal too many keeps them all
    // out, so the count stays 90.
    EXPECT_FALSE(player()->addProperty(medal, false, 109)) << "there is room for 108";
    EXPECT_EQ(bag.countOfPropertyWithID(medal), 90);
    // Papers go in one at a time. One of the three finds the last place, and that is enough for
    // true, so only the count below tells how many went in.
    EXPECT_TRUE(player()->addProperty(paper, false, 3));
    EXPECT_TRUE(player()->addProperty(medal, false, 9)) << "a full bag, but not a full stack";
    EXPECT_EQ(bag.countOfPropertyWithID(medal), 99);
    EXPECT_EQ(bag.countOfPropertyWithID(paper), 83);
    EXPECT_FALSE(player()->addProperty(paper, false, 1));
}

} // namespace
