/*
 * Lets captains swap treasures over a common board, with messages of class 3 for the offers and
 * class 4 for the storage. An offer is put up, another captain reads it from the board, and
 * takes() turns that entry into the claim. Swapped and withdrawn treasures land in storage, which
 * stored() lists. Around each good message the tests send forged, foreign and repeated ones, which
 * must be refused with "-1" and change nothing.
 */
#include "tests/server/Harbour.h"

using engine::Value;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int32_t bell = 1, compass = 2, crown = 19;

class Treasures : public Harbour {
protected:
    // All answers come under command 0.
    static Value ask(Captain& captain, int32_t messageClass, int32_t command, JsonText body) {
        const auto frames = captain.hear(messageClass, command, body);
        EXPECT_EQ(frames.size(), 1u);
        EXPECT_EQ(frames[0].command, 0);
        // As the frame itself says 0, the command that was asked must come back in minorMsg.
        EXPECT_EQ(frames[0].body["minorMsg"].toInt(), command);
        return frames[0].body;
    }
    static Value offer(Captain& captain, int32_t treasure, int32_t wanted) {
        return ask(captain, 3, 1, {{"roleid", captain.role}, {"treasureid", treasure}, {"swapedid", wanted}});
    }
    static Value offers(Captain& captain, int32_t treasure) {
        return ask(captain, 3, 2, {{"treasureid", treasure}, {"roleid", captain.role}})["treasureslist"];
    }
    // The roleid in the claim stays that of the captain who made the offer, so the taker goes
    // under a name of her own. The two arguments can be bent apart, to claim an offer that was
    // changed after it was read.
    static JsonText takes(const Captain& taker, const Value& offer) {
        JsonText body = JsonText::picked(offer, "id$ roleid$ treasureid swapedid");
        body.add("myroleid", taker.role);
        return body;
    }
    // Each string is the treasure and how often it was swapped: "1/1" is a bell that has changed
    // hands, "1/0" one that came back unswapped.
    static std::vector<std::string> stored(Captain& captain) {
        const Value answer = ask(captain, 4, 1, {{"roleid", captain.role}, {"goodstype", 1}});
        std::vector<std::string> treasures;
        for (const Value& thing : answer["goodslist"].list())
            treasures.push_back(thing["goodsid"].text() + "/" + thing["swapcnt"].text());
        return treasures;
    }

    Captain ann = captain("ann"), bob = captain("bob"), cat = captain("cat");
};

} // namespace

TEST_F(Treasures, ChangeHandsOnce) {
    EXPECT_EQ(offer(ann, bell, compass)["myrequestionsize"].text(), "1");
    EXPECT_EQ(offer(ann, bell, crown)["result"].text(), "-1") << "nobody swaps these";
    const Value left = ask(bob, 3, 5, {{"roleid", bob.role}})["leftlist"];
    ASSERT_EQ(left.size(), 1u);
    EXPECT_EQ(left[0]["treasureid"].toInt(), bell);
    EXPECT_EQ(offers(ann, bell).size(), 0u) << "her own";

    const Value board = offers(bob, bell);
    ASSERT_EQ(board.size(), 1u);
    Value changed = board[0];
    changed.set("treasureid", Value(crown));
    // The three refused claims must leave the offer standing, for the same entry is taken with
    // success right after them.
    EXPECT_EQ(ask(bob, 3, 3, takes(bob, changed))["result"].text(), "-1") << "that is not on offer";
    EXPECT_EQ(ask(ann, 3, 3, takes(ann, board[0]))["result"].text(), "-1") << "her own offer";
    EXPECT_EQ(ask(cat, 3, 3, takes(bob, board[0]))["result"].text(), "-1") << "in another's name";

    const Value taken = ask(bob, 3, 3, takes(bob, board[0]));
    EXPECT_EQ(taken["roleid"].text(), ann.role);
    EXPECT_EQ(taken["swapedid"].toInt(), compass);
    EXPECT_EQ(ask(cat, 3, 3, takes(cat, board[0]))["result"].text(), "-1") << "gone";
    // Bob has the bell that was offered, ann the compass she wanted. Cat, who came too late, has
    // nothing.
    EXPECT_THAT(stored(bob), ElementsAre("1/1"));
    EXPECT_THAT(stored(ann), ElementsAre("2/1"));
    EXPECT_THAT(stored(cat), IsEmpty());
}

TEST_F(Treasures, ComeBackToTheirOwner) {
    for (int32_t i = 0; i < 8; ++i) offer(ann, bell, compass);
    EXPECT_EQ(offer(ann, bell, compass)["result"].text(), "-1") << "the board has room for eight";
    const Value own = ask(ann, 3, 6, {{"roleid", ann.role}})["treasureslist"];
    ASSERT_EQ(own.size(), 8u);
    const std::string id = own[0]["id"].text();
    EXPECT_EQ(ask(bob, 3, 4, {{"id", id}, {"roleid", bob.role}})["result"].text(), "-1") << "another's offer";
    // The first withdrawal succeeds, the second finds the offer gone. So one bell goes back to
    // storage and not two.
    EXPECT_EQ(ask(ann, 3, 4, {{"id", id}, {"roleid", ann.role}})["result"].text(), "0");
    EXPECT_EQ(ask(ann, 3, 4, {{"id", id}, {"roleid", ann.role}})["result"].text(), "-1") << "withdrawn already";
    EXPECT_THAT(stored(ann), ElementsAre("1/0"));

    const auto takeOut = [](Captain& captain) {
        // The fixed id serves because a single thing has been stored in this test, and the answer
        // to the second ann confirms it.
        return ask(captain, 4, 3, {{"roleid", captain.role}, {"id", "1"}});
    };
    EXPECT_EQ(takeOut(bob)["result"].text(), "-1") << "another's storage";
    // Storage belongs to the captain and not to her connection: what is taken out here is gone for
    // the first one too.
    Captain again = captain("ann");
    EXPECT_EQ(takeOut(again)["goodslist"][0]["id"].text(), "1");
    EXPECT_EQ(takeOut(ann)["result"].text(), "-1") << "taken out already";
    EXPECT_THAT(stored(ann), IsEmpty());
}
