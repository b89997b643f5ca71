/*
 * Two waits share one veil, which stays up until the last of them ends, by time or by destruction.
 */
#include "ui/toolkit/Waiting.h"

#include <optional>

#include "tests/ui/GameStage.h"

namespace {

struct WaitingTest : GameStage {
    static bool isVeiled() { return Veil::singleton()->isTouchEnabled(); }

    Ear silence;
};

TEST_F(WaitingTest, EndsInTimeWithItsScreenOrByItself) {
    std::optional<Waiting> letter{Waiting::Veil}, boards{Waiting::Veil | Waiting::Wheel};
    letter->begin(10, silence);
    boards->begin(5, silence);
    // Somebody else lowers his own.
    Veil::singleton()->setEnable(false);
    EXPECT_TRUE(isVeiled());

    Waiting::updateAll(6);
    EXPECT_EQ(silence.calls, 1);
    EXPECT_FALSE(boards->isOn());
    EXPECT_TRUE(isVeiled());

    letter.reset();
    EXPECT_FALSE(isVeiled());
    // 12 in all passes the letter's 10, but it is gone and calls nobody.
    Waiting::updateAll(6);
    EXPECT_EQ(silence.calls, 1);
}

} // namespace
