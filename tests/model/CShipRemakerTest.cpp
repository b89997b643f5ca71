/*
 * Turns a player's ship into another model and checks what is paid, what the new ship inherits and
 * what is refused. The fixture loads recipes into the shared remaker and gives the player a sloop
 * with gains of its own. RemakeShip takes the wanted model, a flag for paying in gold instead of
 * coins, and the index in the player's own list of ships, which need not match the order in the
 * fleet.
 */
#include "model/CShipRemaker.h"
#include "model/Part.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "online/Collect.h"
#include "tests/model/GameTest.h"

using engine::Value;

namespace {

constexpr uint32_t sloop = 111001, flute = 112004, corvette = 132006;

struct CShipRemakerTest : GameTest {
    CShipRemakerTest() {
        remaker->InitRemakeData(Value::Dict{
            {"Ship-Remake", Value::List{
                                Value::Dict{{"ID", "0"}},
                                Value::Dict{{"ID", Value(corvette)}, {"gold", "80"}, {"srcId", Value(flute)}},
                                Value::Dict{{"ID", Value(flute)},
                                            {"gold", "30"},
                                            {"cost", "9000"},
                                            {"srcId", Value(sloop)},
                                            {"hongm", "2"},
                                            {"mojing", "1"},
                                            {"fire", "1"},
                                            {"gfire", "1"},
                                            {"gsupply", "1"}},
                            }}});
        player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(sloop));
        // These gains come on top of the model's base values, so inheritance from the ship can be
        // told apart from inheritance from the model.
        player()->getShipAtIndex(0)->increaseMaxAttrib({.attack = 50, .supply = 7});
    }

    CShipRemaker* remaker = CShipRemaker::singleton();
};

TEST_F(CShipRemakerTest, ListsWhatCanBeMadeByItsPrice) {
    // The rows were loaded dearest first; the list must come back with 30 gold before 80 and
    // without the row whose ID is 0.
    EXPECT_EQ(remaker->GetRemakeShipIDList(), (std::vector{flute, corvette}));
}

TEST_F(CShipRemakerTest, TheNewShipInheritsGainsButNoParts) {
    player()->addPart(std::make_unique<Part>(1001));
    Part* cannon = player()->getPartAtIndex(0);
    // Equipping answers 0 on success. The cannon has to be mounted here, or finding it unused
    // later would prove nothing.
    ASSERT_EQ(cannon->equipOnShip(player()->getShipAtIndex(0), 0), 0);
    // The recipe takes two of 5001, one of 5004 and 9000 coins, so one, none and 500 coins are
    // left.
    player()->addMaterialProperty(5001, 3);
    player()->addMaterialProperty(5004, 1);
    player()->setMoney(9500);

    const _AppendAttrib old = ShipBase::GetShipBase(sloop)->getAttributes();
    const CRemakeData* remaking = remaker->FindRemakeData(flute);
    // Given only a model's ID, the remaker can count a fifth of the base attack but not the gains
    // of a particular ship.
    EXPECT_EQ(remaker->GetInheritAttrByCoinShipId(remaking, sloop), (_AppendAttrib{.attack = old.attack / 5}));
    EXPECT_EQ(remaker->GetInheritAttrByGold(remaking, 0),
              (_AppendAttrib{.attack = 50 + old.attack / 5, .supply = 7 + old.supply / 5}));
    EXPECT_EQ(remaker->RemakeShip(flute, false, 0), RemakeShipResult::Remade);
    const Ship* fresh = player()->getShipAtIndex(0);
    EXPECT_EQ(fresh->getID(), flute);
    // Paying with coins passes on attack alone: the gain of 50 and a fifth of the base survive,
    // while the 7 supply that gold would have kept are lost.
    EXPECT_EQ(fresh->getMaxAttrib() - ShipBase::GetShipBase(flute)->getAttributes(),
              (_AppendAttrib{.attack = 50 + old.attack / 5}));
    EXPECT_EQ(fresh->getDamage(), 0);
    EXPECT_EQ(player()->getFleet().getFlagship(), fresh);
    EXPECT_FALSE(cannon->isInUse());
    EXPECT_EQ(player()->getMoney(), 500);
    EXPECT_EQ(player()->getPackage().countOfPropertyWithID(5001), 1);
    EXPECT_EQ(player()->getPackage().countOfPropertyWithID(5004), 0);
}

// Nobody goes ashore, and nothing is thrown away, as long as the remade ship has room.
TEST_F(CShipRemakerTest, TheNewShipSailsInTheOldOnesPlace) {
    Fleet& fleet = player()->getFleet();
    // The fleet needs room for three before the other two sloops are added.
    fleet.changeCapacity(3);
    for (int i = 0; i < 2; ++i) player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(sloop));
    // Materials and gold cover exactly two remakings, at two, one and 30 gold each.
    player()->addMaterialProperty(5001, 4);
    player()->addMaterialProperty(5004, 2);
    model->setGold(60);
    // Crew and supply are filled to the limit, so that even a passing loss of room during the
    // exchange would show up as fewer sailors or less food.
    fleet.changeSailor(fleet.getSailorMax());
    fleet.changeSupply(fleet.getSupplyMax());
    const int64_t crew = fleet.getSailor(), food = fleet.getSupply();
    const Ship *second = fleet.getShipAtIndex(1), *third = fleet.getShipAtIndex(2);

    ASSERT_EQ(remaker->RemakeShip(flute, true, 0), RemakeShipResult::Remade);
    const Ship* flagship = fleet.getFlagship();
    EXPECT_EQ(flagship->getID(), flute);
    EXPECT_EQ(flagship->getIndexInFleet(), 0);
    EXPECT_EQ(fleet.getShipAtIndex(1), second);
    EXPECT_EQ(fleet.getShipAtIndex(2), third);
    EXPECT_EQ(fleet.getSailor(), crew);
    EXPECT_EQ(fleet.getSupply(), food);
    // In the fleet she keeps the old place, but in the player's list she goes to the end and the
    // others move up. Index 0 therefore means the former second ship in the next call, which is
    // why fleet place 1 changes then.
    EXPECT_EQ(player()->getShipAtIndex(2), flagship) << "she is the last of his ships";

    ASSERT_EQ(remaker->RemakeShip(flute, true, 0), RemakeShipResult::Remade);
    EXPECT_EQ(fleet.getFlagship(), flagship);
    EXPECT_EQ(fleet.getShipAtIndex(1)->getID(), flute);
    EXPECT_EQ(fleet.getShipAtIndex(2), third);
}

TEST_F(CShipRemakerTest, RefusesWithoutATrace) {
    using enum RemakeShipResult;
    // Each purse is one short of its price. The calls below clear one obstacle at a time, which
    // fixes the order in which they are reported.
    player()->setMoney(8999);
    model->setGold(29);
    // A missing ship gets the same answer as a ship of the wrong model.
    EXPECT_EQ(remaker->RemakeShip(flute, false, 1), WrongShip);
    EXPECT_EQ(remaker->RemakeShip(corvette, false, 0), WrongShip);
    EXPECT_EQ(remaker->RemakeShip(flute, false, 0), MaterialsShort);
    player()->addMaterialProperty(5001, 2);
    player()->addMaterialProperty(5004, 1);
    EXPECT_EQ(remaker->RemakeShip(flute, false, 0), CoinsShort);
    EXPECT_EQ(remaker->RemakeShip(flute, true, 0), GoldShort);
    // Gold is still short here, so damage must be noticed before the price.
    player()->getShipAtIndex(0)->setCurDurable(1);
    EXPECT_EQ(remaker->RemakeShip(flute, true, 0), ShipDamaged);
    EXPECT_EQ(player()->getShipAtIndex(0)->getID(), sloop);
    EXPECT_EQ(player()->getPackage().countOfPropertyWithID(5001), 2);
}

} // namespace
