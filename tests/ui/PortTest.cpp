/*
 * Follows a captain through the windows of a port: trade, repairs, ships, fleet and officers, and
 * what Escape does there. The fixture begins a game with 20,000 coins and two ships of one kind. A
 * test opens a window, plays frames until it stands, presses fixed points, and compares the model
 * with the texts on the screen. Much of the state lives in singletons, which a test sets before it
 * builds the window that reads them.
 */
#include <memory>

#include "battle/BuffSkillMgr.h"
#include "controller/Notify.h"
#include "controller/ShipCommands.h"
#include "model/AdjutantMgr.h"
#include "model/City.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Random.h"
#include "tests/ServerSays.h"
#include "tests/ui/GameStage.h"
#include "ui/city/BuffSkillBar.h"
#include "ui/city/CityContainer.h"
#include "ui/city/LeaveLayer.h"
#include "ui/city/TradeRecord.h"
#include "ui/city/TradelistLayer.h"
#include "ui/officers/EnlistLayer.h"
#include "ui/officers/SkillLayer.h"
#include "ui/officers/StudyLayer.h"
#include "ui/ships/FleetLayer.h"
#include "ui/ships/RepairView.h"
#include "ui/ships/ShipLayer.h"
#include "ui/toolkit/TRMessageBox.h"

using engine::Point;
using testing::HasSubstr;
using testing::Not;

namespace {

// A captain in his first port, with two small ships and some coins.
class PortTest : public GameStage {
protected:
    PortTest() {
        // The same seed for each test, so that what the game leaves to chance is the same in each
        // run.
        engine::seedRandom(1);
        beginGame();
        player().setMoney(20'000);
        // Makes the two places before the ships come, as a ship that finds none stays in port.
        player().getFleet().changeCapacity(2);
        for (int i = 0; i < 2; ++i) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
        TradeRecord::singleton()->reset();
    }
    int64_t aboard() const { return shipDesk().gameFleet().burden; }
};

TEST_F(PortTest, HeTradesByTouchingAWareTwice) {
    constexpr Point firstWare{280, 480}, firstInHold{660, 480}, yes{380, 180};
    const auto book = show(engine::make<TradelistLayer>());
    book->show();
    play(30);
    // The first press chooses the ware, the second opens the dialog with its slider, and yes
    // trades as much as the slider shows.
    const auto trade = [&](Point ware) {
        press(ware);
        press(ware);
        play(20);
        press(yes);
        play(20);
    };
    trade(firstWare);
    const int64_t bought = aboard();
    EXPECT_EQ(bought, shipDesk().gameFleet().burdenMax) << "the slider begins at the most that he can take";
    EXPECT_LT(player().getMoney(), 20'000);
    // A second tap on the button finds the dialog leaving.
    press(yes);
    EXPECT_EQ(aboard(), bought);

    // In the hold the slider begins at the most as well, so one trade sells all that he has
    // bought.
    trade(firstInHold);
    EXPECT_EQ(aboard(), 0);
}

TEST_F(PortTest, WhatGoodsCostIsWhatHePays) {
    constexpr Point firstWare{280, 480}, yes{380, 180};
    // So small a place feels all that he buys.
    player().getInCity()->setBoom(100);
    for (const int64_t coins : {1'000, 20'000}) {
        player().setMoney(coins);
        const auto book = show(engine::make<TradelistLayer>());
        book->show();
        play(30);
        press(firstWare);
        press(firstWare);
        play(20);
        // Read before the yes, while the dialog still stands. Its price is the last text, and just
        // that sum must leave his purse.
        const std::string asked = textsOf(*book);
        press(yes);
        const int64_t paid = coins - player().getMoney();
        EXPECT_GT(paid, 0);
        EXPECT_THAT(asked, testing::EndsWith(BWLocalizedString("STRING_4014") + FormatNumber(paid)));
        // The next round opens a window of its own, which must not share the stage with this one.
        book->removeFromParent();
    }
}

TEST_F(PortTest, WhatARepairCostsIsWhatHePays) {
    player().getShipAtIndex(0)->setCurDurable(10);
    const auto dialog = show(engine::make<RepairView>());
    dialog->changeRepairPop(0);
    play(20);
    const int points = dialog->number();
    EXPECT_EQ(points, player().getShipAtIndex(0)->getDamage())
        << "the slider begins at the most that he can pay for";
    // The expected price comes from the points on the slider. The dialog must show it, and the
    // purse must lose it.
    const int64_t price = Ship::GetRePairByData(points);
    EXPECT_THAT(textsOf(*dialog), HasSubstr(FormatNumber(price)));
    press({380, 180});
    play(5);
    EXPECT_EQ(player().getMoney(), 20'000 - price);
    EXPECT_EQ(player().getShipAtIndex(0)->getCurDurable(), 10 + points);

    player().getShipAtIndex(0)->setCurDurable(10);
    // Just the price of seven points, so the slider has to stop there: 10 + 7 = 17, give or take
    // one.
    player().setMoney(Ship::GetRePairByData(7));
    dialog->changeRepairPop(0);
    play(20);
    press({380, 180});
    play(5);
    EXPECT_NEAR(double(player().getShipAtIndex(0)->getCurDurable()), 17, 1) << "with his last coins";
}

TEST_F(PortTest, TheShipsWindowShowsWhatHeHasPaidFor) {
    constexpr Point repair{645, 513}, yes{380, 180};
    player().getShipAtIndex(0)->setCurDurable(10);
    const auto window = show(engine::make<ShipLayer>());
    window->show();
    play(20);
    EXPECT_THAT(textsOf(*window), HasSubstr("10/"));
    press(repair);
    play(20);
    press(yes);
    play(20);
    // Fetched again after the repair. The window, open all the while, must show the new numbers by
    // itself.
    const _GameShip her = shipDesk().gameShipAtIndex(0);
    ASSERT_GT(her.curDurable, 10);
    EXPECT_THAT(textsOf(*window), HasSubstr(StringWithFormat("%d/%d", her.curDurable, her.attributes.durable)));

    EXPECT_THAT(textsOf(*window), HasSubstr("2/3"));
    // Two ships of three at most; the open window has to learn of the higher limit at once.
    shipDesk().addMaxLimitOfShip(1);
    EXPECT_THAT(textsOf(*window), HasSubstr("2/4"));
}

TEST_F(PortTest, TheShipsWindowFindsTheNewestShip) {
    player().setShipMax(5);
    for (int i = 0; i < 2; ++i) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    // The fifth ship is of another kind than the four before her, so her name can be told from
    // theirs.
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(131003));
    const auto window = show(engine::make<ShipLayer>());
    window->show();
    const std::string newest = shipDesk().gameShipAtIndex(4).name;
    EXPECT_THAT(textsOf(*window), Not(HasSubstr(newest)));
    window->chooseNewest();
    const std::string texts = textsOf(*window);
    // Searching from the front and from the back ends at the same place if the name stands there
    // once, and finds nothing twice if it is missing. Two different places mean that it is there
    // at least twice.
    EXPECT_NE(texts.find(newest), texts.rfind(newest)) << "she is shown, and stands in the list";
}

TEST_F(PortTest, TheWheelTurnsToTheNextOfficerFromAnywhere) {
    AdjutantMgr* officers = AdjutantMgr::singleton();
    // Draws the officers on offer, of whom the wheel needs at least two.
    officers->RefreshAdj(_AdjutantRefreshFree, officers->getAdjLiveArea());
    const auto window = show(engine::make<EnlistLayer>());
    window->show();
    play(20);
    ASSERT_THAT(textsOf(*window), HasSubstr("1 / "));
    // The director counts in units and the point is in pixels, hence the division. A step of -1
    // goes on to the next.
    director.turnWheel(Point{250, 360} / engine::pixelsPerUnit, -1);
    play(30);
    EXPECT_THAT(textsOf(*window), HasSubstr("2 / "));
}

TEST_F(PortTest, TheFleetsWindowBeginsWithTheShipsThatSail) {
    const auto window = show(engine::make<FleetLayer>());
    window->show();
    play(20);
    constexpr Point firstPlace{220, 366}, close{900, 580};
    // The two presses take the first ship out of the plan, and hide drops that plan without a
    // question. Opened again, the window must begin with the ships that really sail, or closing it
    // would leave one of them behind.
    press(firstPlace);
    press(firstPlace);
    window->hide();
    play(20);
    window->show();
    play(20);
    press(close);
    play(20);
    EXPECT_EQ(shipDesk().numOfShipInFleet(), 2) << "he has changed nothing since it opened";
}

TEST_F(PortTest, AHelpersDaysAreCountedUp) {
    constexpr Point handle{918, 385}, helper{916, 392}, yes{380, 206};
    FunctionMgr::singleton()->switchByName("buff-all");
    // Exactly the price of the helper below, so that paying leaves nothing.
    GameModel::singleton()->setGold(30);
    serverSays(20, 1,
               {{"buffskills", std::vector<JsonText>{{{"id", 1},
                                                      {"payment", 0},
                                                      {"price", 30},
                                                      {"effect_type", 0},
                                                      {"effect_val", 50},
                                                      {"title", "Wind"}}}}});
    const auto bar = show(engine::make<BuffSkillBar>());
    press(handle);
    play(20);
    press(helper);
    play(20);
    press(yes);
    EXPECT_EQ(GameModel::singleton()->getGold(), 0);
    const auto days = [](int number) { return StringWithFormat(BWLocalizedString("STRING_05101"), number); };
    // Two frames after the payment the number is still on its way up; twenty more bring it to 50.
    play(2);
    EXPECT_THAT(textsOf(*bar), Not(HasSubstr(days(50))));
    play(20);
    EXPECT_THAT(textsOf(*bar), HasSubstr(days(50)));
    BuffSkillMgr::singleton()->clear();
}

// How many pictures blink on a piece.
int blinking(const engine::Node& piece) {
    // A blinking picture is drawn additively, and that is what is counted. Any other node counts
    // as 0 itself but still asks its children.
    const auto sprite = dynamic_cast<const engine::Sprite*>(&piece);
    int count = sprite && sprite->isAdditive() ? 1 : 0;
    for (const auto& child : piece.children()) count += blinking(*child);
    return count;
}

TEST_F(PortTest, TheThingThatATaskAsksForBlinksUntilItIsTouched) {
    constexpr uint32_t book = 2001, exercise = 3005, anyExercise = 1;
    constexpr Point firstThing{570, 440};
    AdjutantMgr::singleton()->addAdjutant(std::make_unique<Adjutant>());
    for (const uint32_t thing : {book, exercise}) player().addProperty(thing, false, 1);
    for (const bool isSkill : {true, false}) {
        // The skill window is given the book's own ID. The study window is given 1, which stands
        // for no particular exercise, and 3005 has to blink all the same.
        PropertyMgr::singleton()->setTaskSkillPropID(isSkill ? book : anyExercise);
        // Both windows are turned into a Ref to their common base, since the two arms of the
        // conditional need one type.
        const engine::Ref<Lesson> lesson =
            isSkill ? engine::Ref<Lesson>(engine::make<SkillLayer>(0, 0, nullptr, nullptr))
                    : engine::Ref<Lesson>(engine::make<StudyLayer>(0, nullptr, nullptr));
        show(lesson)->show();
        play(20);
        EXPECT_EQ(blinking(*lesson), 1) << isSkill;
        press(firstThing);
        play(5);
        EXPECT_EQ(blinking(*lesson), 0) << isSkill;
        lesson->removeFromParent();
    }
}

// Who has no hammock on the smaller fleet leaves before his pay is shown.
TEST_F(PortTest, SailorsWhoStayAshoreHaveLeftWhenTheyAreSold) {
    // Fills the fleet with as many sailors as it takes, so that they can't all stay when one ship
    // leaves.
    player().getFleet().changeSailor(INT32_MAX);
    const int64_t sailors = shipDesk().gameFleet().sailor;
    const auto window = show(engine::make<FleetLayer>());
    window->show();
    play(20);
    const Point secondPlace{220, 234};
    press(secondPlace);
    press(secondPlace);
    press({900, 580});
    play(20);
    EXPECT_EQ(shipDesk().numOfShipInFleet(), 2) << "he is asked first";
    press({380, 240});
    // No frame is played after the answer: ship, sailors and pay have to be settled by the press
    // itself.
    EXPECT_EQ(shipDesk().numOfShipInFleet(), 1);
    EXPECT_LT(shipDesk().gameFleet().sailor, sailors);
    EXPECT_GT(player().getMoney(), 20'000);
}

// He may own more ships than sail together.
TEST_F(PortTest, AShipThatFindsNoPlaceInTheFleetAsksForTheNext) {
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    const auto window = show(engine::make<FleetLayer>());
    window->show();
    play(20);
    constexpr Point shipInPort{660, 430};
    // Both places in the fleet are taken, so the two presses on the third ship bring a question
    // with 1,000 in it instead of putting her to sea.
    for (int i = 0; i < 2; ++i) press(shipInPort);
    play(20);
    EXPECT_THAT(textsOf(*layer), HasSubstr(StringWithFormat(BWLocalizedString("STRING_2318"), "1,000")));
}

// A story may go on where he has closed the game: in port, before the yard's door.
TEST_F(PortTest, AHouseThatOpensHangsOutItsBoard) {
    show(engine::make<CityContainer>())->showCity();
    const std::string yard = BWLocalizedString("STRING_1017");
    ASSERT_THAT(textsOf(*layer), Not(HasSubstr(yard)));
    FunctionMgr::singleton()->setOpen(Function::Shipyard);
    // Comes after the house is opened, because the port looks at the model when it hears this.
    notify(ListenerKind::Unlock);
    EXPECT_THAT(textsOf(*layer), HasSubstr(yard));
}

TEST_F(PortTest, EscapeAsksBeforeHeLeavesTheGame) {
    const auto port = show(engine::make<CityContainer>());
    port->showCity();
    play(2);
    director.pressBack();
    play(20);
    EXPECT_THAT(textsOf(*layer), HasSubstr(BWLocalizedString("STRING_0013")));
    // The second Escape takes the question away again and doesn't count as a yes.
    director.pressBack();
    EXPECT_THAT(textsOf(*layer), Not(HasSubstr(BWLocalizedString("STRING_0013")))) << "and he stays";
}

TEST_F(PortTest, TheAdviceAfterADefeatCoversThePort) {
    FunctionMgr::singleton()->setOpen(Function::GoDock);
    // Set before the city is shown, which has to find the advice waiting.
    GameModel::singleton()->setGuidePending(true);
    show(engine::make<CityContainer>())->showCity();
    play(20);
    constexpr Point setSail{880, 70}, close{908, 586};
    const std::string advice = textsOf(*layer);
    ASSERT_THAT(advice, HasSubstr(BWLocalizedString("STRING_GUIDE_1")));
    // Neither the button beneath nor Escape may get past the advice, so all texts must be the same
    // twenty frames later. Its own close button is the way out.
    press(setSail);
    director.pressBack();
    play(20);
    EXPECT_EQ(textsOf(*layer), advice);
    press(close);
    EXPECT_THAT(textsOf(*layer), Not(HasSubstr(BWLocalizedString("STRING_GUIDE_1"))));
}

TEST_F(PortTest, EscapeClosesWhatLiesOnTop) {
    FunctionMgr::singleton()->setOpen(Function::GoDock);
    show(engine::make<CityContainer>())->showCity();
    play(2);
    constexpr Point setSail{880, 70};
    const std::string port = textsOf(*layer);
    press(setSail);
    play(20);
    const std::string pier = textsOf(*layer);
    // If the pier hadn't opened, the comparisons below would prove nothing.
    ASSERT_NE(pier, port);
    TRMessageBox::showOK("Too heavy!");
    play(20);
    // Each Escape takes away one thing: first the box, which leaves the pier, and then the pier,
    // which leaves the port.
    director.pressBack();
    EXPECT_EQ(textsOf(*layer), pier);
    director.pressBack();
    EXPECT_EQ(textsOf(*layer), port);
}

TEST_F(PortTest, EscapeDoesNotReachThePortUnderAnOpenBag) {
    constexpr Point drawer{45, 55}, bag{45, 452};
    show(engine::make<CityContainer>())->showCity();
    // The drawer has to slide out before the bag in it can be pressed.
    press(drawer);
    play(20);
    press(bag);
    play(20);
    ASSERT_THAT(textsOf(*layer), HasSubstr(BWLocalizedString("STRING_1001")));
    director.pressBack();
    // In the bare port Escape would bring this question. With the bag open it must not get that
    // far.
    EXPECT_THAT(textsOf(*layer), Not(HasSubstr(BWLocalizedString("STRING_0013"))));
}

// A record may bring officers whom this game's pictures don't show.
TEST_F(PortTest, AnOfficerWithoutAPictureKeepsNobodyInPort) {
    const auto pier = show(engine::make<LeaveLayer>(nullptr));
    auto stranger = std::make_unique<Adjutant>();
    stranger->setID(99'999);
    // The manager takes the officer over, and stranger is empty afterwards, so his ID has to be
    // set before.
    AdjutantMgr::singleton()->addAdjutant(std::move(stranger));
    // Gives the officer at index 0 the fleet, so that the pier has to deal with him when it
    // updates his picture.
    AdjutantMgr::singleton()->appointFleetAdjutant(0);
    pier->updateAdjutantSp();
    EXPECT_FALSE(textsOf(*pier).empty());
}

} // namespace
