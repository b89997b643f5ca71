/*
 * Mirrors the goods that the server keeps for the player and fetches them on request. Each answer
 * comes in through DealWithStorageData, which passes it by minorMsg to onList or onHandedOut. The
 * map goods holds what was listed, onTheirWay the time at which each id was asked for. Only what
 * is in goods can be handed out, so a list has to arrive before that.
 */
#include "model/Storage.h"

#include <algorithm>

#include "controller/GameNotices.h"
#include "controller/GameRecord.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/JsonObject.h"
#include "foundation/Lookup.h"
#include "model/TreasureMgr.h"
#include "online/AchieveStatistics.h"
#include "online/Send.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Log.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Value;

namespace {

constexpr int32_t messageClass = 4;
// These values go out with a request and come back as minorMsg, so their order matters.
enum Command : int32_t { listGoods = 1, unused, handOut };

// In seconds, and a little less than the screens wait: when they say that nobody answers, he may ask again.
constexpr int64_t patience = 28;

int64_t myRole() { return playerDesk().getPlayerRoleID(); }

} // namespace

Storage* Storage::singleton() {
    static Storage storage;
    return &storage;
}

void Storage::Request2DownloadGoodsListFromStorage(int32_t goodsType) {
    send(messageClass, listGoods, {{"roleid", ownRole()}, {"goodstype", goodsType}});
}

void Storage::RequestGetGoodsFromStorage(std::span<const int64_t> ids) {
    for (const int64_t id : ids) {
        if (id == 0 || isOnItsWay(id)) continue;
        // Noted before the next id is looked at, so an id that stands twice in the list is sent
        // once.
        onTheirWay[id] = engine::Clock::seconds();
        send(messageClass, handOut, {{"roleid", ownRole()}, {"id", std::to_string(id)}});
    }
}

// An entry isn't removed when its time is up, it just stops counting: asked for at second 100, an
// id is on its way up to 127 and may be asked for again from 128.
bool Storage::isOnItsWay(int64_t id) const {
    const int64_t* since = lookUp(onTheirWay, id);
    return since && engine::Clock::seconds() - *since < patience;
}

void Storage::DealWithStorageData(const Value& reply) {
    switch (reply["minorMsg"].toInt()) {
    case listGoods: onList(reply); break;
    case unused: break;
    case handOut: onHandedOut(reply); break;
    default: engine::log("receive the error minormsg type from stroage operation");
    }
}

void Storage::onList(const Value& reply) {
    engine::log("receive the result of download stroage list");
    if (reply["result"].toInt() != 0) return;
    const int32_t goodsType = reply["goodstype"].toInt();
    // Goods that the server no longer lists vanish here, except those on their way; try_emplace
    // below keeps the old entry of these.
    if (goodsType == treasures) ClearGoods(treasures);
    const std::span<const Value> rows = listedEntries(reply, "goodslist");
    for (const Value& row : rows) {
        const Storage_Goods_tag entry{row["id"].toInt64(),      row["roleid"].toInt64(), row["goodsid"].toInt(),
                                      row["goodstype"].toInt(), row["goodscnt"].toInt(), row["swapcnt"].toInt()};
        goods.try_emplace(uint32_t(entry.id), entry);
    }
    if (goodsType != treasures) return;
    // An empty list sends two notices, this one first.
    if (rows.empty()) notices().NoticeTreasureStorageListSize();
    notices().NoticeDownLoadTreasureStorage();
}

void Storage::onHandedOut(const Value& reply) {
    engine::log("receive the result of draw goods from stroage");
    if (reply["result"].toInt() != 0) {
        // It doesn't say which: he chooses again.
        onTheirWay.clear();
        FloatMessage::showContent(BWLocalizedString("STRING_21107"));
        return notices().NoticeDownLoadTreasureStorage();
    }
    bool any = false;
    for (const Value& row : listedEntries(reply, "goodslist")) {
        const auto entry = goods.find(uint32_t(row["id"].toInt64()));
        // Already given or never listed. Skipping it means that an answer that comes twice gives
        // the treasure once.
        if (entry == goods.end()) continue;
        // A copy, as the entry is gone after the erase.
        const Storage_Goods_tag given = entry->second;
        goods.erase(entry);
        onTheirWay.erase(given.id);
        any = true;
        const uint32_t treasureID = uint32_t(given.goodsID);
        TreasureMgr::singleton()->addTreasureWithID(treasureID, given.goodsCnt);
        GameRecord::singleton()->rememberTreasure(treasureID, given.goodsCnt);
        AchieveStatistics::singleton()->AddStatisticsExchangeTreasure(given.goodsID, given.swapCnt);
        if (const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(treasureID)) {
            FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_21092"), treasure->getName()));
        }
    }
    if (!any) return;
    notices().NoticeDownLoadTreasureStorage();
    // Once for the whole answer, after all its treasures are in.
    GameRecord::singleton()->saveTreasuresOnly(myRole());
}

int32_t Storage::GetGoodsSize(int32_t goodsType) const {
    const auto isOfType = [&](const auto& entry) { return entry.second.goodsType == goodsType; };
    return int32_t(std::ranges::count_if(goods, isOfType));
}

// The index runs over goods of all types, by ascending key.
const Storage_Goods_tag* Storage::GetGoodsAtIndex(int32_t index) const { return elementAt(goods, index); }

void Storage::ClearGoods(int32_t goodsType) {
    // What is on its way still comes, and has to be known then.
    if (goodsType == 0) onTheirWay.clear();
    // With type 0 nothing is on its way by now, so everything goes.
    std::erase_if(goods, [&](const auto& entry) {
        const Storage_Goods_tag& stored = entry.second;
        return (goodsType == 0 || stored.goodsType == goodsType) && !isOnItsWay(stored.id);
    });
}
