#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <vector>

namespace engine {
class Value;
}

// A player's offer: one treasure for another.
struct Treasure_Swap_WaitSwap_tag {
    int64_t id = 0;
    int64_t roleID = 0;
    uint32_t treasureID = 0;
    // What he wants for it.
    uint32_t swapedID = 0;
};

// Players swap treasures through the server. It keeps an offered treasure while the offer waits, and hands out
// what was swapped through the storage.
class TreasureSwapMgr {
public:
    static TreasureSwapMgr* singleton();

    void InitTreasureSwapConditionData();

    // --- What may be swapped ---
    // The two treasures that may be wanted for one; none for a treasure that nobody swaps.
    const std::array<uint32_t, 2>* CheckTreasureSwapConditon(uint32_t treasureID) const;
    bool CanSwap(uint32_t treasureID) const;

    // --- What is on offer ---
    // The treasures that players offer.
    int32_t GetTreasureSwapLeftListSize() const { return int32_t(leftList.size()); }
    uint32_t GetTreasureSwapLeftListAtIndex(int32_t index) const;
    // What others offer of one of them; with index -1 the player's own offers.
    int32_t GetTreasureSwapRightListSize(int32_t index) const { return int32_t(rightList(index).size()); }
    const Treasure_Swap_WaitSwap_tag* GetTreasureSwapRightTreasrueID(int32_t index, int32_t number) const;
    bool HasThisKindOfTreasureSwapSource(uint32_t treasureID) const;
    // Screens know only the low half of an offer's id.
    const Treasure_Swap_WaitSwap_tag* GetWaitSwapTreasure(int64_t offerID) const;

    // --- Letters to the server; what cannot be is not sent ---
    void RequestAddNewTreasureSwap(uint32_t treasureID, uint32_t wantedID);
    void Request2DownLoadWaitSwapTreasures(uint32_t treasureID);
    // 1 sent.
    int32_t Request2SwapTreasure(bool fromWaitPool, int64_t offerID);
    void Request2CancelTheSwapTreasure(int64_t offerID);
    void Request2DownLoadLeftWaitSwapTreasures();
    void Request2DownLoadMyTresureSwapList();
    // Handles every answer of message class 3.
    void DealWithTreasureSwapData(const engine::Value& reply);

private:
    using Offer = Treasure_Swap_WaitSwap_tag;

    std::vector<const Offer*> rightList(int32_t index) const;
    const Offer* waitingOffer(int64_t offerID) const;
    const Offer* myOffer(int64_t offerID) const;

    // An offer, or the answer to one, is on its way.
    bool isSwapping() const;
    void onOffered(const engine::Value& reply);
    void onOffers(const engine::Value& reply);
    void onSwapped(const engine::Value& reply);
    void onWithdrawn(const engine::Value& reply);
    void onTreasures(const engine::Value& reply);
    void onMyOffers(const engine::Value& reply);

    std::map<uint32_t, std::array<uint32_t, 2>> conditions;
    // Of the treasure last asked for, by the low half of their ids.
    std::map<uint32_t, Offer> waitPool;
    std::vector<uint32_t> leftList;
    std::vector<Offer> myOffers;
    int64_t swapTime = 0;
};
