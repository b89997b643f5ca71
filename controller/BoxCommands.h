#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

enum _EOpenMohoResult : int32_t;
struct _Award;

// The award boxes, which lie in the bag and are named by their props' ids, and the treasure box of the store.
class BoxCommands {
public:
    // --- What is in the award boxes; the server says it once ---
    bool isPorpTypeOfMoho(int32_t id) const;
    void requestMohoData();
    bool getIsDownloadMohoData() const;
    bool isMohoInit(int32_t id) const;
    // Around the wheel.
    _Award getAwardInMohoByIndex(int32_t id, int32_t index) const;
    std::vector<uint32_t> getPapersByMohoId(int32_t id) const;

    // --- How many coins, dream quartzes, medals and how much reputation a box may bring: the range, and the most ---
    std::string getMoneyScopeByMohoId(int32_t id) const;
    std::string getMojScopeByMohoId(int32_t id) const;
    std::string getRepuScopeByMohoId(int32_t id) const;
    std::string getXunzhangScopeByMohoId(int32_t id) const;
    int64_t getMaxMoneyByMohoId(int32_t id) const;
    int64_t getMaxMojByMohoId(int32_t id) const;
    int64_t getMaxRepuByMohoId(int32_t id) const;
    int64_t getMaxXunzhangByMohoId(int32_t id) const;

    // With the box itself, or another turn of its wheel. Sets the place of the award on it.
    _EOpenMohoResult openMohoById(int32_t id, bool again, int32_t& award);

    // --- The treasure box ---
    void requestTreasureBoxData();
    bool treasureBoxDataInited() const;
    // What its four slots may hold.
    const std::array<std::vector<_Award>, 4>& mayGetFromBox() const;
    int32_t getOpenTreasureBoxGoldCost() const;
    // What the player got. Who may not open it for free has the gold.
    std::vector<_Award> openTreasureBox(bool free);
};

BoxCommands& boxDesk();
