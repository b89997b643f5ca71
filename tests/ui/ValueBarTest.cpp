/*
 * Checks how the bars for coins and reputation reach a new number: a big coin bar counts up or
 * down over ten frames, while other cases stand at once.
 */
#include "tests/ui/GameStage.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/ReputationBar.h"

using engine::make;

using ValueBarTest = GameStage;

TEST_F(ValueBarTest, CountsToTheNewNumber) {
    // From 1000 to 1500 each frame adds 50. The way from 10 to 17 is too short for ten whole steps
    // and is done in one. The largest case steps by 4,294,967,296, which 32 bits can't hold.
    const struct {
        int64_t from, to;
        int frames;
        const char* afterOne;
        const char* atTheEnd;
    } cases[] = {
        {1000, 1500, 10, "1,050", "1,500"},
        {1500, 1000, 10, "1,450", "1,000"},
        {10, 17, 1, "17", "17"},
        {0, 42'949'672'960, 10, "4,294,967,296", "42,949,672,960"},
        {5, 5, 1, "5", "5"},
    };
    for (const auto& c : cases) {
        const auto bar = show(make<CoinBar>(ValueBar::Big));
        bar->updateCoins(c.from, true);
        EXPECT_EQ(textsOf(*bar), FormatNumber(c.from)) << "the first number stands at once";
        bar->updateCoins(c.to, true);
        play(1);
        EXPECT_EQ(textsOf(*bar), c.afterOne);
        play(c.frames - 2);
        // Nine frames have passed for the long cases, so 1500 must still be one step away.
        EXPECT_EQ(textsOf(*bar) == c.atTheEnd, c.frames <= 2) << c.to;
        play(1);
        EXPECT_EQ(textsOf(*bar), c.atTheEnd);
    }
}

TEST_F(ValueBarTest, ShowsAtOnceWhereNothingCounts) {
    const auto price = show(make<CoinBar>(ValueBar::Small, 100.0f));
    price->updateCoins(1000);
    price->updateCoins(2500, true);
    EXPECT_EQ(textsOf(*price), "2,500");
    const auto honour = show(make<ReputationBar>(ValueBar::Big));
    honour->updateReputation(48120);
    EXPECT_EQ(textsOf(*honour), "48120");
    honour->updateReputation(10);
    honour->setReputationNull();
    play(3);
    EXPECT_EQ(textsOf(*honour), "-");
}
