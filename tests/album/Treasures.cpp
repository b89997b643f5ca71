/*
 * Walks through the treasure cabinet of a running game and saves a picture of each state. A Room
 * pairs a name with the function that plays it: begin leads from a new game into the cabinet, open
 * changes the tab, and reply puts in what the server would answer. The steps of a room build on
 * one another, as treasures, tab and selection carry over, so a step that is moved or dropped
 * changes the pictures after it.
 */
#include "model/Player.h"
#include "model/TreasureMgr.h"
#include "tests/album/Album.h"

// The treasure cabinet, and the harbour that answers when captains swap.

namespace {

constexpr int64_t me = 1000, neighbour = 104'233;
constexpr engine::Point drawer{40, 46}, cabinet{42, 298}, close{893, 530};

void own(uint32_t from, uint32_t to) {
    // The second argument goes round from 1 to 4: ids 1, 2, 3 and 4 get 2, 3, 4 and 1. With from
    // above to, as in begin(album, 0), nothing is added.
    for (uint32_t id = from; id <= to; ++id) TreasureMgr::singleton()->addTreasureWithID(id, 1 + id % 4);
}

// The notices of all that is new have gone.
void begin(Album& album, uint32_t treasures) {
    album.beginGame([treasures] {
        // The board tells the player's own offers by this id, so it has to be the role that
        // showBoard puts into them.
        player().setRoleID(me);
        own(1, treasures);
    });
    album.play(8);
    album.tap(drawer);
    album.play(0.5f);
    album.tap(cabinet);
    album.play(1);
}

void open(Album& album, const char* tab) {
    album.press(tab);
    album.play(1);
}

struct Swap {
    int64_t id, role;
    int32_t given, wanted;
};
// The letter goes out as minorMsg and decides which list is answered. The 64-bit ids travel as
// text, the treasure numbers as plain numbers.
void sendOffers(Album& album, int32_t letter, const std::vector<Swap>& offers) {
    std::vector<JsonText> rows;
    for (const Swap& offer : offers)
        rows.push_back({{"id", std::to_string(offer.id)},
                        {"roleid", std::to_string(offer.role)},
                        {"treasureid", offer.given},
                        {"swapedid", offer.wanted}});
    album.reply(3, 0, {{"minorMsg", letter}, {"listsize", rows.size()}, {"treasureslist", rows}});
    album.play(0.5f);
}

void showTreasures(Album& album) {
    begin(album, 0);
    album.save("none");
    own(1, 9);
    album.play(8);
    open(album, "Rewards");
    album.save("rewards");
    open(album, "Mine");
    album.save("nine");
    own(10, 24);
    album.play(8);
    // Leaving the tab and coming back has it opened anew after the last fifteen treasures arrived.
    open(album, "Storage");
    open(album, "Mine");
    album.save("all");
    album.tapAndSave({562, 304}, "popup");
    album.pressAndSave("Sell", "selling");
    album.press("Sell");
    album.play(2);
    album.save("sold");
    open(album, "Rewards");
    album.tapAndSave({719, 139}, "reward");
}
const Room treasures{"Treasures", showTreasures};

// He has a compass, and wants bells for a reward.
void showSwaps(Album& album) {
    begin(album, 0);
    TreasureMgr::singleton()->addTreasureWithID(2, 2);
    TreasureMgr::singleton()->addTreasureWithID(5, 1);
    album.play(8);
    open(album, "Rewards");
    album.save("short");
    album.tapAndSave({403, 139}, "wanted");
    open(album, "OK");
    album.tapAndSave({245, 339}, "question");
    open(album, "Yes");
    album.save("first");
    open(album, "Choose");
    album.tap({340, 330});
    album.play(0.5f);
    album.save("second");
    open(album, "Yes");
    album.save("chosen");
    album.tap({480, 220});
    album.play(1);
    album.reply(3, 0, {{"minorMsg", 1}, {"result", 0}, {"treasureid", 2}});
    album.play(1);
    album.save("offered");
}
const Room swaps{"Treasures swapped", showSwaps};

void showBoard(Album& album) {
    begin(album, 5);
    open(album, "Swap");
    album.save("asking");
    std::vector<JsonText> offered;
    for (const int treasure : {6, 14, 8}) offered.push_back({{"treasureid", treasure}});
    album.reply(3, 0, {{"minorMsg", 5}, {"listsize", offered.size()}, {"leftlist", offered}});
    sendOffers(album, 6, {});
    album.save("no-own");
    sendOffers(album, 6, {{7, me, 1, 2}, {8, me, 3, 1}});
    album.save("own");
    album.tap({178, 310});
    album.play(0.5f);
    // All three give treasure 6, the first in the list of what is offered, and want different
    // things for it.
    sendOffers(album, 2, {{11, neighbour, 6, 4}, {12, neighbour, 6, 5}, {13, neighbour + 1, 6, 14}});
    album.save("others");
}
const Room board{"Treasures on the board", showBoard};

void showStorage(Album& album) {
    begin(album, 3);
    open(album, "Storage");
    std::vector<JsonText> stored;
    for (int id = 1; id <= 5; ++id)
        stored.push_back({{"id", std::to_string(id)}, {"goodsid", id * 3}, {"goodstype", 1}, {"goodscnt", 1}});
    album.reply(
        4, 0,
        {{"minorMsg", 1}, {"result", 0}, {"goodstype", 1}, {"listsize", stored.size()}, {"goodslist", stored}});
    album.play(0.5f);
    album.tap({250, 304});
    album.tap({562, 304});
    album.save("chosen");
}
const Room storage{"Treasures stored", showStorage};

} // namespace
