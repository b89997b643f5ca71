/*
 * Packs a tiny world of two ports and checks both the packed result and the complaints about
 * broken tables. The fixture holds one correct sea plan and one correct set of lists as text.
 * complaintAfter changes one thing, writes both to a folder, runs the reading, the checks and the
 * packing over them, and returns what went to stderr. It also leaves the prices and the server's
 * tables in fields, so a test reads those after the call.
 */
#include <gmock/gmock.h>

#include "content/tables/packer/GameTables.h"
#include "content/tables/packer/OfferLimits.h"
#include "content/tables/packer/World.h"
#include "foundation/JsonText.h"
#include "tests/TemporaryFolder.h"

using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A sea of two ports with one ware each, and what the packer says to it. `change` puts one thing in place of
// another.
class SmallWorld : public testing::Test {
protected:
    // Each call starts again from the untouched texts, so cases don't build on one another. No
    // step is skipped after a complaint, so one change may bring several, and the result holds
    // them all.
    std::string complaintAfter(const std::string& what, const std::string& instead) {
        const std::string plan = folder.write("seas/1.txt", changed(sea, what, instead));
        folder.write("tables.txt", changed(lists, what, instead));
        testing::internal::CaptureStderr();
        Texts texts;
        // Both ports have their description here, so only a changed ID, such as 1003 for 1002,
        // makes one missing.
        texts.add("CITY_DESC_1001", "A quay.", {});
        texts.add("CITY_DESC_1002", "Another quay.", {});
        GameTables tables;
        tables.readFolder(folder.path);
        tables.check(texts);
        checkOffers(tables);
        const World world(tables, {SeaPlan::read(plan)});
        world.check();
        prices = world.priceTable();
        forServer = tables.packedForServer();
        return testing::internal::GetCapturedStderr();
    }

    // Filled anew by each complaintAfter and empty before the first.
    std::vector<std::vector<std::string>> prices;
    engine::Value forServer;

private:
    // Only the first match is replaced, and a text without a match comes back as it was. The same
    // change can therefore be offered to both files. "5000 " turns Left's development into 50000
    // and leaves the same signs within Right's 15000 alone.
    static std::string changed(std::string text, const std::string& what, const std::string& instead) {
        if (const size_t at = what.empty() ? std::string::npos : text.find(what); at != std::string::npos)
            text.replace(at, what.size(), instead);
        return text;
    }

    const TemporaryFolder folder;
    // Left and Right name each other as lanes and both stand on the chart. A case that breaks one
    // side of such a pair draws the complaint about it.
    const std::string sea = R"(
[Sea]
ID  Columns  Rows  Name
1   1        1     Pond

[Port]
Mark  City   Lanes
A     Left   B
B     Right  A

[Chart]
........
........
........
........
A......B
##....##
########
########
)";
    const std::string lists = R"(
[City]
ID    Name   Level  Development  Type  District  View  Wares
1001  Left   1      5000         1     Pond      1     Bread, Tar
1002  Right  2      15000        1     Pond      1     Bread

[Product]
ID    Name   Type  Price  Worth
1101  Bread  11    10     20
1305  Tar    13    20     20

[District]
ID  Name  Sprite
1   Pond  pond

[View]
ID  TradeX/Y
1   100/100

[Market]
ID        Value
Rise      1
Far       1000
Curve     1
Fondness  1
Whim      0

[Gift]
ID  Award
1   3 Tar, 20 coin

[LoginAward]
ID  Award
1   20 coin, 2 gold, 3 Tar

[Recharge]
ID  type  gold  Days   Award
1   0     1     month  20 coin, 2 gold, 3 Tar, 3 Bread
)";
};

// An empty `what` leaves both texts unchanged, so this is the proof that the world itself draws no
// complaint. The cases below rest on that.
TEST_F(SmallWorld, PacksAndPricesRiseWithTheWay) {
    EXPECT_THAT(complaintAfter("", ""), IsEmpty());
    ASSERT_EQ(prices.size(), 3u);
    // Both ports sell Bread, so it costs 10 in each. Tar is sold in Left only, and the way to
    // Right adds 640/1000 of its price: 20 * 1.64 = 32.8, rounded to 33.
    EXPECT_EQ(prices[1], (std::vector<std::string>{"1101", "10", "10"}));
    // Five squares lie between the berths: 640 units, at one more price for 1000.
    EXPECT_EQ(prices[2], (std::vector<std::string>{"1305", "20", "33"}));

    // The written award "3 Tar, 20 coin" keeps its order. A ware's name becomes its ID, while
    // coins carry ID 0.
    EXPECT_EQ(JsonText::pickedFromAll(forServer["Gift"][0]["Award"], "type$ id number").text(),
              R"([{"type":"goods","id":1305,"number":3},{"type":"coin","id":0,"number":20}])");
}

TEST_F(SmallWorld, SaysWhereAndWhatIsWrong) {
    const struct {
        const char* what;
        const char* instead;
        const char* complaint;
    } cases[] = {
        {"Worth", "Wroth", "tables.txt:9: error: [Product] has no column Wroth"},
        {"Bread, Tar", "Bread, Tea", "[Product] has no \"Tea\""},
        {"5000 ", "50000", "Development from"},
        {"15000        1     Pond      1     Bread", "15000        1     Pond      1     Tar", "sells no supplies"},
        {"3 Tar", "3 Tea", "\"3 Tea\" is no award"},
        {"20 coin", "coin", "\"coin\" is no award"},
        {"2 gold, 3 Tar\n", "2 gold, 3 Tar, 3 Bread\n", "the screen has room for 3"},
        {"month  20 coin", "month  3 Tar", "with 2 things among them"},
        {"[Gift]\nID  Award", "[ChallengeAward]\nID  Award", "a challenge gives coins, gold, props and parts only"},
        {"[Gift]\nID  Award\n1   3 Tar, 20 coin", "[Challenge]\nID  Name\n30  Encore", "0 rows for level 25"},
        {"1101", "4101", "an ID from 1 to 4095"},
        {"20\n1305", "20  30\n1305", "6 cells under 5 columns"},
        {"1002", "1003", "CITY_DESC_1003 is missing"},
        {"Right  A", "Right  -", "one-way sea lane"},
        {"Right  A", "Wrong  A", "Right has no port in the plan"},
        {"A......B", "A......#", "Right is missing on the chart"},
        {"........\nA......B", ".......\nA......B", "this line of the chart has 7 signs, not 8"},
        {"[Chart]\n...", "[Chart]\n222", "no way leads back from sea 2"},
        {"[Chart]\n........\n..", "[Chart]\n........\n22", "the way into sea 2 is no unbroken line"},
    };
    for (const auto& c : cases)
        EXPECT_THAT(complaintAfter(c.what, c.instead), HasSubstr(c.complaint)) << c.what << " -> " << c.instead;
}

} // namespace
