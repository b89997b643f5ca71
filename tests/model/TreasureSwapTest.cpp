/*
 * Checks the trade of treasures between captains, in both directions of the wire. A test makes a
 * request, reads the letter that reaches the server, feeds back an answer and then looks at the
 * lists, the treasures owned and the news for the screens. Treasures change hands on the server's
 * answer, not on the request. Letters are read in the order they were sent, so one that should not
 * have gone out turns up in place of the next.
 */
#include "model/TreasureSwapMgr.h"

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/Storage.h"
#include "model/TreasureMgr.h"
#include "tests/model/OnlineTest.h"

namespace {

constexpr uint32_t bell = 1, compass = 2, flint = 3;

// A captain who trades treasures with others, and the server at the other end of her wire.
struct TreasureSwapTest : OnlineTest, GameListener {
    TreasureSwapTest() {
        // Too large for 32 bits, so a shortened role ID would show in the letters.
        player()->setRoleID(5'000'000'000);
        treasures->clearAllTreasure();
        storage->ClearGoods(0);
        for (const ObserverKind kind :
             {ObserverKind::SwapTreasure, ObserverKind::ExchangeTreasure, ObserverKind::TreasureStorage}) {
            GameController::singleton()->addObserver(kind, this);
        }
    }

    // What the server reads next.
    void expectLetter(int32_t messageClass, int32_t command, const char* text) {
        // If nothing was sent, ASSERT_TRUE leaves just this helper before the letter is read, and
        // the test itself goes on.
        const auto heard = server->hear();
        ASSERT_TRUE(heard) << text;
        EXPECT_EQ(heard->messageClass, messageClass) << text;
        EXPECT_EQ(heard->command, command) << text;
        EXPECT_EQ(heard->text, text);
    }
    // Swap answers have message class 3 and storage answers class 4; minorMsg in the text is the
    // number of the command that is answered.
    static void answerSwap(const char* text) { answer(3, 0, parse(text)); }
    static void answerStorage(const char* text) { answer(4, 0, parse(text)); }

    int64_t owned(uint32_t id) const { return treasures->getTreasureWithID(id)->getNumOfObtained(); }

    // What the screens hear.
    std::string takeNews() { return std::exchange(news, ""); }
    void UpdateTreasureExchange() override { news += "exchange "; }
    void dealwithSwapTreasureList() override { news += "offers "; }
    void dealwithMyTreasureSwapList() override { news += "mine "; }
    void dealwithTreasureLeftList() override { news += "treasures "; }
    void dealwithTheNoticeofTreasureSotrageSize() override { news += "empty "; }
    void dealwithTreasureStorageList() override { news += "storage "; }

    std::string news;
    TreasureMgr* treasures = TreasureMgr::singleton();
    TreasureSwapMgr* swaps = TreasureSwapMgr::singleton();
    Storage* storage = Storage::singleton();
};

TEST_F(TreasureSwapTest, OffersATreasureAndTakesItBack) {
    swaps->RequestAddNewTreasureSwap(bell, compass); // she has none: no letter
    treasures->addTreasureWithID(bell, 2);
    swaps->RequestAddNewTreasureSwap(bell, compass);
    expectLetter(3, 1, R"({"roleid":"5000000000","treasureid":1,"swapedid":2})");

    // Result 1 is a refusal: it takes no bell and tells the screens nothing, as the single
    // "exchange" below comes from the second answer.
    answerSwap(R"({"minorMsg":1,"result":1,"treasureid":1})");
    EXPECT_EQ(owned(bell), 2) << "refused";
    answerSwap(R"({"minorMsg":1,"result":0,"treasureid":1,"myrequestionsize":1})");
    EXPECT_EQ(owned(bell), 1) << "the server keeps it";
    EXPECT_EQ(takeNews(), "exchange ");
    // A letter from the first request, made without a bell, would have read just like the second
    // one and would turn up here.
    expectLetter(3, 6, R"({"roleid":"5000000000"})");

    answerSwap(R"({"minorMsg":6,"listsize":5,"treasureslist":[
        {"id":"4294967303","roleid":"5000000000","treasureid":1,"swapedid":2}]})");
    EXPECT_EQ(takeNews(), "mine ");
    // Under -1 are her own offers. The answer claims 5 but brings one entry, so the size is 1.
    ASSERT_EQ(swaps->GetTreasureSwapRightListSize(-1), 1);
    EXPECT_EQ(swaps->GetTreasureSwapRightTreasrueID(-1, 0)->id, 4294967303);
    EXPECT_EQ(swaps->GetTreasureSwapRightTreasrueID(-1, 1), nullptr);

    // 4294967303 is 2^32 + 7, so an ID cut to 32 bits would match this 7.
    swaps->Request2CancelTheSwapTreasure(7); // not hers
    swaps->Request2CancelTheSwapTreasure(4294967303);
    expectLetter(3, 4, R"({"id":"4294967303","roleid":"5000000000"})");
    // Or somebody has taken it meanwhile.
    for (const char* result : {R"({"minorMsg":4,"result":0})", R"({"minorMsg":4,"result":-1})"}) {
        answerSwap(result);
        expectLetter(3, 6, R"({"roleid":"5000000000"})");
        expectLetter(4, 1, R"({"roleid":"5000000000","goodstype":1})");
    }
}

TEST_F(TreasureSwapTest, TakesWhatAnotherCaptainOffers) {
    swaps->Request2DownLoadLeftWaitSwapTreasures();
    expectLetter(3, 5, R"({"roleid":"5000000000"})");
    // The count of 3 takes in 2, 1 and 2, which makes two kinds. The 3 behind them is dropped, so
    // the flint is not on offer below.
    answerSwap(R"({"minorMsg":5,"listsize":3,"leftlist":[
        {"treasureid":2},{"treasureid":1},{"treasureid":2},{"treasureid":3}]})");
    EXPECT_EQ(takeNews(), "treasures ");
    ASSERT_EQ(swaps->GetTreasureSwapLeftListSize(), 2) << "each once, and no more than the server counts";
    EXPECT_EQ(swaps->GetTreasureSwapLeftListAtIndex(0), compass);
    EXPECT_EQ(swaps->GetTreasureSwapLeftListAtIndex(2), 0);

    swaps->Request2DownLoadWaitSwapTreasures(flint); // nobody offers one
    swaps->Request2DownLoadWaitSwapTreasures(compass);
    expectLetter(3, 2, R"({"treasureid":2,"roleid":"5000000000"})");
    EXPECT_FALSE(swaps->HasThisKindOfTreasureSwapSource(compass));
    answerSwap(R"({"minorMsg":2,"listsize":2,"treasureslist":[
        {"id":"8","roleid":"5000000000","treasureid":2,"swapedid":3},
        {"id":"9","roleid":"42","treasureid":2,"swapedid":1}]})");
    EXPECT_EQ(takeNews(), "offers ");
    EXPECT_TRUE(swaps->HasThisKindOfTreasureSwapSource(compass));
    ASSERT_EQ(swaps->GetTreasureSwapRightListSize(0), 1) << "without her own";
    EXPECT_EQ(swaps->GetTreasureSwapRightTreasrueID(0, 0)->swapedID, bell);

    treasures->addTreasureWithID(bell, 1);
    EXPECT_EQ(swaps->Request2SwapTreasure(true, 77), 0);
    EXPECT_EQ(swaps->Request2SwapTreasure(true, 9), 1);
    expectLetter(3, 3, R"({"id":"9","roleid":"42","treasureid":2,"swapedid":1,"myroleid":"5000000000"})");
    // A refusal costs no bell, but the kinds on offer are asked for again.
    answerSwap(R"({"minorMsg":3,"result":-1,"swapedid":1,"roleid":"42"})");
    EXPECT_EQ(owned(bell), 1) << "somebody was faster";
    expectLetter(3, 5, R"({"roleid":"5000000000"})");
    // Success pays the bell named by swapedid. Four letters follow, in this order: for the
    // storage, for the kinds on offer, for the offers of a bell, and a notice to captain 42.
    answerSwap(R"({"minorMsg":3,"result":0,"swapedid":1,"roleid":"42"})");
    EXPECT_EQ(owned(bell), 0);
    expectLetter(4, 1, R"({"roleid":"5000000000","goodstype":1})");
    expectLetter(3, 5, R"({"roleid":"5000000000"})");
    expectLetter(3, 2, R"({"treasureid":1,"roleid":"5000000000"})");
    expectLetter(2, 18,
                 R"({"platform_type":1,"role_id2":"42","content":)"
                 R"("Somebody has taken your swap. Drowned bell is waiting in your storage."})");
}

// She touches two offers before the server has answered.
TEST_F(TreasureSwapTest, GivesOneTreasureOnlyOnce) {
    answerSwap(R"({"minorMsg":5,"listsize":1,"leftlist":[{"treasureid":2}]})");
    answerSwap(R"({"minorMsg":2,"listsize":2,"treasureslist":[
        {"id":"8","roleid":"42","treasureid":2,"swapedid":1},
        {"id":"9","roleid":"43","treasureid":2,"swapedid":1}]})");
    treasures->addTreasureWithID(bell, 1);
    EXPECT_EQ(swaps->Request2SwapTreasure(true, 8), 1);
    // Her one bell is promised to offer 8 until the server answers, so neither a second swap nor a
    // new offer may use it. The refusal below frees it again.
    EXPECT_EQ(swaps->Request2SwapTreasure(true, 9), 0);
    swaps->RequestAddNewTreasureSwap(bell, compass);
    expectLetter(3, 3, R"({"id":"8","roleid":"42","treasureid":2,"swapedid":1,"myroleid":"5000000000"})");
    answerSwap(R"({"minorMsg":3,"result":-1})");
    expectLetter(3, 5, R"({"roleid":"5000000000"})");
    EXPECT_EQ(swaps->Request2SwapTreasure(true, 9), 1) << "she has it still";
}

TEST_F(TreasureSwapTest, FetchesTreasuresFromTheStorage) {
    // Two entries share the ID 22: the first, a compass, is kept, and the flint is left out.
    answerStorage(R"({"minorMsg":1,"result":0,"listsize":3,"goodstype":1,"goodslist":[
        {"id":"21","roleid":"5000000000","goodsid":1,"goodstype":1,"goodscnt":3,"swapcnt":1},
        {"id":"22","roleid":"5000000000","goodsid":2,"goodstype":1,"goodscnt":1,"swapcnt":1},
        {"id":"22","roleid":"5000000000","goodsid":3,"goodstype":1,"goodscnt":1,"swapcnt":1}]})");
    EXPECT_EQ(takeNews(), "storage ");
    ASSERT_EQ(storage->GetGoodsSize(Storage::treasures), 2);
    EXPECT_EQ(storage->GetGoodsAtIndex(1)->goodsID, int32_t(compass));
    EXPECT_EQ(storage->GetGoodsAtIndex(2), nullptr);

    // An ID of 0 is an empty place and sends no letter.
    storage->RequestGetGoodsFromStorage(std::array<int64_t, 8>{21, 0, 22});
    expectLetter(4, 3, R"({"roleid":"5000000000","id":"21"})");
    expectLetter(4, 3, R"({"roleid":"5000000000","id":"22"})");

    treasures->addTreasureWithID(bell, 98);
    answerStorage(R"({"minorMsg":3,"result":1,"listsize":1,"goodslist":[{"id":"21"}]})");
    EXPECT_EQ(takeNews(), "storage ") << "he may choose again";
    // A count below 0 lets no entry through, so nothing is taken and the screens hear nothing;
    // entry 21 can still be fetched afterwards.
    answerStorage(R"({"minorMsg":3,"result":0,"listsize":-5,"goodslist":[{"id":"21"}]})");
    EXPECT_EQ(owned(bell), 98);
    EXPECT_EQ(takeNews(), "");
    // Entry 21 holds 3 bells, but 98 + 3 stops at 99, and the entry leaves the storage all the
    // same. Its repetition and the unknown 77 change nothing.
    answerStorage(R"({"minorMsg":3,"result":0,"listsize":9,"goodslist":[{"id":"21"},{"id":"21"},{"id":"77"}]})");
    EXPECT_EQ(owned(bell), 99);
    EXPECT_EQ(storage->GetGoodsSize(Storage::treasures), 1);
    EXPECT_EQ(takeNews(), "storage ");

    // The notice of an empty storage comes before the usual news of the list.
    answerStorage(R"({"minorMsg":1,"result":0,"listsize":0,"goodstype":1})");
    EXPECT_EQ(storage->GetGoodsSize(Storage::treasures), 0);
    EXPECT_EQ(takeNews(), "empty storage ");
}

} // namespace
