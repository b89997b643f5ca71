/*
 * Follows ships through the yard, the fleet and the harbour: what their types show, how they are
 * built, bought, sold and manned, and what leaving them ashore pays. Most tests make ships with
 * launch(), whose small round limits let the expected sums be worked out by hand. Questions such
 * as tryToSetFleet are asked before the matching order, to show that they change nothing and that
 * the order keeps to their answer. The last test compares prices over the ports to rule out a
 * profit.
 */
#include "model/AdjutantMgr.h"
#include "model/NPCStore.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/Skills.h"
#include "online/CVipManager.h"
#include "tests/controller/DeskTest.h"

namespace {

// The first building material. The others follow it by ID, which the blueprint test uses to fill
// the hold.
constexpr uint32_t sloop = 111001, wood = 2001;

struct ShipCommandsTest : DeskTest {
    // Repairs come after the limits are set, because they fill the ship up to her maximum. Each
    // ship then has room for 10 sailors and 100 supplies, the numbers that later sums rely on.
    void launch(int32_t number) const {
        for (int32_t i = 0; i < number; ++i) {
            auto ship = std::make_unique<Ship>(sloop);
            ship->setMaxAttrib({.durable = 50, .burden = 100, .sailor = 10, .supply = 100});
            ship->repairFully();
            EXPECT_TRUE(player()->addShipAutoInFleetAndRefresh(std::move(ship)));
        }
    }
};

TEST_F(ShipCommandsTest, TypesShowWhereTheirGunsStand) {
    // A front gun counts 1 and side guns count 2, so both together give 3 and each combination has
    // its own number.
    const struct {
        const char *front, *side;
        int32_t guns;
    } cases[] = {{"0", "0", 0}, {"1", "0", 1}, {"0", "1", 2}, {"1", "1", 3}};
    for (const auto& c : cases) {
        const engine::Value::Dict row{{"ID", "7"}, {"Front", c.front}, {"Side", c.side}};
        // Type 7 is loaded again in each round, and the new row has to win over the one before.
        ShipBase::initWithDictionary(engine::Value::Dict{{"Ship", engine::Value::List{row}}});
        EXPECT_EQ(controller->gameBoatWithID(7).guns, c.guns);
    }
}

TEST_F(ShipCommandsTest, OwnShipsShowWhatHasBecomeOfThem) {
    player()->setMoney(10'000);
    player()->buyShip(sloop);
    Ship* ship = player()->getShipAtIndex(0);
    ship->setMaxAttrib({.attack = 77, .durable = 50});
    ship->setCurDurable(80); // more than it can have now
    const _GameShip view = controller->gameShipAtIndex(0);
    EXPECT_EQ(view.name, controller->gameBoatWithID(sloop).name);
    EXPECT_EQ(view.attributes.attack, 77);
    EXPECT_EQ(view.indexInFleet, 0);
    // Durability counts only up to the ship's maximum: 80 was set, 50 is shown.
    EXPECT_EQ(controller->gameFleet().durable, 50);

    // An index or type that does not exist gives an empty view with ID 0.
    EXPECT_EQ(controller->gameShipAtIndex(1).id, 0u);
    EXPECT_EQ(controller->gameBoatWithID(1).id, 0u);
}

// What the plan shows is what it takes, also for a good customer.
TEST_F(ShipCommandsTest, AreBuiltFromABlueprint) {
    constexpr uint32_t plans = 1001;
    // The server's table gets one entry, for level 1, and then the player is given his level. Both
    // are needed for the lower amounts to apply.
    const auto grantDiscount = [](const char* percent, int32_t level) {
        answer(25, 1,
               {{"vipdata",
                 engine::Value::Dict{{"isOpen", "1"}, {"makeShipDiscount", engine::Value::Dict{{"1", percent}}}}}});
        CVipManager::singleton()->setPlayerVipLevel(level);
    };
    launch(1);
    // A hold this large keeps space from being the reason why the materials do not fit.
    player()->getShipAtIndex(0)->setMaxAttrib({.burden = 100'000});
    std::array<_ShipMakeResult, 10> luck{};
    // Without a blueprint in the bag, index 0 names nothing, for the question as for the order.
    EXPECT_EQ(controller->tryToBuildShip(0), yardAnswers::noSuchShip);
    EXPECT_EQ(controller->buildShip(-1, 0, luck), yardAnswers::noSuchShip);

    player()->addProperty(plans, false, 1);
    const _GameBoat usual = controller->gamePapersAtIndex(0);
    grantDiscount("85", 1);
    const _GameBoat plan = controller->gamePapersAtIndex(0);
    // Multiplied before it is divided, and rounded down: 130 would become 110. Dividing 85 by 100
    // first would give 0.
    EXPECT_EQ(plan.materials[0], usual.materials[0] * 85 / 100);
    EXPECT_EQ(plan.paperIcon, PropertyMgr::singleton()->getTemplateByID(plans)->getIcon());
    EXPECT_FALSE(plan.enough[0]);
    EXPECT_EQ(controller->buildShip(-1, 0, luck), yardAnswers::materialsShort);

    // Loads exactly the reduced amounts. If building asked for the usual ones it would fail, and
    // if it took less, the hold would not be empty at the end.
    for (uint32_t i = 0; i < plan.materials.size(); ++i) player()->addCargo(wood + i, plan.materials[i], 1);
    EXPECT_EQ(controller->tryToBuildShip(0), yardAnswers::done);
    heard();
    EXPECT_EQ(controller->buildShip(-1, 0, luck), yardAnswers::done);
    EXPECT_EQ(heard(), (Log{"bag", "player", "hold", "ships"}));
    EXPECT_EQ(controller->gameShipAtIndex(1).id, plan.id);
    EXPECT_EQ(controller->numOfPaper(), 0);
    EXPECT_EQ(controller->numOfHoldGoods(), 0);
    // The table and the level are shared by all tests, so the full price is restored.
    grantDiscount("100", 0);
}

TEST_F(ShipCommandsTest, ComeAndGo) {
    NPCStore::singleton()->clear();
    NPCStore::singleton()->addShipOnSale(sloop);
    const int64_t price = controller->gameShipOnSaleAtIndex(0).price;
    // Enough for two ships and not a coin more, so the third purchase fails for want of money.
    player()->setMoney(2 * price);
    const struct {
        int32_t index, answer;
        Log told;
    } purchases[] = {{1, yardAnswers::noSuchShip, {}},
                     {0, yardAnswers::done, {"player", "ships", "fleet"}},
                     {0, yardAnswers::done, {"player", "ships"}}, // no place in the fleet
                     {0, yardAnswers::coinsShort, {}}};
    for (const auto& c : purchases) {
        EXPECT_EQ(controller->buyShipAtIndex(c.index), c.answer);
        EXPECT_EQ(heard(), c.told);
    }
    // The first round sells at an index one past the last ship, and nothing may happen. Later
    // rounds sell the last ship: first the one that found no place in the fleet, then the one that
    // sails in it, which is why only that sale announces the fleet.
    for (const Log& told : {Log{}, Log{"player", "parts", "ships"}, Log{"player", "parts", "ships", "fleet"}}) {
        controller->sellShipAtIndex(controller->numOfBoat() - int32_t(!told.empty()));
        EXPECT_EQ(heard(), told);
    }
    // Both purchases emptied the purse, so this is what the sales brought. Each pays half the
    // price rounded down: at 1001 that would be 500 twice, not 1001.
    EXPECT_EQ(player()->getMoney(), price / 2 * 2);
}

TEST_F(ShipCommandsTest, SailInTheFleetAsThePlayerWants) {
    launch(3);
    // The price is five times the capacity, cubed: 5, 10 and 15 give 125, 1000 and 3375. A place
    // is locked when its index, counted from 0, is not below the capacity. At capacity 3 a price
    // is still named, but there is nothing left to open.
    const struct {
        int64_t capacity, price;
        bool secondLocked, thirdLocked, fourthLocked;
        int32_t answer;
    } places[] = {{1, 125, true, true, true, placeAnswers::unlocked},
                  {2, 1000, false, true, true, placeAnswers::unlocked},
                  {3, 3375, false, false, true, placeAnswers::allOpen}};
    // Pays for exactly the first two places, 125 + 1000.
    player()->setPrestige(1125);
    for (const auto& c : places) {
        EXPECT_EQ(controller->getFleetCapacity(), c.capacity);
        EXPECT_EQ(controller->costForUnlockFleet(), c.price);
        EXPECT_EQ(controller->isFleetShipPlaceLocked(1), c.secondLocked);
        EXPECT_EQ(controller->isFleetShipPlaceLocked(2), c.thirdLocked);
        EXPECT_EQ(controller->isFleetShipPlaceLocked(3), c.fourthLocked);
        EXPECT_EQ(controller->unlockFleet(), c.answer);
    }
    heard();

    // The order of the list is the order in the fleet, so ship 2 takes place 0.
    const std::array<int32_t, 3> all{2, 0, 1};
    EXPECT_EQ(controller->setFleet(all), fleetAnswers::allFits);
    EXPECT_EQ(heard(), (Log{"player", "ships", "fleet"}));
    EXPECT_EQ(controller->gameShipAtIndex(2).indexInFleet, 0);
    // Three ships hold 30, so 25 fit but do not divide evenly. The sum shows that no sailor is
    // lost in sharing them out.
    player()->getFleet().changeSailor(25);
    EXPECT_EQ(controller->allotFleetSailor(), 0);
    EXPECT_EQ(controller->gameShipInFleetAtIndex(0).curSailor + controller->gameShipInFleetAtIndex(1).curSailor +
                  controller->gameShipInFleetAtIndex(2).curSailor,
              25);

    // Only ship 2 would sail, with room for 10 of the 25 sailors, so 15 stay behind. The fleet
    // still has three ships afterwards, because this merely asks.
    const _GameFleetCheck check = controller->tryToSetFleet(std::span(all).first(1));
    EXPECT_EQ(check.code, fleetAnswers::someStayAshore);
    EXPECT_EQ(check.sailor, 15);
    EXPECT_EQ(controller->tryToSetFleet({}).code, fleetAnswers::wrongNumber);
    EXPECT_EQ(controller->setFleet({}), fleetAnswers::wrongNumber);
    EXPECT_EQ(heard(), Log{});
    EXPECT_EQ(controller->numOfShipInFleet(), 3);

    // Taken just before the order, so that the difference is its payment alone, which must match
    // the one foretold.
    const int64_t before = player()->getMoney();
    EXPECT_GT(check.pay, 0);
    EXPECT_EQ(controller->setFleet(std::span(all).first(1)), fleetAnswers::someStayAshore);
    EXPECT_EQ(player()->getMoney() - before, check.pay) << "whoever stays ashore pays";
}

// Not with the best officer, nor from the cheapest port to the dearest.
TEST_F(ShipCommandsTest, NobodyLivesOnLeavingSailorsAndFoodAshore) {
    auto best = std::make_unique<Adjutant>();
    // What the best talents become at the highest level.
    best->setTrade(756);
    best->setExplore(756);
    for (int32_t slot = 0; const int32_t skill : {skills::cheapSailors, skills::masterCheapSupplies})
        best->setSkillIDByIndex(slot++, skill);
    AdjutantMgr::singleton()->addAdjutant(std::move(best));
    AdjutantMgr::singleton()->appointFleetAdjutant(0);
    Fleet& fleet = player()->getFleet();
    fleet.changeCapacity(2);
    launch(2);
    // The second ship provides the room. Starting with what the first holds alone, a full purchase
    // and leaving the second ashore concern the same amount: 1,000 sailors or 100,000 supplies.
    player()->getShipAtIndex(1)->setMaxAttrib({.sailor = 1000, .supply = 100'000});

    const struct {
        const char* what;
        PortPurchaseStatus (Player::*buy)();
        int64_t crew, food;
    } cases[] = {{"sailors", &Player::addSailor, 10, 0}, {"food", &Player::addSupply, 0, 100}};
    for (const auto& c : cases) {
        // The extremes are gathered over all ports and compared afterwards, so buying in one port
        // and leaving in another is covered too. Each starts at the end from which the first port
        // can move it.
        int64_t leastPaid = Player::maxCoins, mostGained = 0;
        for (const auto& [id, city] : CCityManager::singleton()->getCities()) {
            if (city->isMinePort()) continue; // there he stays aboard
            player()->setInCityID(id);
            // The purse is refilled and the crew and food reset for every port, so that each
            // purchase begins under the same conditions.
            player()->setMoney(Player::maxCoins);
            fleet.changeSailor(c.crew);
            fleet.changeSupply(c.food);
            leastPaid = std::min<int64_t>(leastPaid, (player()->*c.buy)().paid);
            mostGained = std::max(mostGained, controller->tryToSetFleet(std::array{0}).pay);
        }
        // Without a gain above zero the comparison below would hold even if nothing had been put
        // ashore.
        EXPECT_GT(mostGained, 0) << c.what;
        EXPECT_LT(mostGained, leastPaid) << c.what;
    }
}

} // namespace
