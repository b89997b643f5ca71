/*
 * Uploads records and reads the boards back as the game would. A board is squeezed into four short
 * texts, so that a whole answer can be compared at once. The names that nobody here uploads are
 * the server's own.
 */
#include "tests/server/Harbour.h"

using engine::Value;
using testing::ElementsAre;

TEST_F(Harbour, RanksCaptainsByTheirLastUpload) {
    Captain ann = captain("ann"), bob = captain("bob");
    const auto upload = [](Captain& captain, int32_t riches) {
        captain.ask(10, 6,
                    {{"RoleID", captain.role},
                     {"riches", riches},
                     {"challenge_score", riches / 200'000},
                     {"adjutant_name", "<b>"}});
    };
    const auto board = [](Captain& captain, int32_t type) {
        const Value answer = captain.ask(12, 1, {{"type", type}, {"RoleID", captain.number()}});
        // First the count, then rank and name of each entry, the asker's own at the front. So
        // "11", "1ann" means eleven on the board and ann first, and rank 0 is for one who isn't on
        // it.
        std::vector<std::string> places{answer["count"].text()};
        for (const Value& entry : answer["list"].list())
            places.push_back(entry["rank"].text() + entry["name"].text());
        // Cuts long boards and fills short ones with empty texts.
        places.resize(4);
        return places;
    };
    upload(ann, 20'000'000);
    EXPECT_THAT(board(ann, 1), ElementsAre("11", "1ann", "1ann", "2Aunt Periwinkle"));
    EXPECT_THAT(board(bob, 1), ElementsAre("11", "0bob", "1ann", "2Aunt Periwinkle")) << "he has uploaded nothing";
    upload(bob, 30'000'000);
    EXPECT_THAT(board(ann, 1), ElementsAre("12", "2ann", "1bob", "2ann"));
    EXPECT_THAT(board(ann, 6), ElementsAre("12", "11ann", "1Old Ferro", "")) << "only the best";
    EXPECT_THAT(board(ann, 8), ElementsAre("10", "0ann", "1Aunt Periwinkle", "2Old Ferro"));
    // Nobody may ask in another's name.
    EXPECT_EQ(bob.ask(12, 1, {{"type", 1}, {"RoleID", ann.number()}})["result"].text(), "-1");

    const Value officers = ann.ask(12, 1, {{"type", 4}, {"RoleID", ann.number()}})["list"];
    EXPECT_EQ(officers[0]["adjutant_name"].text(), "‹b>");
    EXPECT_EQ(officers[1]["adjutant_score"].text(), "503");
}
