/*
 * Checks how a ship works through a chain of actions and how it turns. Tasks write their letters
 * into a log that the test owns, so the order in which update() ran them can be read off at the
 * end. The fixture listens from its constructor on and counts the voyages that end.
 */
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "tests/world/SeaTest.h"

namespace {

struct EntityTest : SeaTest, GameListener {
    EntityTest() { GameController::singleton()->addObserver(ObserverKind::Sail, this); }
    void eventOnAutoSailOver() override { ++voyagesOver; }

    int voyagesOver = 0;
};

// Runs for one frame, and writes its name into the log. One that may not begin is skipped.
struct Task : Action {
    Task(std::string& log, char name, bool begins = true) : log(log), name(name), begins(begins) {}
    ActionKind type() const override { return ActionKind::Idle; }
    bool init() override { return begins; }
    // The comma puts both into the same frame. A task that left finished unset would stay current
    // and log its letter again.
    void update(float) override { log += name, finished = true; }

    std::string& log;
    char name;
    bool begins;
};

// A ship that isn't the player's.
struct Stranger : Entity {
    int32_t getSpeed() const override { return 10; }
    ShipKind shipType() const override { return ShipKind::Robot; }
};

TEST_F(EntityTest, ActionsFollowEachOther) {
    std::string log;
    const auto task = [&](char name, bool begins = true) { return engine::make<Task>(log, name, begins); };
    const engine::Ref<Task> first = task('a');
    // Only a and c may begin, so the log reads "ac". The chain ends on a refused task, and the end
    // of the voyage must still be told, once.
    first->next(task('b', false))->next(task('c'))->next(task('d', false));
    ship()->setNextAction(first);
    for (int frame = 0; frame < 5; ++frame) ship()->update(0.1f);
    EXPECT_EQ(log, "ac");
    EXPECT_EQ(voyagesOver, 1);
    EXPECT_EQ(ship()->getCurrentAction()->type(), ActionKind::Idle);

    // Only the player's label tells of it.
    const auto stranger = engine::make<Stranger>();
    stranger->setNextAction(nullptr);
    stranger->update(0.1f);
    stranger->update(0.1f);
    EXPECT_EQ(voyagesOver, 1);
}

TEST_F(EntityTest, WhatIsCancelledMakesRoomForTheNext) {
    std::string log;
    // Idle doesn't end by itself in these frames, so b waits behind it until the cancelling.
    const auto rest = engine::make<Idle>();
    rest->next(engine::make<Task>(log, 'b'));
    ship()->setNextAction(rest);
    for (int frame = 0; frame < 3; ++frame) ship()->update(0.1f);
    EXPECT_EQ(ship()->getCurrentAction(), rest.get());
    ship()->cancelCurrentAction();
    for (int frame = 0; frame < 3; ++frame) ship()->update(0.1f);
    EXPECT_EQ(log, "b");
}

TEST_F(EntityTest, TurnsTheShorterWay) {
    const struct {
        _Direction from, to, step;
    } cases[] = {
        {_DirectionUpLeft, _DirectionUp, _DirectionUp},      {_DirectionUp, _DirectionDown, _DirectionUpRight},
        {_DirectionDown, _DirectionUp, _DirectionDownRight}, {_DirectionRight, _DirectionLeft, _DirectionDownRight},
        {_DirectionRight, _DirectionRight, _DirectionRight}, {_DirectionUpRight, _DirectionLeft, _DirectionUp},
    };
    // One call turns by one step. From UpRight to Left it is three steps by Up and five the other
    // way. Up and Down are equally far both ways, and there the table settles on the right-hand
    // side.
    for (const auto& c : cases) {
        ship()->direction = c.from;
        ship()->turnTo(c.to);
        EXPECT_EQ(ship()->direction, c.step) << c.from << " to " << c.to;
    }
}

} // namespace
