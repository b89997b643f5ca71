/*
 * Answers the messages of the swap board and the storage, which live in two database tables,
 * swap_offer and storage. The table of messages at the end leads a pair of numbers to a handler,
 * which changes or reads rows and returns the reply, or refused(). An offer enters swap_offer
 * through offer() and leaves it through take() or withdraw(). Both of these then put treasures
 * into storage, and takeOut() removes them from there.
 */
#include <algorithm>

#include "platform/server/Subjects.h"

// The swap board, where captains offer one treasure for another, and the storage, where treasures wait for their
// owner. An offered treasure is with the server; the game has taken it out of the captain's showroom.

using engine::Value;

namespace {

// A captain with 8 offers on the board is refused another. Lists of other captains' offers and of
// the storage are cut at 100 rows, and storedTreasure is the one goodstype for which the storage
// is listed.
constexpr int32_t mostOffers = 8, longestList = 100, storedTreasure = 1;

constexpr std::string_view offerMembers = "id$ roleid$ treasureid swapedid";

// --- The board ---

bool maySwap(Visitor& visitor, const Message& message) {
    // A row names one treasure and two it may be swapped for, so the wanted one has to match
    // either. With a row of 5, 7 and 9, offering 5 for 9 passes, but offering 9 for 5 needs a row
    // that starts with 9.
    const Value &offered = message["treasureid"], &wanted = message["swapedid"];
    return std::ranges::any_of(visitor.tables["Swap"].list(), [&](const Value& row) {
        return row["TreasureID1"] == offered && (row["SwapID1"] == wanted || row["SwapID2"] == wanted);
    });
}

// Counted anew on each call, so offer() gets the number before its insert for the limit, and the
// number after it for the reply.
int32_t offersOf(Visitor& visitor) {
    return visitor.database.value("SELECT count(*) FROM swap_offer WHERE roleid = ?", {visitor.role}).toInt();
}

// listsize counts the rows in this reply. For listOffers() these may be fewer than the board
// holds, because of its LIMIT.
JsonText offersText(const Value& offers) {
    return {{"listsize", offers.size()}, {"treasureslist", JsonText::pickedFromAll(offers, offerMembers)}};
}

JsonText offer(Visitor& visitor, const Message& message) {
    // Both checks come before the insert, so a refusal leaves the board as it was. With 7 offers
    // an eighth goes in and myrequestionsize is 8; with 8 the next one is refused.
    if (!maySwap(visitor, message) || offersOf(visitor) >= mostOffers) return refused();
    const int32_t treasure = message["treasureid"].toInt();
    visitor.database.run("INSERT INTO swap_offer (roleid, treasureid, swapedid) VALUES (?, ?, ?)",
                         {visitor.role, treasure, message["swapedid"].toInt()});
    return {{"result", 0}, {"treasureid", treasure}, {"myrequestionsize", offersOf(visitor)}};
}

JsonText listOffered(Visitor& visitor, const Message&) {
    // DISTINCT names a treasure once, however many captains offer it. The visitor's own offers
    // don't count, but his treasure still shows up when somebody else offers the same one.
    const Value treasures =
        visitor.database.run("SELECT DISTINCT treasureid FROM swap_offer WHERE roleid <> ?", {visitor.role});
    return {{"listsize", treasures.size()}, {"leftlist", JsonText::pickedFromAll(treasures, "treasureid")}};
}

JsonText listOffers(Visitor& visitor, const Message& message) {
    // Sorted before the limit cuts: of 130 matching offers the reply holds the 100 with the lowest
    // ids.
    return offersText(
        visitor.database.run("SELECT * FROM swap_offer WHERE treasureid = ? AND roleid <> ? ORDER BY id LIMIT ?",
                             {message["treasureid"].toInt(), visitor.role, longestList}));
}

JsonText listOwnOffers(Visitor& visitor, const Message&) {
    // Does without a LIMIT, since offer() already holds a captain to mostOffers.
    return offersText(
        visitor.database.run("SELECT * FROM swap_offer WHERE roleid = ? ORDER BY id", {visitor.role}));
}

// --- Who gets what ---

void store(Visitor& visitor, int64_t role, const Value& treasure, bool isSwapped) {
    // swapcnt holds a truth value here: true for what take() hands out, false for what withdraw()
    // gives back.
    visitor.database.run("INSERT INTO storage (roleid, goodsid, swapcnt) VALUES (?, ?, ?)",
                         {role, treasure.toInt(), isSwapped});
}

// Whoever is first; the others find that the offer is gone.
JsonText take(Visitor& visitor, const Message& message) {
    const int64_t owner = message["roleid"].toInt64();
    // Deleting and reading are one statement, so a row can be handed to one taker only. The
    // treasures named in the message must still match the row, and the last condition keeps a
    // captain from taking his own offer.
    const Value offer = visitor.database.run(
        "DELETE FROM swap_offer WHERE id = ? AND roleid = ? AND treasureid = ?"
        " AND swapedid = ? AND roleid <> ? RETURNING *",
        {message["id"].toInt64(), owner, message["treasureid"].toInt(), message["swapedid"].toInt(), visitor.role});
    if (offer.size() == 0) return refused();
    // The two treasures cross over: if an offer gives 5 for 9, the taker's storage gains 5 and the
    // owner's gains 9. Both numbers come from the deleted row.
    store(visitor, visitor.role, offer[0]["treasureid"], true);
    store(visitor, owner, offer[0]["swapedid"], true);
    return {{"result", 0}, {"swapedid", offer[0]["swapedid"].toInt()}, {"roleid", std::to_string(owner)}};
}

JsonText withdraw(Visitor& visitor, const Message& message) {
    // The role in the condition limits a captain to his own offers. None means that no row
    // matched, for instance because somebody took the offer first, and then nothing may be stored.
    const Value treasure =
        visitor.database.value("DELETE FROM swap_offer WHERE id = ? AND roleid = ? RETURNING treasureid",
                               {message["id"].toInt64(), visitor.role});
    if (treasure.isNone()) return refused();
    store(visitor, visitor.role, treasure, false);
    return {{"result", 0}};
}

// --- The storage ---

JsonText listStored(Visitor& visitor, const Message& message) {
    const bool asksForTreasures = message["goodstype"].toInt() == storedTreasure;
    // Any other goodstype gets a limit of 0, and so an empty list with result 0 instead of a
    // refusal. The two constant columns give each row the members that the reply picks; a row is
    // one treasure.
    const Value stored = visitor.database.run("SELECT *, 1 AS goodstype, 1 AS goodscnt FROM storage"
                                              " WHERE roleid = ? ORDER BY id LIMIT ?",
                                              {visitor.role, asksForTreasures ? longestList : 0});
    return {{"result", 0},
            {"listsize", stored.size()},
            {"goodstype", storedTreasure},
            {"goodslist", JsonText::pickedFromAll(stored, "id$ roleid$ goodsid goodstype goodscnt swapcnt")}};
}

JsonText takeOut(Visitor& visitor, const Message& message) {
    // RETURNING tells whether a row went. A second request for the same id finds none and is
    // refused.
    const Value taken = visitor.database.run("DELETE FROM storage WHERE id = ? AND roleid = ? RETURNING id",
                                             {message["id"].toInt64(), visitor.role});
    if (taken.size() == 0) return refused();
    return {{"result", 0}, {"listsize", 1}, {"goodslist", JsonText::pickedFromAll(taken, "id$")}};
}

// take() alone names myroleid, because roleid in its message is the owner of the offer.
constexpr MessageRow messages[] = {
    {3, 1, offer, "roleid"},      {3, 2, listOffers, "roleid"},  {3, 3, take, "myroleid"},
    {3, 4, withdraw, "roleid"},   {3, 5, listOffered, "roleid"}, {3, 6, listOwnOffers, "roleid"},
    {4, 1, listStored, "roleid"}, {4, 3, takeOut, "roleid"},
};

} // namespace

constinit const Subject treasureSubject{messages};
