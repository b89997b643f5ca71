/*
 * Plays the digs for treasure and the exploring at sea through the controller. The fixture equips
 * a captain and listens both for updates of the dig and for the message that sends him back to a
 * city, all in one log. A test opens a dig in the model with beginDig(), acts through the
 * controller, and compares answer and log. Messages wait in a queue until handleMsg() delivers
 * them.
 */
#include "foundation/EngineExtension.h"
#include "model/Adventure.h"
#include "model/PropertyMgr.h"
#include "platform/engine/Value.h"
#include "tests/controller/DeskTest.h"

namespace {

// A captain with a ship and all hands, over the spot of a drowned bell.
struct DigCommandsTest : DeskTest {
    // Money comes before the ship, and the ship before crew and supply, which need room aboard.
    DigCommandsTest() {
        player()->setMoney(1'000'000);
        player()->buyShip(111001);
        player()->addSailor();
        player()->addSupply();
        controller->addListener(ListenerKind::Excavation, this);
        // The fixture is the key under which the consumer is registered, and the lambda writes to
        // the fixture's log. Hence the destructor removes it, or a later message would reach a
        // dead object.
        EngineExtension::singleton()->registerConsumerForMsg(
            this,
            [this](int32_t, const engine::Object* note) {
                log.push_back(engine::ValueObject::of(note).text());
                return true;
            },
            messageBackToCity);
        heard();
    }
    ~DigCommandsTest() override { BWRemoveConsumer(this); }

    void updateFromExcavation() override { log.push_back("dig"); }

    // Starts the dig directly in the model, so a test needn't find the spot first. The cast holds
    // as long as property 4001 is a treasure map.
    Excavation* beginDig() const {
        const Property* map = PropertyMgr::singleton()->getTemplateByID(4001);
        model->getAdventure()->createExcavation(static_cast<const TreasureMap&>(*map));
        return model->getAdventure()->getExcavation();
    }
};

TEST_F(DigCommandsTest, WhoHasNoCrewLeftDriftsHome) {
    for (const int64_t sailors : {0, 5}) {
        beginDig();
        player()->getFleet().changeSailor(sailors);
        controller->quitExcavation();
        // Delivers what quitting has queued. Without this call the log would be empty even for the
        // captain without a crew.
        EngineExtension::singleton()->handleMsg();
        EXPECT_EQ(heard(), sailors == 0 ? Log{"excavation"} : Log()) << sailors;
        // Quitting ends the dig with or without a crew; just the message home depends on the
        // sailors.
        EXPECT_EQ(controller->checkExcavationFinish(), digAnswers::noDig);
    }
    controller->quitExcavation();
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(heard(), Log()) << "there is no dig";
}

TEST_F(DigCommandsTest, BombsCostGold) {
    model->setGold(12);
    // He has the 12 gold that a bomb costs, so the missing dig alone is the reason for the
    // refusal.
    EXPECT_EQ(controller->BuyBombInExcavation(), bombAnswers::noDig);
    beginDig();
    model->setGold(11);
    EXPECT_EQ(controller->BuyBombInExcavation(), bombAnswers::goldShort);
    EXPECT_EQ(heard(), Log());
    model->setGold(12);
    EXPECT_EQ(controller->BuyBombInExcavation(), bombAnswers::bought);
    EXPECT_EQ(heard(), (Log{"player", "dig"}));
    EXPECT_EQ(model->getGold(), 0);
    EXPECT_EQ(controller->GameDigDataTotalInExcavate().bombs, 4);
}

// Digs until he has the treasure.
TEST_F(DigCommandsTest, TellsWhomAStepConcerns) {
    EXPECT_EQ(controller->digMoveOffsetColRow(1, 0).kind, Excavation::empty);
    EXPECT_EQ(heard(), Log()) << "there is no dig";
    // The box is missing here because its news depends on what is in it. The loop below works that
    // out.
    const std::map<Excavation::TileKind, Log> news{
        {Excavation::treasure, {"player", "officers", "dig"}},
        {Excavation::rock, {"dig"}},
        {Excavation::trap, {"dig"}},
        {Excavation::empty, {"dig"}},
    };
    const int64_t bells = controller->GetNumOfMyTreasureWithID(1);
    // He walks over every tile, so he gets far more bombs than a dig begins with.
    beginDig()->addBomb(30);
    // Row by row, there and back.
    for (int32_t row = 0; row < Excavation::rows; ++row) {
        // He already stands on column 0 of the first row, so that row begins with step 1. In later
        // rows step 0 is the move down.
        for (int32_t step = row == 0 ? 1 : 0; step < Excavation::columns; ++step) {
            // Even rows run right and odd rows left. Row 0 ends in the last column, so row 1
            // begins there: step 0 goes down, and step 1 goes to column columns - 2.
            const int32_t dx = step == 0 ? 0 : row % 2 ? -1 : 1;
            const int32_t column = row % 2 ? Excavation::columns - 1 - step : step;
            // Read before he steps there, so that the kind the move reports can be held against
            // what lay in the ground.
            const Excavation::TileKind kind = controller->GameDigDataAtColRow(column, row);
            const Excavation::Move found = controller->digMoveOffsetColRow(dx, step == 0);
            ASSERT_EQ(found.kind, kind) << column << ", " << row;
            // A box with an id in the answer brought goods for the hold, and one without filled
            // the bag.
            const Log expected =
                kind == Excavation::box ? Log{found.id != 0 ? "hold" : "bag", "dig"} : news.at(kind);
            EXPECT_EQ(heard(), expected) << "kind " << kind;
        }
    }
    EXPECT_EQ(controller->checkExcavationFinish(), digAnswers::treasureFound);
    EXPECT_EQ(controller->GetNumOfMyTreasureWithID(1), bells + 1);
}

TEST_F(DigCommandsTest, ExploringTellsWhatItFound) {
    const int64_t price = controller->coinForExploring();
    // One coin less than the price is refused, and no screen is told.
    player()->setMoney(price - 1);
    EXPECT_EQ(controller->exploreAtSea({}).result, exploreAnswers::coinsShort);
    EXPECT_EQ(heard(), Log());

    Fleet& fleet = player()->getFleet();
    fleet.changeSupply(1);
    // The price is asked for again, since the fleet's supply has changed in between. He has
    // exactly enough.
    player()->setMoney(controller->coinForExploring());
    const _GameExploration found = controller->exploreAtSea({});
    EXPECT_EQ(found.result, exploreAnswers::supply);
    // The fleet had 1, so what was found is all that it has above that.
    EXPECT_EQ(found.supply, fleet.getSupply() - 1);
    EXPECT_EQ(heard(), (Log{"player", "fleet"}));
}

} // namespace
