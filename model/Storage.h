#pragma once

#include <cstdint>
#include <map>
#include <span>

namespace engine {
class Value;
}

// Something that the server keeps for the player.
struct Storage_Goods_tag {
    int64_t id = 0;
    int64_t roleID = 0;
    // Of treasures, the goods are named by the treasure's id.
    int32_t goodsID = 0, goodsType = 0;
    int32_t goodsCnt = 0;
    int32_t swapCnt = 0;
};

// What waits for the player at the server: treasures that he swapped for, or that came back from his offers.
class Storage {
public:
    static Storage* singleton();

    // The one type of goods that the server keeps so far.
    static constexpr int32_t treasures = 1;
    // A treasure on the swap board takes one, too.
    static constexpr int32_t places = 8;

    void Request2DownloadGoodsListFromStorage(int32_t goodsType);
    // One letter for each id that is not 0. What is on its way isn't asked for again.
    void RequestGetGoodsFromStorage(std::span<const int64_t> ids);
    bool isOnItsWay(int64_t id) const;
    // Handles every answer of message class 4.
    void DealWithStorageData(const engine::Value& reply);

    int32_t GetGoodsSize(int32_t goodsType) const;
    // None outside the list.
    const Storage_Goods_tag* GetGoodsAtIndex(int32_t index) const;
    // 0 for all types.
    void ClearGoods(int32_t goodsType);

private:
    void onList(const engine::Value& reply);
    void onHandedOut(const engine::Value& reply);

    // By the low half of their ids.
    std::map<uint32_t, Storage_Goods_tag> goods;
    // Asked for, and not here yet; since when.
    std::map<int64_t, int64_t> onTheirWay;
};
