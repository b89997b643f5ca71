#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "foundation/Held.h"
#include "model/Adjutant.h"
#include "platform/engine/Value.h"

// The pubs of the western seas, and those of the far east (sea maps 9 to 11).
enum _AdjLiveArea : int32_t { _AdjLiveAreaWest, _AdjLiveAreaEast };
enum _AdjutantRefreshType : int32_t { _AdjutantRefreshFree, _AdjutantRefreshGold, _AdjutantRefreshMedals };
enum _AdjutantEnlistCostType : int32_t { _AdjutantEnlistCoins, _AdjutantEnlistGold, _AdjutantEnlistMedals };

// Owns every adjutant: those of the player and those in the pubs. Draws new ones, hires, pays and dismisses them,
// and appoints the one who leads the fleet.
//
// He is always the last in the list. Screens show it from the end, so that he comes first: a display index counts
// from there.
class AdjutantMgr {
public:
    using List = std::vector<std::unique_ptr<Adjutant>>;

    static AdjutantMgr* singleton();
    AdjutantMgr();

    void initWithData(const engine::Value& data);

    // --- The player's ---
    int32_t numOfPLayerAdjutant() const { return int32_t(adjutants.size()); }
    // None outside the list.
    Adjutant* playerAdjutantAtLogicIndex(int32_t index) const;
    Adjutant* playerAdjutantAtIndex(int32_t display) const {
        return playerAdjutantAtLogicIndex(convertIndex(display));
    }
    // -1 outside the list.
    int32_t convertIndex(int32_t display) const;
    // None when nobody leads it.
    Adjutant* getFleetAdjutant() const;
    void addAdjutant(std::unique_ptr<Adjutant> adjutant);
    void appointFleetAdjutant(int32_t display);
    bool firePlayerAdjutant(int32_t display);
    void removeAll() { adjutants.clear(); }
    // To the one who leads the fleet, or the last one. False when there is none.
    bool addExp(int64_t number);
    // What the skill would do for him, for the screens: -1 when there is no such skill or adjutant.
    float adjutantSkillInfluence(int32_t display, int32_t skillID) const;

    // --- How many he may employ ---
    int64_t maxOfAdjutantCur() const { return maxAdjutantCount; }
    static constexpr int32_t maxOfAdjutantLast() { return 8; }
    void setMaxAdjutantCount(int64_t number) { maxAdjutantCount = number; }
    void resetMaxLimit() { maxAdjutantCount = 3; }
    // For gold; the caller has checked it.
    void addMaxLimit(int64_t number);
    static constexpr int64_t limitGold = 100;

    // --- The pubs ---
    _AdjLiveArea getAdjLiveArea() const;
    List& getAdjutantVec(int32_t area) { return pubs[area == _AdjLiveAreaEast]; }
    List& getCurAdjutantVec() { return getAdjutantVec(getAdjLiveArea()); }
    int32_t numOfEnlistAdjutant() { return int32_t(getCurAdjutantVec().size()); }
    // The caller has checked the limit and the price.
    void enlistAdjutant(int32_t index, _AdjutantEnlistCostType cost);
    static constexpr int64_t enlistGold = 280, enlistMedals = 280;

    // New faces: for free in all pubs, or for gold or medals where the player is.
    void refresh(_AdjutantRefreshType type);
    void RefreshAdj(_AdjutantRefreshType type, _AdjLiveArea area);
    // Before the discount of the player's VIP level.
    static constexpr int64_t refreshGold = 19, refreshMedals = 60;
    // How often the player has paid for new faces today, and when he last did. The more often, the rarer they are.
    int64_t getRefreshCount() const { return refreshCount; }
    void setRefreshCount(int64_t number) { refreshCount = number; }
    int64_t getRefreshTime() const { return refreshTime; }
    void setRefreshTime(int64_t seconds) { refreshTime = seconds; }

    // --- The calendar ---
    void paySalary();
    // Rare ones leave the pub after a while.
    void reduceAdjutantRetainDays();

private:
    void inviteRare(_AdjLiveArea area);
    void inviteOrdinary(_AdjLiveArea area, bool paid);
    // In the pub of that area, or on board.
    bool isAround(uint32_t id, _AdjLiveArea area) const;
    void invite(const engine::Value& row, bool paid, _AdjLiveArea area);
    static std::string westernName(const Adjutant& guest);
    std::string easternName(const Adjutant& guest);
    void shuffleNames();

    List adjutants;
    Count maxAdjutantCount = 3;

    std::array<List, 2> pubs;
    std::array<engine::Value::List, 2> templates;
    Count refreshCount;
    int64_t refreshTime;
    // The numbers of the eastern names in a random order, so that no two guests share one.
    std::array<std::vector<int32_t>, 6> nameNumbers;
    size_t nextName = 0;
};
