/*
 * Works out a player's VIP level from the gold he has bought, and turns the server's tables into
 * factors and coins. initBaseData fills the tables and opens VIP; entry and factor then read them
 * for the getters. A rise goes through getVipQualification, which gives the ship place and the
 * coins of the new level and saves the record at the end. The tables begin at level 1, so level 0
 * finds no entry.
 */
#include "online/CVipManager.h"

#include "controller/GameClock.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "online/ShoppingMall.h"
#include "online/SocialInfo.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Value;

namespace {

// Under these names the server sends the tables, in their order.
constexpr std::array tableNames = {"Store",      "battleAddExp",     "ShipLock",       "refreshAdjuDiscount",
                                   "tradeSacle", "makeShipDiscount", "RemakeAdjutant", "getMoney",
                                   "vipGoldNeed"};

void showNotice(const char* key, const auto&... arguments) {
    FloatMessage::showContent(StringWithFormat(BWLocalizedString(key), arguments...));
}

} // namespace

CVipManager* CVipManager::singleton() {
    static CVipManager manager;
    return &manager;
}

// A reply without a good result changes nothing, so tables that came earlier stay in force.
void CVipManager::initBaseData(const Value& reply) {
    // Only the number of names is checked, not their order: a new table needs the same place in
    // tableNames as in the enum.
    static_assert(tableNames.size() == numOfTables);
    const Value& data = reply["vipdata"];
    if (!data.isDict() || data["result"].toInt() != 0) return;
    for (size_t i = 0; i < tables.size(); ++i) {
        const Value& levels = data[tableNames[i]];
        tables[i].clear();
        // The table stays empty then, so its factor is 1 and its plain values are 0.
        if (!levels.isDict()) continue;
        for (int32_t number = 1; number <= topLevel; ++number)
            tables[i].push_back(levels[std::to_string(number)].toInt());
    }
    open = data["isOpen"].toInt() == 1;
}

// --- The player's own ---

void CVipManager::accumulateGold(int64_t gold) {
    if (open) totalGold += gold;
}

void CVipManager::clearPlayerVipInfo() {
    level = 0;
    totalGold = 0;
    PackSend::singleton()->sendPlayerVipLogToServer(0, 0);
}

// --- What his level brings him ---

const int32_t* CVipManager::entry(Table table, int32_t ofLevel) const {
    return elementAt(tables[table], ofLevel - 1);
}

// An entry of 80 gives 0.8. Without an entry the factor is 1, which leaves a price as it is.
float CVipManager::factor(Table table) const {
    const int32_t* percent = open ? entry(table, level) : nullptr;
    return percent ? float(*percent) / 100 : 1;
}

// Compares days by the server's clock, and doesn't save the record itself.
void CVipManager::getMoneyEveryDay() {
    const int32_t now = gameClock().getServerTime();
    if (level == 0 || !open || BWIsSameDay(coinTime, now)) return;
    const int32_t* coins = entry(dailyCoins, level);
    const int64_t given = coins ? *coins : 0;
    player().addCoins(given);
    notify(ListenerKind::Player);
    coinTime = now;
    showNotice("STRING_02020", level, FormatNumber(given));
    PackSend::singleton()->sendUploadGetAwardsLog(1);
}

VipLevelData CVipManager::getPlayerVipData(int32_t ofLevel) const {
    const auto brought = [&](Table table) {
        const int32_t* value = entry(table, ofLevel);
        return value ? *value : 0;
    };
    const auto stepFrom = [&](int32_t from) -> int64_t {
        const int32_t* gold = entry(goldSteps, from + 1);
        return gold ? *gold : 0;
    };
    // All steps up to the next level, less the gold bought. At level 1 with 150 gold and steps of
    // 100 and 200, 300 - 150 = 150 are still needed, and goldStep is 200.
    int64_t needed = -totalGold;
    for (int32_t from = 0; from <= level; ++from) needed += stepFrom(from);
    return {
        .storeDiscount = brought(store),
        .extraShipPlace = brought(shipPlace),
        .refreshAdjutantDiscount = brought(adjutantRefresh),
        .tradeScale = brought(trade),
        .shipMakeDiscount = brought(shipMaking),
        .expScale = brought(battleExperience),
        .dailyCoins = brought(dailyCoins),
        .remakeAdjutantDiscount = brought(adjutantRemake),
        .goldNeeded = int32_t(Count(needed)),
        .goldStep = int32_t(stepFrom(level)),
    };
}

// --- Rising ---

int32_t CVipManager::getMayReachVipLevel() const {
    // Each step is paid from what the earlier ones left: 350 gold with steps of 100, 200 and 400
    // leaves 250, then 50, which is short of 400, so he may reach level 2.
    int64_t gold = totalGold;
    int32_t reached = 0;
    for (const int32_t step : tables[goldSteps]) {
        if (gold < step) break;
        gold -= step;
        ++reached;
    }
    return reached;
}

int32_t CVipManager::getVipQualification() {
    if (!open) return 3;
    if (level >= topLevel) return 2;
    if (level >= getMayReachVipLevel()) return 1;
    // One level for each call, even when his gold goes further. It rises first, because the
    // awards, the message and the log below read it.
    ++level;
    ShoppingMall::singleton()->outdate();
    getAwardVipLevelUp();

    const std::string name =
        captainName(SocialInfo::singleton()->getPlatformName(), playerDesk().getPlayerRoleID());
    PackSend::singleton()->sendFloatMsg(StringWithFormat(BWLocalizedString("STRING_02019"), name, level), "");
    PackSend::singleton()->sendPlayerVipLogToServer(int32_t(totalGold), level);
    // Last, so that the record holds the level together with its coins, their time and the ship
    // place.
    recordDesk().saveAndUploadRecord();
    return 0;
}

void CVipManager::getAwardVipLevelUp() {
    // Makes getMoneyEveryDay pay the new level's coins even if he had those of the old level
    // today.
    coinTime = 0;
    addShipMax();
    getMoneyEveryDay();
}

void CVipManager::addShipMax() {
    const int32_t* places = entry(shipPlace, level);
    // The table only decides whether there is a place: 1 or more adds just one, up to the player's
    // limit.
    if (!places || *places < 1 || player().getShipMax() >= Player::maxOfPlayerShipLast()) return;
    player().setShipMax(player().getShipMax() + 1);
    showNotice("STRING_02021", level, 1);
}
