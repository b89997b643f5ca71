/*
 * Asks the server for its tables of goods, boxes, draws and VIP terms as a game would, and checks
 * that their entries agree with each other and with the game's texts. The numbers expected here
 * are those of the tables, so a deliberate change to a table needs a change here too.
 */
#include <map>

#include "foundation/StringsFile.h"
#include "platform/engine/Files.h"
#include "tests/server/Harbour.h"

using engine::Value;

// The tables are edited by hand, and the game believes what they say.

TEST_F(Harbour, SellsWhatTheGameHasNamesFor) {
    // If the texts can't be read, the table is empty and the goods fail by name below.
    const auto texts =
        StringsFile::parse(engine::Files::readPath(built("pack/data/other/Localizable.strings")).value_or(""));
    Captain ann = captain("ann");
    const Value shop = ann.ask(18, 1);
    EXPECT_EQ(shop["count"].toInt(), int32_t(shop["goodslist"].size()));
    std::map<std::string, int32_t> kinds;
    for (const Value& goods : shop["goodslist"].list()) {
        EXPECT_TRUE(texts.contains(goods["goods_name"].text())) << goods["goods_name"].text();
        EXPECT_GT(goods["description"].text().size(), 0u) << goods["goods_name"].text();
        EXPECT_EQ(goods["payment"].text() == "1", goods["shelf"].text() == "2");
        // Counted by shelf and type: {"2:1", 4} means four goods of type 1 on shelf 2.
        ++kinds[goods["shelf"].text() + ":" + goods["goods_type"].text()];
    }
    EXPECT_EQ(kinds, (std::map<std::string, int32_t>{
                         {"0:1", 3}, {"1:1", 3}, {"1:10", 2}, {"1:6", 1}, {"2:1", 4}, {"2:6", 1}}));
}

TEST_F(Harbour, FillsBoxesAndDraws) {
    Captain ann = captain("ann");
    const Value box = ann.ask(14, 1, {{"NULL", "NULL"}})["list"];
    ASSERT_EQ(box["openlimit"].size(), 4u);
    // Chances are added up by kind of reward and level of box. Four kinds on four levels make 16
    // sums, and each must come to 1000.
    std::map<std::string, int32_t> sums;
    for (const Value& award : box["openresult"].list())
        for (size_t level = 0; level < 4; ++level)
            sums[award["rewardtype"].text() + "/" + std::to_string(level)] +=
                award["probabilitylist"][level]["probability"].toInt();
    EXPECT_EQ(sums.size(), 16u);
    for (const auto& [place, sum] : sums) EXPECT_EQ(sum, 1000) << place;

    const Value boxes = ann.ask(14, 3, {{"NULL", "NULL"}})["list"];
    ASSERT_EQ(boxes.size(), 4u);
    for (const Value& one : boxes.list()) EXPECT_EQ(one.size(), 8u);

    for (int32_t level = 1; level <= 24; ++level) {
        const std::string weight = "challenge_" + std::to_string(level);
        const Value awards = ann.ask(6, 2, {{"challengeID", level}})["awardlist"];
        int32_t drawn = 0;
        // Counts the awards that can be drawn at this level, not their weights.
        for (const Value& award : awards.list()) drawn += award[weight].toInt() > 0;
        EXPECT_EQ(drawn, 14) << "level " << level;
    }
    // Even an empty list of awards gets its one answer.
    EXPECT_EQ(ann.hear(14, 2, {{"RoleID", ann.number()}, {"awards", std::vector<JsonText>()}}).size(), 1u);
}

TEST_F(Harbour, PushesTheTermsOfVipLevelsAndFunds) {
    Captain ann = captain("ann");
    std::map<int32_t, Value> heard;
    // One request brings several frames. They are kept under class * 100 + command, so 2501 is
    // class 25, command 1.
    for (const auto& frame : ann.hear(17, 4, {{"roleid", ann.number()}}))
        heard[frame.messageClass * 100 + frame.command] = frame.body;
    EXPECT_EQ(heard[2501]["vipdata"]["isOpen"].text(), "1");
    EXPECT_EQ(heard[2501]["vipdata"]["vipGoldNeed"]["6"].text(), "3500");
    EXPECT_EQ(heard[3001]["list"]["3"]["gold_price"].text(), "300");
    EXPECT_EQ(heard[1608]["list"].size(), 9u);
}
