/*
 * Checks how the single levels of the challenge are won, lost or kept going. A case enters a level
 * through fight, changes the battlefield by hand, and then calls the level's own hook for the
 * event: TurnOver, LeaveBattle, DeadinBattleSelf or a frame. The battle scene is a singleton that
 * these cases share, so a level that is still on has to be left before the next one is entered.
 */
#include "battle/BattleChallenge.h"

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "tests/battle/LevelTest.h"

namespace {

struct BattleChallengeTest : LevelTest {
    // With so many ships of his own.
    Challenge& fight(uint32_t id, int32_t ships = 2) {
        const Ship ship(134012);
        // One ship is handed over in any case, the second and third only when asked for, so a
        // number above 3 brings no more than 3.
        levels->generateDict(nullptr, &ship, ships > 1 ? &ship : nullptr, ships > 2 ? &ship : nullptr);
        Challenge& level = *enter(id);
        // The tables enter the same level several times; an earlier victory must not count for the
        // next case.
        level.successCount = 0;
        return level;
    }
    BattleShip& own(int32_t slot) const { return *battle->GetBattleShip(_CampPlayer, slot); }
    BattleShip& enemy(int32_t slot) const { return *battle->GetBattleShip(_CampEnemy, slot); }
    // Sets hull, state and the count of the destroyed together, because the levels look at more
    // than one of them. No shot is fired and no turn is played for it.
    void sink(int32_t slot) const {
        enemy(slot).hull = 0;
        enemy(slot).state = BattleShip::sunk;
        battle->enemiesDestroyed += 1;
    }
    // Turn and outcome must be in place before TurnOver, which judges by them. There has to be a
    // current level: once one has ended, getCurChallenge gives null and this must not be called
    // again.
    void endTurn(int32_t turn, _BattleOverType outcome = _OverNotYet) const {
        battle->turns = turn;
        battle->over = outcome;
        levels->getCurChallenge()->TurnOver();
    }

    BattleScene* battle = BattleScene::singleton();
};

TEST_F(BattleChallengeTest, EachLevelEndsAsItsRulesSay) {
    // The outcome is what the battle itself would say, the result what the level makes of it. In
    // level 19 the battle is won with nine sunk, yet the level goes on until the tenth; in level
    // 21 nobody needs to be beaten, and the tenth turn wins unless the player has lost.
    const struct {
        uint32_t id;
        const char* situation;
        int32_t turn;
        _BattleOverType outcome;
        int32_t sunk;
        const char* result;
    } cases[] = {
        {6, "the thief is sunk", 5, _OverWon, 1, "won"},
        {6, "and so is the captain", 5, _OverLost, 1, "lost"},
        {6, "it goes on", 99, _OverNotYet, 0, "still on"},
        {6, "a hundred turns", 100, _OverDrawn, 0, "lost"},
        {11, "the third of four turns", 3, _OverNotYet, 0, "still on"},
        {11, "the fourth", 4, _OverNotYet, 0, "lost"},
        {12, "sunk with its crew", 4, _OverWon, 1, "lost"},
        {19, "nine of ten", 20, _OverWon, 9, "still on"},
        {19, "all ten", 20, _OverWon, 10, "won"},
        {20, "others are still to come", 1, _OverWon, 1, "still on"},
        {20, "all three", 4, _OverWon, 3, "won"},
        {21, "nine turns of ten", 9, _OverWon, 7, "still on"},
        {21, "ten", 10, _OverNotYet, 0, "won"},
        {21, "ten, but nobody is left", 10, _OverLost, 0, "lost"},
        {22, "ten of eleven", 9, _OverWon, 10, "still on"},
        {23, "somebody else will come", 9, _OverWon, 1, "still on"},
        {27, "seven hunters", 9, _OverNotYet, 7, "won"},
        {29, "all three", 6, _OverWon, 3, "won"},
    };
    for (const auto& c : cases) {
        Challenge& level = fight(c.id);
        // Set outright and not through sink, so the enemies of the case are still afloat and the
        // count alone speaks.
        battle->enemiesDestroyed = c.sunk;
        endTurn(c.turn, c.outcome);
        EXPECT_EQ(resultOf(level), c.result) << c.id << ": " << c.situation;
        const bool goesOn = levels->getCurChallenge();
        EXPECT_EQ(battle->active, goesOn) << c.id << ": " << c.situation;
        // A level that has ended is no longer current and needs no exit.
        if (!goesOn) continue;
        EXPECT_EQ(battle->getPhase(), _BattleOrders) << c.id;
        // Even where the case came in as won, the outcome is taken back, or the next turn would
        // begin in a finished battle.
        EXPECT_EQ(battle->over, _OverNotYet) << c.id;
        levels->exitChallenge(c.id);
    }
}

TEST_F(BattleChallengeTest, TheBankIsBoarded) {
    Challenge& level = fight(12);
    // Her hull is whole and only the crew is gone. The table above has the same level, turn and
    // outcome with the ship counted as sunk, and there it is lost.
    enemy(0).sailors = 0;
    endTurn(4, _OverWon);
    EXPECT_EQ(resultOf(level), "won");
}

TEST_F(BattleChallengeTest, WhoLeavesTheFieldMayDecideIt) {
    const struct {
        uint32_t id;
        _CampType camp;
        int32_t slot;
        const char* result;
    } cases[] = {
        {6, _CampEnemy, 0, "lost"},       {8, _CampPlayer, 0, "still on"},  {8, _CampPlayer, 1, "won"},
        {13, _CampEnemy, 0, "still on"},  {13, _CampPlayer, 0, "still on"}, {24, _CampPlayer, 0, "lost"},
        {24, _CampPlayer, 1, "still on"}, {24, _CampEnemy, 1, "lost"},      {26, _CampPlayer, 0, "lost"},
        {29, _CampPlayer, 2, "won"},
    };
    for (const auto& c : cases) {
        // Level 8 gets a single ship of the player's, so slot 1 is not one he brought: she wins
        // the level by leaving, while his own flagship in slot 0 doesn't end it.
        Challenge& level = fight(c.id, c.id == 8 ? 1 : 2);
        level.LeaveBattle(battle->GetBattleShip(c.camp, c.slot));
        EXPECT_EQ(resultOf(level), c.result) << c.id << ": " << c.camp << "/" << c.slot;
        levels->exitChallenge(c.id);
    }
}

TEST_F(BattleChallengeTest, TheBackDoorIsBelow) {
    const struct {
        engine::Point place;
        // The height decides: at x 3255 the ship wins by leaving at y 2800 and loses at 3200.
        // Smaller y is further down.
        const char* result;
    } cases[] = {{{2741, 2700}, "won"}, {{3255, 2800}, "won"}, {{3255, 3200}, "lost"}, {{2741, 3680}, "lost"}};
    for (const auto& c : cases) {
        Challenge& level = fight(25);
        own(0).position = c.place;
        level.LeaveBattle(&own(0));
        EXPECT_EQ(resultOf(level), c.result) << c.place.x << "/" << c.place.y;
    }
}

TEST_F(BattleChallengeTest, TheFlagshipReachesTheZone) {
    Challenge& level = fight(18, 1);
    endTurn(1);
    EXPECT_EQ(resultOf(level), "still on");
    // Being in the zone is noticed when the turn ends, so the same ship is judged twice, before
    // and after she is moved there.
    own(0).position = battle->zone.middle();
    endTurn(2);
    EXPECT_EQ(resultOf(level), "won");
}

TEST_F(BattleChallengeTest, TheEscortedShipHasAPlaceOfItsOwn) {
    for (const int32_t ships : {1, 2}) {
        Challenge& level = fight(20, ships);
        const BattleShip* escort = battle->GetProtectShip();
        ASSERT_TRUE(escort);
        EXPECT_EQ(escort->id, 124011u);
        // Slots count from 0, so the escorted ship stands right behind the player's own: slot 1
        // after one ship, slot 2 after two.
        EXPECT_EQ(escort->slot, ships);
        // The tide has moved the field for the second attempt.
        EXPECT_EQ(escort->position, ships == 1 ? engine::Point(660, 1950) : engine::Point(660, 1900));
        level.finish(false);
        frame();
    }
    Challenge& level = fight(29, 1);
    // With one ship of his own the player's flagship is in slot 0 and the escorted one in slot 1;
    // the loss of the first is borne, that of the second is not.
    level.DeadinBattleSelf(&own(0));
    EXPECT_EQ(resultOf(level), "still on");
    level.DeadinBattleSelf(&own(1));
    EXPECT_EQ(resultOf(level), "lost");
}

TEST_F(BattleChallengeTest, OthersComeForThoseWhoAreSunk) {
    const struct {
        uint32_t id;
        int32_t slot;
        // The ships that take over the slot, in the order of their coming. In level 21 the first
        // to go down is followed by 123008, the next two by 124011.
        std::vector<uint32_t> ships;
    } cases[] = {
        {19, 2, {534042, 534042}},         {21, 0, {123008, 124011, 124011}},
        {22, 1, {244017, 244017}},         {24, 0, {532084, 532084, 533085, 533085}},
        {24, 1, {533085, 534086, 534086}},
    };
    for (const auto& c : cases) {
        Challenge& level = fight(c.id);
        const uint16_t flags = enemy(c.slot).flags;
        // The total grows by the hull of each newcomer and nothing is taken off for the sunk, so
        // it stays the sum of all who have taken part.
        const int64_t hulls = battle->side(_CampEnemy).totalDurable;
        int64_t added = 0;
        for (const uint32_t ship : c.ships) {
            sink(c.slot);
            endTurn(1);
            EXPECT_TRUE(enemy(c.slot).isAlive());
            EXPECT_EQ(enemy(c.slot).id, ship) << c.id;
            EXPECT_EQ(enemy(c.slot).flags, flags);
            added += enemy(c.slot).hull;
        }
        EXPECT_EQ(battle->side(_CampEnemy).totalDurable, hulls + added) << c.id;
        levels->exitChallenge(level.id);
    }
}

TEST_F(BattleChallengeTest, SomeComeLater) {
    fight(29);
    for (int32_t turn = 1; turn <= 3; ++turn) {
        endTurn(turn);
        // One more enemy comes at the end of the first turn and of the second, then no more: 2, 3
        // and 3 are afloat.
        EXPECT_EQ(battle->side(_CampEnemy).live().size(), size_t(std::min(turn + 1, 3)));
    }
    EXPECT_EQ(enemy(1).id, 534109u);
    EXPECT_EQ(enemy(2).id, 534110u);
    EXPECT_TRUE(enemy(2).flags & _HuntsProtected);
}

TEST_F(BattleChallengeTest, StrangersComeOneByOneUntilTheTimeIsUp) {
    Challenge& level = fight(23, 1);
    for (int32_t turn = 1; turn <= 9; ++turn) {
        // Whoever is afloat is sunk, in whichever slot he came. The turn then ends as won, and
        // still one new stranger must be there.
        for (int32_t slot = 0; slot < 3; ++slot)
            if (enemy(slot).isAlive()) sink(slot);
        endTurn(turn, _OverWon);
        EXPECT_EQ(battle->side(_CampEnemy).live().size(), 1u);
    }
    // After the ninth turn the level runs on by frames: 179 are not enough, the 180th wins it.
    frame(179);
    EXPECT_EQ(resultOf(level), "still on");
    frame(1);
    EXPECT_EQ(resultOf(level), "won");
}

} // namespace
