/*
 * Tests how timed buffs are bought, run down and saved by the BuffSkillMgr singleton. The fixture
 * clears it, puts 100 into each of three purses and feeds it a server reply with four offers, so
 * the tests start alike. Buffs are then bought by id and read back as text through left(). They
 * run down in three ways: by game days, by the engine's clock and by counted battles.
 */
#include "battle/BuffSkillMgr.h"

#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "foundation/JsonObject.h"
#include "model/Player.h"
#include "model/Time.h"
#include "tests/model/GameTest.h"
#include "world/MyPlayer.h"

namespace {

using engine::Value;

// In seconds, and 64 bits wide because four days in microseconds, 345'600'000'000, would overflow
// 32.
constexpr int64_t day = 86'400;
enum : int32_t { seaLegs = 1, lateTide, warPaint, gone };

// Somebody who can buy all that the server offers.
struct BuffSkillTest : GameTest {
    BuffSkillTest() {
        buffs->clear();
        FunctionMgr::singleton()->switchByName("buff-all");
        model->setGold(100);
        player()->setPrestige(100);
        player()->setMoney(100);
        // All cost 30 and last for 2 units. The payment picks the purse, term the unit of time,
        // and type whether attack is added as it is or multiplied by the value asked about.
        const auto offer = [](int32_t id, const char* payment, const char* term, const char* type) {
            return Value::Dict{{"id", std::to_string(id)}, {"payment", payment}, {"price", "30"},
                               {"effect_type", term},      {"effect_val", "2"},  {"addtion_type", type},
                               {"attack", "0.5"},          {"defense", "-1"},    {"speed", "10"},
                               {"title", "Wind"},          {"desc", "It blows"}};
        };
        answer(20, 1,
               {{"buffskills", Value::List{offer(seaLegs, "0", "0", "1"), offer(lateTide, "1", "1", "0"),
                                           offer(warPaint, "2", "2", "0"), offer(gone, "7", "0", "0")}}});
    }
    ~BuffSkillTest() override { buffs->clear(); }
    std::string left(int32_t id) const { return buffs->lookUpBuffById(id)->getStatusSting(); }

    BuffSkillMgr* buffs = BuffSkillMgr::singleton();
};

TEST_F(BuffSkillTest, ArePaidInTheirOwnMoneyAndSumUp) {
    EXPECT_EQ(buffs->getBuffIds(), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(buffs->getAddtionAttack(200), 0);
    const int32_t speed = model->getMyPlayer()->getSpeed();
    for (const int32_t id : {seaLegs, lateTide, warPaint}) EXPECT_EQ(buffs->buyBuffSkill(id), 0) << id;
    EXPECT_EQ(buffs->buyBuffSkill(gone), 4) << "with no money that we know";
    EXPECT_EQ(model->getGold(), 70);
    EXPECT_EQ(player()->getPrestige(), 70);
    EXPECT_EQ(player()->getMoney(), 70);

    // seaLegs adds its plain 0.5; the other two add 0.5 times the 200 passed in, 100 each, which
    // makes 200.5.
    EXPECT_EQ(buffs->getAddtionAttack(200), 0.5f + 100 + 100);
    EXPECT_EQ(buffs->getAddtionDefense(200), 0);
    EXPECT_GT(model->getMyPlayer()->getSpeed(), speed);

    // One short of the price. Each purse has its own refusal code, which here equals the id, and
    // nothing may be taken: three times 29 is the 87 below.
    model->setGold(29);
    player()->setPrestige(29);
    player()->setMoney(29);
    for (const int32_t id : {seaLegs, lateTide, warPaint}) {
        const int32_t shortOf[] = {0, 1, 2, 3};
        EXPECT_EQ(buffs->buyBuffSkill(id), shortOf[id]);
    }
    EXPECT_EQ(model->getGold() + player()->getPrestige() + player()->getMoney(), 87);
}

TEST_F(BuffSkillTest, LastForDaysAtSeaForRealDaysAndForBattles) {
    // lateTide is bought twice while it runs, and the two terms add up to 4 days.
    for (const int32_t id : {seaLegs, lateTide, warPaint, lateTide}) buffs->buyBuffSkill(id);
    EXPECT_EQ(left(seaLegs), "Game days: 2");
    EXPECT_EQ(left(lateTide), "Days: 5") << "the day under way counts, for the first second twice";
    EXPECT_EQ(left(warPaint), "Battles: 2");

    int over = 0;
    // Only its address matters, as the key of the handler. The handler refers to over, so it has
    // to be removed before this function ends.
    const int consumer = 0;
    EngineExtension::singleton()->registerConsumerForMsg(
        &consumer, [&](int32_t, const engine::Object*) { return ++over > 0; }, messageBuffOver);
    model->getTime()->addDay();
    buffs->addBattleCount();
    // All but the last second of the four days. The 3 seconds added later carry the clock 2
    // seconds past the end.
    engine::Clock::advance(4 * day * 1'000'000 - 1'000'000);
    GameController::singleton()->updateAlways(0);
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(left(seaLegs) + left(lateTide) + left(warPaint), "Game days: 1Days: 1Battles: 1");
    EXPECT_EQ(over, 0);

    model->getTime()->addDay();
    buffs->addBattleCount();
    engine::Clock::advance(3'000'000);
    GameController::singleton()->updateAlways(0);
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(left(seaLegs) + left(lateTide) + left(warPaint), "");
    EXPECT_EQ(over, 2) << "the screens have counted the battles themselves";
    BWRemoveConsumer(&consumer);

    buffs->buyBuffSkill(warPaint);
    EXPECT_EQ(left(warPaint), "Battles: 2") << "a new one begins anew";
}

TEST_F(BuffSkillTest, RestDuringChallenges) {
    buffs->buyBuffSkill(warPaint);
    Challenge level(6);
    ChallengeController::singleton()->setCurChallenge(&level);
    buffs->addBattleCount();
    EXPECT_EQ(buffs->getAddtionAttack(200), 0);
    EXPECT_TRUE(buffs->getBuffIds().empty());
    // level lives on the stack, so the controller must let go of it before the test ends. The
    // battle counted meanwhile took nothing from the 2.
    ChallengeController::singleton()->setCurChallenge(nullptr);
    EXPECT_EQ(left(warPaint), "Battles: 2");
}

TEST_F(BuffSkillTest, ComeBackWithTheRecord) {
    buffs->buyBuffSkill(warPaint);
    EXPECT_EQ(buffs->saveBuffSkill().text(), R"([{"id":3,"status":0,"accumulate":2}])");
    buffs->clear();
    EXPECT_EQ(buffs->saveBuffSkill().text(), "[]");
    constexpr int32_t forgotten = 9;
    // accumulate is the whole term and status the part used up, so 2 less 1 leaves one battle. The
    // record doesn't say what is counted; that comes from the offer, which clear() has left in
    // place.
    buffs->loadBuffSkill(Value::List{Value::Dict{{"id", "3"}, {"status", "1"}, {"accumulate", "2"}},
                                     Value::Dict{{"id", "9"}, {"status", "0"}, {"accumulate", "5"}}});
    EXPECT_EQ(left(warPaint), "Battles: 1");
    EXPECT_EQ(buffs->lookUpBuffById(forgotten), nullptr);
    EXPECT_EQ(buffs->buyBuffSkill(forgotten), 4) << "the server sells it no more";
}

// He has only looked at the launch screen, and the server lists them when he plays.
TEST_F(BuffSkillTest, StayInTheRecordBeforeTheServerHasListedThem) {
    buffs->buyBuffSkill(warPaint);
    const std::string saved = buffs->saveBuffSkill().text();
    JsonObject record;
    record.parseJson(saved);
    // A second manager without any offers, as after a new start. It must write back entries that
    // it can't match yet, or an early save would lose what was paid for.
    BuffSkillMgr nextStart;
    nextStart.loadBuffSkill(record.parsedArray);
    EXPECT_EQ(nextStart.saveBuffSkill().text(), saved);
    nextStart.clear();
    EXPECT_EQ(nextStart.saveBuffSkill().text(), "[]");
}

} // namespace
