/*
 * Lets two captains swap treasures through the market and fetch them from the storage afterwards.
 * Each game works out the same pair for itself, with offered and wanted, so neither has to tell
 * the other. A treasure that was swapped or withdrawn lies in the storage until fetch brings it
 * back to the showroom.
 */
#include <array>

#include "model/Storage.h"
#include "model/TreasureMgr.h"
#include "model/TreasureSwapMgr.h"
#include "tests/evening/Deed.h"

namespace {

TreasureSwapMgr& market() { return *TreasureSwapMgr::singleton(); }
TreasureMgr& showroom() { return *TreasureMgr::singleton(); }

// The first that captains swap, and what they may want for it. Ann has dug up the one, Bob the other.
uint32_t offered() {
    for (int32_t i = 0; i < showroom().numOfTreasures(); ++i) {
        const uint32_t id = showroom().getTreasureAtIndex(i)->getID();
        // The result is a list of what may be given for it, or null when there is none. If no
        // treasure has one, offered returns 0.
        if (market().CheckTreasureSwapConditon(id)) return id;
    }
    return 0;
}
// Needs a match in offered: without a list there is no front.
uint32_t wanted() { return market().CheckTreasureSwapConditon(offered())->front(); }

bool owns(uint32_t id) { return showroom().getTreasureFromListWithID(id); }
std::string nameOf(uint32_t id) { return showroom().getTreasureWithID(id)->getName(); }

std::string offer() {
    showroom().addTreasureWithID(offered(), 1);
    market().RequestAddNewTreasureSwap(offered(), wanted());
    // List -1 holds one's own offers. Exactly one is awaited, so none may be left from before.
    waitUntil([] { return market().GetTreasureSwapRightListSize(-1) == 1; });
    expect(!owns(offered()), "she still has it");
    return nameOf(offered()) + " for " + nameOf(wanted());
}

std::string take() {
    showroom().addTreasureWithID(wanted(), 1);
    market().Request2DownLoadLeftWaitSwapTreasures();
    waitUntil([] { return market().GetTreasureSwapLeftListSize() == 1; });
    market().Request2DownLoadWaitSwapTreasures(offered());
    waitUntil([] { return market().GetTreasureSwapRightListSize(0) == 1; });
    // The offer goes by an id of its own, which is known only once the list has come.
    market().Request2SwapTreasure(true, market().GetTreasureSwapRightTreasrueID(0, 0)->id);
    waitUntil([] { return !owns(wanted()); });
    return "gives " + nameOf(wanted());
}

std::string fetch(uint32_t id) {
    Storage* storage = Storage::singleton();
    storage->Request2DownloadGoodsListFromStorage(Storage::treasures);
    // Exactly one thing may lie there. So Bob has to fetch his swapped treasure before withdraw
    // sends another one in.
    waitUntil([&] { return storage->GetGoodsSize(Storage::treasures) == 1; });
    storage->RequestGetGoodsFromStorage(std::array{storage->GetGoodsAtIndex(0)->id});
    waitUntil([&] { return owns(id); });
    return nameOf(id);
}

std::string withdraw() {
    showroom().addTreasureWithID(wanted(), 1);
    market().RequestAddNewTreasureSwap(wanted(), offered());
    waitUntil([] { return market().GetTreasureSwapRightListSize(-1) == 1; });
    market().Request2CancelTheSwapTreasure(market().GetTreasureSwapRightTreasrueID(-1, 0)->id);
    waitUntil([] { return market().GetTreasureSwapRightListSize(-1) == 0; });
    return "and gets " + fetch(wanted()) + " back";
}

constexpr Deed swapping[] = {
    {Ann, "offers a treasure", offer},
    {Bob, "takes the offer", take},
};

constexpr Deed fetching[] = {
    {Ann, "fetches what she got for her treasure", [] { return fetch(wanted()); }},
    {Bob, "fetches his", [] { return fetch(offered()); }},
    {Bob, "changes his mind about another offer", withdraw},
};

} // namespace

constinit const std::span<const Deed> swappingTreasures = swapping, fetchingTreasures = fetching;
