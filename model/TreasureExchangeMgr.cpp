/*
 * Loads the offers of the treasure exchange and carries out the trades. PlayerRequest2Change asks
 * GetExchangeResult whether the player can pay and canGive whether he can take the reward, and
 * only then takes the treasures and hands the reward over. Until InitTreasureExchangeData has read
 * the table, every request is refused. Only the offers are kept here; the stock of treasures is
 * TreasureMgr's.
 */
#include "model/TreasureExchangeMgr.h"

#include "foundation/CSlkReader.h"
#include "foundation/Encode.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/Award.h"
#include "model/Part.h"
#include "model/PartBase.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Log.h"

namespace {

using Offer = Treasure_Exchange_tag;

// The table's GoodsType holds these values, so their order matters.
enum RewardKind : int32_t { parts, reputation, props, treasures, otherProps, materials };
enum Answer : int32_t { bagIsFull, exchanged, notPossible };

// Before anything is paid: exchanged when all of the reward can be given.
Answer canGive(const Offer& offer) {
    switch (offer.goodsType) {
    case parts: {
        const bool fits = player().numOfParts() + offer.goodsCnt <= Player::maxParts;
        return fits && PartBase::GetPartBase(offer.goodsID) ? exchanged : notPossible;
    }
    case reputation: return exchanged;
    case treasures: {
        const Treasure* reward = TreasureMgr::singleton()->getTreasureWithID(offer.goodsID);
        // The stock is cut off at mostOwned, and a surplus would be lost: 98 owned and 2 given
        // make 100, over 99, so the offer is refused. The price isn't taken off first.
        const bool fits = reward && reward->getNumOfObtained() + offer.goodsCnt <= Treasure::mostOwned;
        return fits ? exchanged : notPossible;
    }
    case props:
    case otherProps:
    case materials: {
        if (!PropertyMgr::singleton()->getTemplateByID(offer.goodsID)) return notPossible;
        const _GameAward reward{_AwardTypeProp, offer.goodsID, offer.goodsCnt};
        return player().getPackage().canHoldGameAward({reward}) ? exchanged : bagIsFull;
    }
    default: return notPossible;
    }
}

void give(const Offer& offer) {
    switch (offer.goodsType) {
    case parts:
        for (int64_t i = 0; i < offer.goodsCnt; ++i) {
            player().addPart(Part::createPartWithAddAppend(offer.goodsID, true));
        }
        break;
    case reputation: player().addReputation(offer.goodsCnt); break;
    case treasures: TreasureMgr::singleton()->addTreasureWithID(offer.goodsID, offer.goodsCnt); break;
    // Props of both kinds and materials; canGive has refused unknown types before.
    default: player().addProperty(offer.goodsID, false, offer.goodsCnt);
    }
}

// Fields missing in the row become 0 for type and ids, 1 for counts. The name's key ends in the id
// in hex, so 26 reads STRING_211071a.
Offer readOffer(const CSlkReader& table, uint32_t id) {
    Offer offer{
        .id = id,
        .goodsType = table.GetIntFieldOr("GoodsType", 0),
        .goodsID = uint32_t(table.GetIntFieldOr("GoodsID", 0)),
        .goodsCnt = table.GetIntFieldOr("GoodsCnt", 1),
        .name = BWLocalizedString(StringWithFormat("STRING_21107%x", id)),
    };
    for (size_t i = 0; i < offer.treasures.size(); ++i) {
        offer.treasures[i] = {uint32_t(table.GetIntFieldOr(StringWithFormat("TreasureID%d", i + 1), 0)),
                              table.GetIntFieldOr(StringWithFormat("TreasureCnt%d", i + 1), 1)};
    }
    return offer;
}

} // namespace

TreasureExchangeMgr* TreasureExchangeMgr::singleton() {
    static TreasureExchangeMgr manager;
    return &manager;
}

void TreasureExchangeMgr::InitTreasureExchangeData() {
    // Emptied before the file is read, so without the file there are no offers.
    offers.clear();
    CSlkReader table;
    if (!table.ReadFromFile(Encode::singleton()->checkedPath("slk/Treasure_Exchange.slk"))) {
        engine::log("Treasure_Exchange.slk isn't exist ");
        return;
    }
    for (uint32_t row = 2; table.GotoNextLine(row) != 2; ++row) {
        int32_t id = 0;
        // Rows without an ID are skipped; of a repeated ID the first row counts.
        if (table.GetIntFieldByName("ID", id)) offers.try_emplace(uint32_t(id), readOffer(table, uint32_t(id)));
    }
}

const Offer* TreasureExchangeMgr::GetTreasureExchangeWithID(uint32_t id) const { return lookUp(offers, id); }

const Offer* TreasureExchangeMgr::GetExchangeResult(uint32_t id) const {
    const Offer* offer = GetTreasureExchangeWithID(id);
    if (!offer) return nullptr;
    // One treasure may be asked for twice.
    std::map<uint32_t, int64_t> needed;
    // Summed up by treasure: prices of 1 and 2 of the same one need 3. Checked one by one, they
    // would let somebody with 2 through.
    for (const Offer::Price& price : offer->treasures) needed[price.treasureID] += price.count;
    for (const auto& [treasureID, count] : needed) {
        const Treasure* treasure = TreasureMgr::singleton()->getTreasureFromListWithID(treasureID);
        if (!treasure || treasure->getNumOfObtained() < count) return nullptr;
    }
    return offer;
}

int32_t TreasureExchangeMgr::PlayerRequest2Change(uint32_t id) {
    const Offer* offer = GetExchangeResult(id);
    if (!offer) return notPossible;
    // Has to come before the payment, as nothing here gives the treasures back.
    if (const Answer answer = canGive(*offer); answer != exchanged) return answer;
    for (const Offer::Price& price : offer->treasures) {
        TreasureMgr::singleton()->delTreasureWithID(price.treasureID, price.count);
    }
    give(*offer);
    return exchanged;
}
