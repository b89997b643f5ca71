/*
 * Tests the officers a player employs and the guests he can hire in the pub. The fixture starts
 * from a new game and listens for salary events, which it collects in the order they come. The
 * tests change the crew and the pub through the manager and then compare names, money, loyalty or
 * counts. As the managers are singletons, a test sets up the state it depends on itself or takes
 * it from the new game.
 */
#include "model/AdjutantMgr.h"

#include <set>

#include "controller/AdjutantCommands.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/SkillTotalMgr.h"
#include "online/Collect.h"
#include "tests/model/GameTest.h"

namespace {

constexpr uint32_t medal = 5101;
constexpr int32_t lumber = 2003;

// A new game, in which the player employs nobody yet.
struct AdjutantMgrTest : GameTest, GameListener {
    AdjutantMgrTest() {
        FunctionMgr::singleton()->setOpen(Function::AdjutantSalary);
        GameController::singleton()->addObserver(ObserverKind::Adjutant, this);
    }
    void eventAdjutantDealSalary(const _GameAdjutantPaySalary& payment) override { payments.push_back(payment); }

    Adjutant* hire(const std::string& name) {
        auto fresh = std::make_unique<Adjutant>();
        fresh->setName(name);
        fresh->setSalary(100);
        fresh->setSkillIDByIndex(0, lumber);
        // The pointer is taken before the move. It stays valid as long as the crew keeps the
        // officer, since moving a unique_ptr doesn't move the object.
        Adjutant* adjutant = fresh.get();
        crew->addAdjutant(std::move(fresh));
        return adjutant;
    }
    // As the screens show them.
    std::string names() const {
        std::string all;
        // The loop relies on getting null for the first index past the end.
        for (int32_t i = 0; const Adjutant* mate = crew->playerAdjutantAtIndex(i); ++i) all += mate->getName();
        return all;
    }
    bool hasLumberSkill() const {
        // The skill is applied to a base of 1, so a result of exactly 1 means that it has no
        // effect.
        return SkillTotalMgr::singleton()->GetCalculateValueByID(lumber, 1, _CampPlayer) != 1;
    }

    AdjutantMgr* crew = AdjutantMgr::singleton();
    std::vector<_GameAdjutantPaySalary> payments;
};

TEST_F(AdjutantMgrTest, ShowsTheLeaderFirstAndThenTheLatest) {
    hire("A")->setTrade(10);
    hire("B");
    // Without a leader the latest comes first. After A is appointed by its index in this order, 1,
    // it moves to the front and the rest stay latest first.
    EXPECT_EQ(names(), "BA");
    crew->appointFleetAdjutant(1);
    EXPECT_EQ(names(), "AB");
    EXPECT_TRUE(hasLumberSkill());
    hire("C");
    EXPECT_EQ(names(), "ACB");
    // With three officers, -1 and 3 lie just outside the range. The appointment must change
    // nothing: A still leads below, as the skill shows.
    for (const int32_t wrong : {-1, 3}) {
        crew->appointFleetAdjutant(wrong);
        EXPECT_FALSE(crew->firePlayerAdjutant(wrong)) << wrong;
    }
    EXPECT_TRUE(crew->firePlayerAdjutant(2));
    EXPECT_TRUE(hasLumberSkill());
    // This dismisses the leader. The skill ends with him, because C, who has it too, doesn't take
    // his place.
    EXPECT_TRUE(crew->firePlayerAdjutant(0));
    EXPECT_FALSE(hasLumberSkill());
    EXPECT_EQ(names(), "C");
}

TEST_F(AdjutantMgrTest, UnpaidOfficersLeaveAfterFiveMonths) {
    hire("A")->setTrade(10);
    crew->appointFleetAdjutant(0);
    // Enough for one salary of 100. The remaining 50 are never paid out in part, so they are still
    // there at the end.
    player()->setMoney(150);
    hire("B");
    for (int32_t month = 0; month < 5; ++month) crew->paySalary();

    // He who leads is paid first, and the second month there is nothing left.
    std::string story;
    for (const auto& payment : payments) {
        story += StringWithFormat("%s%d:%d ", payment.name, payment.outcome, payment.loyalty);
    }
    // Each entry is name, outcome and loyalty. A paid month adds 1 and an unpaid one takes 10: A
    // goes from 51 to 11, while B falls from 40 to 0 and leaves with outcome 2 in the fifth month.
    EXPECT_EQ(story, "A0:51 B1:40 A1:41 B1:30 A1:31 B1:20 A1:21 B1:10 A1:11 B2:0 ");
    EXPECT_EQ(player()->getMoney(), 50);
    EXPECT_EQ(names(), "A");

    // The sixth month brings A from 11 to 1, which is still enough to stay and lead; the seventh
    // drives him away.
    crew->paySalary();
    EXPECT_TRUE(hasLumberSkill());
    crew->paySalary();
    EXPECT_EQ(names(), "");
    EXPECT_FALSE(hasLumberSkill());
}

TEST_F(AdjutantMgrTest, HiresForCoinsGoldOrMedals) {
    const struct {
        _AdjutantEnlistCostType cost;
        int64_t money, gold;
        int32_t medals;
    } cases[] = {
        {_AdjutantEnlistCoins, 700, 1000, 300},
        {_AdjutantEnlistGold, 1000, 720, 300},
        {_AdjutantEnlistMedals, 1000, 1000, 20},
    };
    for (const auto& c : cases) {
        // Each case starts from a reset game, so that one payment doesn't show in the next. The
        // guest costs 300 coins, 280 gold or 280 medals, and the other two balances must stay as
        // they were.
        model->resetGameData();
        player()->setMoney(1000);
        model->ChangeGold(_Add, 1000);
        player()->addMaterialProperty(medal, 300);
        crew->getCurAdjutantVec().clear();
        auto guest = std::make_unique<Adjutant>();
        guest->setID(11101);
        guest->setName("Guest");
        guest->setPrice(300);
        crew->getCurAdjutantVec().push_back(std::move(guest));

        // There is only one guest, so index 1 must hire nobody. The balances checked below also
        // prove that this attempt cost nothing.
        crew->enlistAdjutant(1, c.cost);
        EXPECT_EQ(names(), "");
        crew->enlistAdjutant(0, c.cost);
        EXPECT_EQ(names(), "Guest");
        EXPECT_EQ(crew->numOfEnlistAdjutant(), 0);
        EXPECT_EQ(player()->getMoney(), c.money) << c.cost;
        EXPECT_EQ(model->getGold(), c.gold) << c.cost;
        EXPECT_EQ(player()->getPackage().countOfPropertyWithID(medal), c.medals) << c.cost;
        EXPECT_EQ(Collect::singleton()->getCollectionMaps().adjutants[11101].name, "Guest");
    }
}

TEST_F(AdjutantMgrTest, RareGuestsStayForTheirDays) {
    AdjutantMgr::List& pub = crew->getCurAdjutantVec();
    ASSERT_EQ(pub.size(), 4u);
    pub[1]->setID(21313);
    pub[1]->setRefreshRetainDays(2);
    const Adjutant* rare = pub[1].get();
    crew->refresh(_AdjutantRefreshFree);
    // The rare guest is the same object as before, now moved to the front, and he fills one of the
    // four places instead of adding a fifth.
    EXPECT_EQ(pub[0].get(), rare);
    EXPECT_EQ(pub.size(), 4u);

    crew->reduceAdjutantRetainDays();
    EXPECT_EQ(pub.size(), 4u);
    // His two days are over, so he leaves. His place stays empty until the next refresh.
    crew->reduceAdjutantRetainDays();
    EXPECT_EQ(pub.size(), 3u);
}

TEST_F(AdjutantMgrTest, RareGuestsComeToThoseWhoPayOften) {
    // How often he has paid today, and how many rare guests come to 5,000 such captains.
    const struct {
        int64_t paid;
        int32_t rare, about;
    } cases[] = {
        {9, 3, 4},
        {10, 14, 8},
        {30, 30, 11},
        {100, 595, 80},
    };
    for (const auto& c : cases) {
        int32_t rare = 0;
        for (int32_t i = 0; i < 5000; ++i) {
            // Set again before each refresh, so that all 5000 draws are made with the same number
            // of payments.
            crew->setRefreshCount(c.paid);
            crew->refresh(_AdjutantRefreshGold);
            rare += crew->getCurAdjutantVec()[0]->isRare();
        }
        // The draws are random, so a margin is allowed: for 100 payments, from 515 to 675 rare
        // guests in 5000 pass.
        EXPECT_NEAR(rare, c.rare, c.about) << c.paid;
    }
}

TEST_F(AdjutantMgrTest, NoGuestLooksLikeAnotherOrLikeTheCrew) {
    hire("A")->setID(11101);
    for (int32_t i = 0; i < 50; ++i) {
        crew->refresh(_AdjutantRefreshFree);
        std::set<uint32_t> faces{11101};
        for (const auto& guest : crew->getCurAdjutantVec()) faces.insert(guest->getID());
        // The crew's face and four guests make five. A set drops repeats, so any two alike would
        // leave fewer; 50 rounds give chance many tries.
        EXPECT_EQ(faces.size(), 5u);
    }
}

TEST_F(AdjutantMgrTest, GuestsOfTheEastHaveNamesOfTheirOwn) {
    const engine::Value::Dict courtLady{{"ID", "21257"}, {"LiveArea", "2"}};
    crew->initWithData(engine::Value::Dict{{"Adjutant", engine::Value::List{courtLady}}});
    std::multiset<std::string> names;
    crew->refresh(_AdjutantRefreshFree);
    for (int32_t i = 0; i < 10; ++i) {
        for (const auto& guest : crew->getAdjutantVec(_AdjLiveAreaEast)) names.insert(guest->getName());
        // Clearing the list lets RefreshAdj fill it with four new guests, so ten rounds give 40
        // names. The multiset keeps repeats, which the set below then removes.
        crew->getAdjutantVec(_AdjLiveAreaEast).clear();
        crew->RefreshAdj(_AdjutantRefreshFree, _AdjLiveAreaEast);
    }
    // 39 names for 40 guests.
    EXPECT_EQ(names.size(), 40u);
    EXPECT_EQ(std::set(names.begin(), names.end()).size(), 39u);
    // Nobody is at home in the west any more.
    EXPECT_TRUE(crew->getAdjutantVec(_AdjLiveAreaWest).empty());
}

} // namespace
