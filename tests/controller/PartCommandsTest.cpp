/*
 * Buys, fits, improves and sells ship parts, and checks for each step both its answer and exactly
 * which screens are told. A part lying in store concerns fewer screens than one on a ship, where
 * the ship and the fleet change with it. Refused commands must stay silent.
 */
#include "controller/PartCommands.h"

#include "model/NPCStore.h"
#include "model/Part.h"
#include "model/Ship.h"
#include "tests/controller/DeskTest.h"

namespace {

constexpr uint32_t sloop = 111001, cannon = 1001;

// A captain with a ship, and a store that sells cannons.
struct PartCommandsTest : DeskTest {
    PartCommandsTest() {
        player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(sloop));
        player()->setMoney(1'000'000);
        // Empties the store first, so that the cannon is the only offer and stands at index 0.
        NPCStore::singleton()->clear();
        NPCStore::singleton()->addShipPartOnSale(cannon);
    }
};

TEST_F(PartCommandsTest, ArePutOnShipsOneOfEachType) {
    const _GamePart offer = controller->gamePartOnSaleAtIndex(0);
    EXPECT_EQ(offer.grade, 1);
    EXPECT_EQ(offer.curDurable, offer.maxDurable);
    // Two of the same kind are needed: one to be fitted and one to be refused as a second of its
    // type.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(controller->buyPartAtIndex(0), partAnswers::done);
        EXPECT_EQ(heard(), (Log{"player", "parts"}));
    }
    EXPECT_EQ(player()->getMoney(), 1'000'000 - 2 * offer.price);

    const struct {
        int32_t ship, part, slot, answer;
        // The first three rows name a part, a ship and a slot that do not exist. The fourth fits
        // the first cannon, and only because of it is the second refused in the fifth, so these
        // two must keep their order.
        Log told;
    } cases[] = {
        {0, 5, 0, fittingAnswers::noSuchThing, {}},
        {1, 0, 0, fittingAnswers::noSuchThing, {}},
        {0, 0, 9, fittingAnswers::noSuchThing, {}},
        {0, 0, 0, fittingAnswers::fitted, {"parts", "ships", "fleet"}},
        {0, 1, 0, fittingAnswers::hasOneOfThatType, {}},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(controller->equipPartOnShip(c.ship, offer.type, c.part, c.slot), c.answer)
            << "ship " << c.ship << ", part " << c.part << ", slot " << c.slot;
        EXPECT_EQ(heard(), c.told);
    }
    EXPECT_TRUE(controller->gamePartByTypeIndex(offer.type, 0).inUse);
    EXPECT_EQ(controller->gamePartOnShipAtSlot(0, 0).id, cannon);

    controller->uninstallPartOnShip(0, 0);
    EXPECT_EQ(heard(), (Log{"parts", "ships", "fleet"}));
    // The slot is empty by now, so taking off again does nothing and tells nobody.
    controller->uninstallPartOnShip(0, 0);
    EXPECT_EQ(heard(), Log{});
    EXPECT_EQ(controller->gamePartOnShipAtSlot(0, 0).id, 0u);
}

TEST_F(PartCommandsTest, TellMoreScreensWhileTheyAreInUse) {
    controller->buyPartAtIndex(0);
    for (const bool inUse : {false, true}) {
        // Fitting sends notices too; heard() follows it so that only those of the improvement are
        // compared.
        if (inUse) controller->equipPartOnShip(0, 0, 0, 0);
        heard();
        const _GamePart before = controller->gamePartByTypeIndex(0, 0);
        EXPECT_EQ(controller->gameUadatePart(0, 0), partAnswers::done);
        EXPECT_EQ(heard(), inUse ? (Log{"parts", "player", "ships", "fleet"}) : (Log{"parts", "player"}));
        // The improvement must bring just what the part promised for its next step.
        EXPECT_EQ(controller->gamePartByTypeIndex(0, 0).append, before.nextAppend);
    }
    player()->setMoney(0);
    EXPECT_EQ(controller->gameUadatePart(0, 0), partAnswers::coinsShort);
    // There is only one part, so index 1 is impossible, whatever the money.
    EXPECT_EQ(controller->gameUadatePart(0, 1), partAnswers::impossible);
    EXPECT_EQ(heard(), Log{});

    const int64_t price = controller->gamePartByTypeIndex(0, 0).salePrice;
    // Selling the missing part has no effect; with the purse at 0, the final sum equals one sale
    // price. The part sold is still fitted, which is why ships and fleet are told.
    controller->sellPartWithTypeAtIndex(0, 1);
    controller->sellPartWithTypeAtIndex(0, 0);
    EXPECT_EQ(heard(), (Log{"parts", "player", "ships", "fleet"}));
    EXPECT_EQ(player()->getMoney(), price);
}

} // namespace
