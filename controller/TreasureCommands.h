#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>

struct Treasure_Swap_WaitSwap_tag;

struct _GameTreasure {
    uint32_t id = 0;
    std::string name, description, icon;
    bool owned = false, restored = false;
    int64_t coinPrice = 0, repPrice = 0;
    // What it does in battle; empty for nothing.
    std::string fightEffect;
};

// An offer of the treasure exchange: a reward for three treasures.
struct _GameTreasureReward {
    struct Price {
        uint32_t treasureID = 0;
        int64_t count = 0, owned = 0;
    };

    int32_t id = -1;
    std::array<Price, 3> treasures;
    // Of the reward. Reputation has a frame of the common sheet, all else a file.
    std::string name, icon;
    std::string description;
    // The player has the treasures.
    bool claimable = false;
    // 0 a part; 1 reputation; 3 a treasure; any other a prop. And its id.
    int32_t kind = 0, goodsID = -1;
};

// Where treasures are exchanged. Missing are also those of an offer that isn't there.
namespace treasureAnswers {
enum : int32_t { bagFull, exchanged, treasuresMissing };
}

// The treasures that can be dug up, those that the player has, and what he gets for them. Players swap treasures through
// the server; what it holds for one of them waits in his storage.
class TreasureCommands {
public:
    // Whether the player has it or not.
    _GameTreasure gameTreasureWithID(uint32_t id) const;
    // Of one of them, and of all together.
    int64_t GetNumOfMyTreasureWithID(uint32_t id) const;
    int64_t numOfMyTreasureWithID(uint32_t id) const { return GetNumOfMyTreasureWithID(id); }
    int64_t numOfPlayerAllTreasures() const;
    // For coins and reputation; when he has fewer, all of them.
    void sellTreasureWithIDAndNum(uint32_t id, int32_t number);
    // Tells him what it does in the battle that runs.
    void playerUseTreasureSkillFloatInfo(uint32_t treasureID);

    // --- The treasure exchange ---
    int32_t numOfRewardItem() const;
    _GameTreasureReward treasureRewardItemAtIndex(int32_t index) const;
    // One of `treasureAnswers`.
    int32_t RequestTrasureReward(uint32_t id);

    // --- The swap market: letters to the server ---
    void RequestAddNewTreasureSwap(uint32_t offeredID, uint32_t wantedID);
    void RequestDownLoadLeftTreasureSwapList();
    void RequestDownLoadMyTresureSwapList();
    void RequestDownLoadTreasureSwapList(uint32_t treasureID);
    // Withdraws an offer, or takes one; the index is that of the left list, or -1.
    void Request2CancelOrSwapTreasureSwap(bool cancel, int32_t index, int64_t offerID);

    // --- What is on offer: the left list has the treasures, the right one the offers of one of them. With index -1 it
    // has the player's own ---
    // The two that may be wanted for one; 0 for none.
    std::array<uint32_t, 2> CheckTreasureSwapConditon(uint32_t treasureID) const;
    bool HasThisKindOfTreasureSwapSource(uint32_t treasureID) const;
    int32_t GetTreasureSwapLeftListSize() const;
    uint32_t GetTreasureSwapLeftListAtIndex(int32_t index) const;
    int32_t GetTreasureSwapRightListSize(int32_t index) const;
    // Both all zero when there is none.
    Treasure_Swap_WaitSwap_tag GetTreasureSwapRightTreasrueID(int32_t index, int32_t number) const;
    Treasure_Swap_WaitSwap_tag GetTreasureSwapFromWaitListAtIndex(int64_t offerID) const;

    // --- The storage; type 1 are treasures ---
    void RequestDownloadGoodsListInStorage(int32_t type);
    int32_t RequestGetStorageGoodsListsize(int32_t type) const;
    // 0 names none.
    void RequestGetGoodsFromStorage(std::span<const int64_t> ids);
    // 0 for all types.
    void ClearStorageGoodsList(int32_t type);
};

TreasureCommands& treasureDesk();
