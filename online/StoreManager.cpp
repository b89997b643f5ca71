/*
 * Credits a paid gold pack and reports the steps of a purchase. The pack number is an index into
 * the table of packs, which gives both gold and price. A finished purchase passes through the
 * award, the tracking, the recharge and VIP sums, and last the record.
 */
#include "online/StoreManager.h"

#include "controller/AwardCommands.h"
#include "controller/GameRecord.h"
#include "controller/PlayerCommands.h"
#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/Award.h"
#include "online/CVipManager.h"
#include "online/RechargeMgr.h"

namespace {

struct GoldPack {
    int32_t gold;
    double price;
};
// The position is the pack's number: pack 2 is 238 gold for 19.99.
constexpr GoldPack packs[] = {
    {50, 4.99}, {110, 9.99}, {238, 19.99}, {655, 49.99}, {1430, 99.99}, {2280, 149.99},
};

constexpr int32_t goldAdded = 4;

} // namespace

void StoreManager::onPurchaseProduct(int32_t pack, const std::string& order) {
    const GoldPack* bought = elementAt(packs, pack);
    // An unknown pack brings no gold and leaves no trace in the records.
    if (!bought) return;
    awardDesk().gainAward({_AwardTypeGold, 0, bought->gold});
    onPurchaseStep(goldAdded, pack);
    TrackMgr::singleton()->addPurchaseRecord(bought->price, bought->gold, order);
    RechargeMgr::singleton()->onFinishRecharge(bought->gold);
    CVipManager::singleton()->accumulateGold(bought->gold);
    // The gold is remembered before the save that follows, as the last step once it has been
    // credited.
    GameRecord::singleton()->rememberGold(bought->gold);
    GameRecord::singleton()->saveGoldOnly(playerDesk().getPlayerRoleID());
}

void StoreManager::onPurchaseStep(int32_t step, int32_t pack) {
    if (const GoldPack* wanted = elementAt(packs, pack))
        TrackMgr::singleton()->recordPurchaseStepResult(step, wanted->price, wanted->gold);
}
