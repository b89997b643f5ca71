/*
 * Gathers one market visit's sales for the achievements. The goods, and profit on wares from
 * another sea, are passed on with each sale, while total earnings and the sale of fashionable
 * goods wait for submit, which empties the record, so that a second call adds nothing.
 */
#include "ui/city/TradeRecord.h"

#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/Held.h"
#include "online/AchieveStatistics.h"

TradeRecord* TradeRecord::singleton() {
    static TradeRecord record;
    return &record;
}

void TradeRecord::recordSale(uint32_t goodsID, int32_t quantity, int32_t area, int64_t profit) {
    if (challengeDesk().isInChallenge()) return;
    sold = true;
    // A sale at a loss lowers the sum.
    earnings += profit;
    // One match is enough; later sales can't unset it.
    for (const auto& hot : cityDesk().gameCity().hotGoods) soldHot |= hot.id == goodsID;
    AchieveStatistics* statistics = AchieveStatistics::singleton();
    statistics->AddStatisticsTradeProp(goodsID, quantity, area);
    // From another sea.
    if (area != int32_t(seaDesk().getCurMapID())) statistics->AddStatisticsEarnCrossMap(heldInt32(profit));
}

void TradeRecord::submit() {
    if (challengeDesk().isInChallenge()) return;
    if (sold) AchieveStatistics::singleton()->AddStatisticsTradeEarnCoin(heldInt32(earnings));
    if (soldHot) AchieveStatistics::singleton()->AddStatisticsTradeCount();
    reset();
}
