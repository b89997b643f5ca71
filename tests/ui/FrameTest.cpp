/*
 * Checks the top bar's money, the gold dialog's veil and the prize popup against a freshly reset
 * game. Each test puts a layer on the stage, changes the model or plays the store's or player's
 * part, and then reads the texts or asks whether the veil takes the touches.
 */
#include "controller/Notify.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "tests/ui/GameStage.h"
#include "ui/frame/BuyGoldLayer.h"
#include "ui/frame/TopBar.h"
#include "ui/toolkit/PrizeShowLayer.h"

#include <gmock/gmock.h>

using engine::make;
using testing::HasSubstr;

namespace {

struct FrameTest : GameStage {
    FrameTest() {
        GameModel::singleton()->loadBasicGameData();
        GameModel::singleton()->resetGameData();
    }
    static bool isVeiled() { return Veil::singleton()->isTouchEnabled(); }
};

TEST_F(FrameTest, ThePurseCountsUpToWhatHeHas) {
    const struct {
        int64_t before, after;
        const char* shown;
    } purses[] = {
        {0, 25'000, "25,000"},
        {134'217'728, 134'217'828, "134,217,828"}, // a small gain beside a large fortune
        {3'000'000'000, 5'000'000'000, "5,000,000,000"},
        {5'000, 40, "40"},
    };
    // Each bar is made while the old sum stands, so it has to count from there to the new one
    // after the notice, within forty steps. The second purse lies where a float can only tell sums
    // 16 apart and would miss the last digits; the third goes beyond 32 bits.
    for (const auto& purse : purses) {
        player().setMoney(purse.before);
        const auto bar = show(make<TopBar>());
        player().setMoney(purse.after);
        notify(ListenerKind::Player);
        play(40);
        EXPECT_THAT(textsOf(*bar), HasSubstr(purse.shown));
        bar->removeFromParent();
    }
}

TEST_F(FrameTest, APurchaseWaitsNoLongerThanItsDialog) {
    constexpr engine::Point firstPack{210, 420}, secondPack{483, 420};
    const auto open = [this] {
        const auto dialog = show(make<BuyGoldLayer>(nullptr));
        dialog->show();
        play(40);
        return dialog;
    };
    const auto closed = open();
    press(firstPack);
    EXPECT_TRUE(isVeiled());
    // Another reply doesn't let him buy a second time by mistake.
    Veil::singleton()->setEnable(false);
    EXPECT_TRUE(isVeiled());
    closed->removeFromParent();
    EXPECT_FALSE(isVeiled());

    // The store's late answer finds nobody; the next purchase waits for its own.
    BuyGoldLayer::RequestionReturn();
    const auto dialog = open();
    press(secondPack);
    EXPECT_TRUE(isVeiled());
    BuyGoldLayer::RequestionReturn();
    EXPECT_FALSE(isVeiled());
}

TEST_F(FrameTest, EachKindOfPrizeTellsWhatItIs) {
    const auto popup = show(make<PrizeShowLayer>());
    const struct {
        _Award award;
        std::vector<std::string> tells;
    } prizes[] = {
        {{.type = _AwardTypeCoin, .coin = 12'500}, {"12,500"}},
        {{.type = _AwardTypeGold, .gold = 20}, {"20"}},
        {{.type = _AwardTypeReputation, .reputation = 300}, {"300"}},
        {{.type = _AwardTypeGoods, .goodsID = 1101, .quantity = 40}, {"40"}},
        {{.type = _AwardTypeProp, .propID = 4142}, {BWLocalizedString("STRING_5002")}},
        {{.type = _AwardTypePart, .partID = 1002}, {BWLocalizedString("STRING_2019"), "~"}},
    };
    // The same popup serves every prize, so what one kind fills in must not hide what the next has
    // to tell.
    for (const auto& prize : prizes) {
        popup->updatePropShow(prize.award);
        popup->show();
        play(20);
        for (const std::string& words : prize.tells) EXPECT_THAT(textsOf(*popup), HasSubstr(words));
    }
    // One that the game doesn't know leaves nothing of the last one.
    popup->updatePropShow({.type = _AwardTypePart, .partID = 99});
    EXPECT_EQ(textsOf(*popup), "");
}

} // namespace
