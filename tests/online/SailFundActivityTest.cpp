/*
 * Tests the sail fund, which is bought for gold and pays back over several days. The sums are
 * checked on their own first. Then a fund offered by the server is bought, and the price and the
 * letters it causes are compared.
 */
#include "online/SailFundActivity.h"

#include <gtest/gtest.h>

#include "foundation/BSDAsyncSocket.h"
#include "tests/model/OnlineTest.h"

TEST(SailFund, ReturnsLessOnTheFirstDay) {
    const struct {
        SailFund fund;
        int32_t first, daily;
    } cases[] = {
        {{500, 1000, 10, 7}, 399, 100}, // in single precision
        {{150, 200, 10, 6}, 100, 20},
        {{150, 200, 10, 1}, 200, 0},
    };
    // A later day returns rate percent of the whole, the first day the rest: 200 at 10 over 6 days
    // gives 20 a day and 200 - 5 * 20 = 100 at first. A single day returns everything at once.
    for (const auto& c : cases) {
        EXPECT_EQ(c.fund.firstReturn(), c.first) << c.fund.days;
        EXPECT_EQ(c.fund.dailyReturn(), c.daily) << c.fund.days;
    }
}

namespace {

struct SailFundActivityTest : OnlineTest {
    SailFundActivityTest() {
        *activity = {};
        const JsonText terms{{"gold_price", 150}, {"gold_return", 200}, {"rate", 10}, {"days", 6}};
        says(30, 1, {{"list", {{"isOpen", 1}, {"1", terms}}}});
        model->setGold(500);
        letters();
    }
    ~SailFundActivityTest() override { *activity = {}; }

    SailFundActivity* activity = SailFundActivity::singleton();
};

TEST_F(SailFundActivityTest, IsBoughtOnce) {
    activity->buySailFund(1);
    EXPECT_EQ(model->getGold(), 500) << "there is no second one";
    activity->buySailFund(0);
    // He has not touched "OK" yet.
    activity->buySailFund(0);
    EXPECT_EQ(model->getGold(), 350);
    std::string heard;
    // The first return goes out by mail, the other five days as a letter of class 30.
    for (const Wire::Message& letter : letters()) {
        const engine::Value body = letter.body();
        if (letter.messageClass == 2) heard += "mail " + body["present"]["number"].text() + "; ";
        if (letter.messageClass == 30) heard += body["gold_return"].text() + " on " + body["return_days"].text();
    }
    EXPECT_EQ(heard, "mail 100; 20 on 5");
}

// Nobody would hear of it, and pay it back.
TEST_F(SailFundActivityTest, IsNotSoldWithoutTheServer) {
    // With the connection gone, the purchase must be refused before any gold is taken.
    BSDAsyncSocket::singleton()->onDisconnect();
    activity->buySailFund(0);
    EXPECT_EQ(model->getGold(), 500);
}

} // namespace
