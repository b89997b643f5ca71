/*
 * Gathers what the screens need to know about treasures, and carries out selling, exchanging,
 * swapping and storing them. Selling and the exchange take effect at once and tell the listeners;
 * the swap market and the storage are handed on to their managers, whose lists are asked for first
 * and read afterwards. Treasures, rewards and swap offers are given out as copies, empty ones
 * where nothing is found, so callers don't handle null pointers.
 */
#include "controller/TreasureCommands.h"

#include <algorithm>

#include "controller/AwardCommands.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "model/Award.h"
#include "model/Player.h"
#include "model/Storage.h"
#include "model/TreasureExchangeMgr.h"
#include "model/TreasureMgr.h"
#include "model/TreasureSwapMgr.h"
#include "online/AchieveStatistics.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

_GameTreasure viewOf(const Treasure* treasure) {
    if (!treasure) return {};
    _GameTreasure view{
        .id = treasure->getID(),
        .name = treasure->getName(),
        .description = treasure->getDescription(),
        .icon = treasure->getIcon(),
        .owned = treasure->getNumOfObtained() > 0,
        .restored = treasure->isRestored(),
        .coinPrice = treasure->getCoinPrice(),
        .repPrice = treasure->getRepPrice(),
    };
    // Type 0 has no effect in battle, and the text stays empty.
    if (const int32_t type = treasure->getFightType()) {
        const TreasureMgr* treasures = TreasureMgr::singleton();
        const int32_t percent = treasures->getEffectWithTypeAndGrade(type, treasure->getFightGrade());
        // The type chooses the text, and that text is itself a format for the percentage: type 3
        // takes "TREASURE_FIGHT_EFFECT_3". Each such text must therefore have a place for the
        // number.
        view.fightEffect =
            StringWithFormat(BWLocalizedString(StringWithFormat("TREASURE_FIGHT_EFFECT_%d", type)), percent);
    }
    return view;
}

// The exchange numbers its rewards in its own way.
_AwardType awardTypeOf(const Treasure_Exchange_tag& offer) {
    // Numbers not listed, 2 among them, count as props.
    switch (offer.goodsType) {
    case 0: return _AwardTypePart;
    case 1: return _AwardTypeReputation;
    case 3: return _AwardTypeTreasure;
    default: return _AwardTypeProp;
    }
}

TreasureSwapMgr& market() { return *TreasureSwapMgr::singleton(); }

// The caller gets a value of his own, which stays good whatever becomes of the market's entry.
Treasure_Swap_WaitSwap_tag copyOf(const Treasure_Swap_WaitSwap_tag* offer) {
    return offer ? *offer : Treasure_Swap_WaitSwap_tag();
}

} // namespace

_GameTreasure TreasureCommands::gameTreasureWithID(uint32_t id) const {
    return viewOf(TreasureMgr::singleton()->getTreasureWithID(id));
}

int64_t TreasureCommands::GetNumOfMyTreasureWithID(uint32_t id) const {
    const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(id);
    return treasure ? treasure->getNumOfObtained() : 0;
}

int64_t TreasureCommands::numOfPlayerAllTreasures() const { return TreasureMgr::singleton()->GetMyTreasureCount(); }

void TreasureCommands::sellTreasureWithIDAndNum(uint32_t id, int32_t number) {
    // Asked for 5 when he has 3, it sells 3. An unknown id counts as 0 owned.
    const int64_t sold = std::min<int64_t>(number, GetNumOfMyTreasureWithID(id));
    // A number of 0 or less ends here, and so does a removal that fails: he is paid only for what
    // has really been taken from him.
    if (sold < 1 || !TreasureMgr::singleton()->delTreasureWithID(id, sold)) return;
    const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(id);
    // The number sold is multiplied, not the number asked for: 3 at 200 coins bring 600.
    player().addCoins(sold * treasure->getCoinPrice());
    player().addReputation(sold * treasure->getRepPrice());
    notify(ListenerKind::Player);
}

void TreasureCommands::playerUseTreasureSkillFloatInfo(uint32_t treasureID) {
    const _GameTreasure treasure = gameTreasureWithID(treasureID);
    // Text 0 of the same series isn't an effect but the beginning of the sentence, with the name
    // in it; the effect is added behind. For a treasure without one, only the beginning is shown.
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("TREASURE_FIGHT_EFFECT_0"), treasure.name) +
                              treasure.fightEffect);
}

// --- The treasure exchange ---

int32_t TreasureCommands::numOfRewardItem() const { return TreasureExchangeMgr::singleton()->numOfOffers(); }

_GameTreasureReward TreasureCommands::treasureRewardItemAtIndex(int32_t index) const {
    const TreasureExchangeMgr* exchange = TreasureExchangeMgr::singleton();
    // The screen counts from 0 and the offers from 1, so index 0 asks for offer 1. The ids must
    // run on without gaps for each index below the total to reach its offer.
    const Treasure_Exchange_tag* offer = exchange->GetTreasureExchangeWithID(uint32_t(index) + 1);
    if (!offer) return {};
    const _AwardType type = awardTypeOf(*offer);
    // Reputation is an amount and not a thing with an id, so its name is made from the number, and
    // its icon is fixed instead of being looked up.
    const bool isReputation = type == _AwardTypeReputation;
    // The kind keeps the exchange's own number, not the _AwardType worked out above; the two
    // mustn't be mixed.
    _GameTreasureReward reward{
        .id = int32_t(offer->id),
        .name = isReputation ? StringWithFormat(BWLocalizedString("STRING_02013"), offer->goodsCnt)
                             : awardDesk().nameWithAward(type, offer->goodsID),
        .icon = isReputation ? "sale-rep-icon.png" : awardDesk().iconFileNameWithAward(type, offer->goodsID),
        .description = offer->name,
        .claimable = exchange->GetExchangeResult(offer->id) != nullptr,
        .kind = offer->goodsType,
        .goodsID = int32_t(offer->goodsID),
    };
    // Fills the prices in the order of the offer, each with what he owns at this moment. The
    // reward has room for three, and the copying doesn't check, so an offer mustn't hold more.
    std::ranges::transform(offer->treasures, reward.treasures.begin(), [&](const auto& price) {
        return _GameTreasureReward::Price{price.treasureID, price.count,
                                          GetNumOfMyTreasureWithID(price.treasureID)};
    });
    return reward;
}

int32_t TreasureCommands::RequestTrasureReward(uint32_t id) {
    // The manager makes the exchange itself; what follows here only spreads the news of it.
    const int32_t result = TreasureExchangeMgr::singleton()->PlayerRequest2Change(id);
    // A full bag or missing treasures go back to the caller as they are, with nothing announced,
    // counted or saved.
    if (result != treasureAnswers::exchanged) return result;
    notify({ListenerKind::Player, ListenerKind::Package, ListenerKind::Part});
    AchieveStatistics::singleton()->AddStatisTicsSwapTreasure();
    // Saved before the script hears of the exchange, so what the script does in answer isn't part
    // of this save.
    recordDesk().savePackageOnly();
    ScriptMgr::singleton()->onExchangeTreasure(id);
    return result;
}

// --- The swap market ---

void TreasureCommands::RequestAddNewTreasureSwap(uint32_t offeredID, uint32_t wantedID) {
    market().RequestAddNewTreasureSwap(offeredID, wantedID);
}

void TreasureCommands::RequestDownLoadLeftTreasureSwapList() { market().Request2DownLoadLeftWaitSwapTreasures(); }
void TreasureCommands::RequestDownLoadMyTresureSwapList() { market().Request2DownLoadMyTresureSwapList(); }

void TreasureCommands::RequestDownLoadTreasureSwapList(uint32_t treasureID) {
    market().Request2DownLoadWaitSwapTreasures(treasureID);
}

// A withdrawal needs only the id of the offer and ignores the index. For a swap the index is
// reduced to whether it is -1: index 4 passes true, -1 passes false.
void TreasureCommands::Request2CancelOrSwapTreasureSwap(bool cancel, int32_t index, int64_t offerID) {
    if (cancel) market().Request2CancelTheSwapTreasure(offerID);
    else market().Request2SwapTreasure(index != -1, offerID);
}

std::array<uint32_t, 2> TreasureCommands::CheckTreasureSwapConditon(uint32_t treasureID) const {
    // Null means that nothing may be wanted for this one, and becomes two zeros.
    const std::array<uint32_t, 2>* wanted = market().CheckTreasureSwapConditon(treasureID);
    return wanted ? *wanted : std::array<uint32_t, 2>{};
}

bool TreasureCommands::HasThisKindOfTreasureSwapSource(uint32_t treasureID) const {
    return market().HasThisKindOfTreasureSwapSource(treasureID);
}

int32_t TreasureCommands::GetTreasureSwapLeftListSize() const { return market().GetTreasureSwapLeftListSize(); }

uint32_t TreasureCommands::GetTreasureSwapLeftListAtIndex(int32_t index) const {
    return market().GetTreasureSwapLeftListAtIndex(index);
}

int32_t TreasureCommands::GetTreasureSwapRightListSize(int32_t index) const {
    return market().GetTreasureSwapRightListSize(index);
}

// The index is the place in the left list, the number the place among the offers for that
// treasure.
Treasure_Swap_WaitSwap_tag TreasureCommands::GetTreasureSwapRightTreasrueID(int32_t index, int32_t number) const {
    return copyOf(market().GetTreasureSwapRightTreasrueID(index, number));
}

// Despite its name it searches by the id of the offer, not by a place in a list.
Treasure_Swap_WaitSwap_tag TreasureCommands::GetTreasureSwapFromWaitListAtIndex(int64_t offerID) const {
    return copyOf(market().GetWaitSwapTreasure(offerID));
}

// --- The storage ---

void TreasureCommands::RequestDownloadGoodsListInStorage(int32_t type) {
    Storage::singleton()->Request2DownloadGoodsListFromStorage(type);
}

// Gives a count at once, unlike the download above, which returns nothing.
int32_t TreasureCommands::RequestGetStorageGoodsListsize(int32_t type) const {
    return Storage::singleton()->GetGoodsSize(type);
}

// The span only points to the caller's ids, which must stay alive until the call returns.
void TreasureCommands::RequestGetGoodsFromStorage(std::span<const int64_t> ids) {
    Storage::singleton()->RequestGetGoodsFromStorage(ids);
}

void TreasureCommands::ClearStorageGoodsList(int32_t type) { Storage::singleton()->ClearGoods(type); }
