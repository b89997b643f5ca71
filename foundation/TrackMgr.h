#pragma once

#include <cstdint>
#include <map>
#include <string>

// What is counted: how often the player uses a feature.
enum _TrackType : int32_t {
    _TrackExhibit = 1,
    _TrackLeaderboard,
    _TrackSave,
    _TrackShare,
    _TrackStore,
    _TrackSocial,
    _TrackTask,
    _TrackChallenge,
    _TrackPackage,
    _TrackAdjutant,
    _TrackIncreaseAdjutant,
    _TrackExplore,
    _TrackTreasureExchange,
    _TrackTreasureSwap,
    _TrackExchangeSucceed,
    _TrackSwapSucceed,
    _TrackMarketTrade,
    _TrackMarketQuotation,
    _TrackGovInvest,
    _TrackGovAlms,
    _TrackShipBuy,
    _TrackShipBuild,
    _TrackShipFleet,
    _TrackShipShip,
    _TrackShipPart,
    _TrackShipIncrease,
    _TrackPubEmploy,
    _TrackRenewAdjutant,
    _TrackFightBoss,
    _TrackFightPirate,
    _TrackFightFriend,
    _TrackOccupyFightPirate,
    _TrackResourceOccupyFight,
    _TrackResourceGrabFight,
    _TrackFightChiece,
};

// Counts the player's use of each feature over the life of the installation and sends the counts after each
// login. Purchases and spendings go to the server at once, and to the activities and achievements that count them.
class TrackMgr {
public:
    static TrackMgr* singleton();

    void addTrackAction(int32_t action);
    void save() const;
    void load();
    void upload() const;

    void addPurchaseRecord(double money, int32_t gold, const std::string& order);
    void addRawConsumeRecord(const std::string& itemType, int32_t itemID, int32_t gold, int32_t reputation,
                             int32_t coin, int32_t medal);
    // For what an award's type names.
    void addConsumeRecord(int32_t awardType, int32_t itemID, int32_t gold, int32_t reputation);
    void recordPurchaseStepResult(int32_t step, double money, int32_t gold);

    const std::map<std::string, int32_t>& counts() const { return actions; }

private:
    std::map<std::string, int32_t> actions;
};
