/*
 * Fetches the server's exchange offers and finds them by id. downloadItems only sends the
 * question; the offers and their time change when onDownloadItemsCompleted gets a good reply.
 * Until then needDownloadItems keeps its answer.
 */
#include "online/ExchangeActivity.h"

#include <algorithm>

#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "foundation/Global.h"
#include "online/PackSend.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

// Seconds of the server's clock.
constexpr int64_t freshFor = 300;

} // namespace

ExchangeActivity* ExchangeActivity::singleton() {
    static ExchangeActivity exchange;
    return &exchange;
}

// The time starts at 0, so the first check asks for a download. Later offers hold for 300 seconds:
// at 301 they are due again.
bool ExchangeActivity::needDownloadItems() const { return gameClock().getServerTime() - downloadTime > freshFor; }

void ExchangeActivity::downloadItems() { PackSend::singleton()->sendQueryExchange(); }

void ExchangeActivity::onDownloadItemsCompleted(const Value& reply) {
    // A failed reply keeps the old offers and their time.
    if (reply["result"].toInt() != 0) return;
    // Pointers handed out by getItemWithID or getItemAtIndex end here, so don't hold them across a
    // download.
    offers.clear();
    for (const Value& row : reply["list"].list()) {
        // Letter by letter: 1.9 comes after 1.10.
        if (BWAppVersion() < row["required_version"].text()) continue;
        ExchangeItem& offer =
            offers.emplace_back(row["id"].toUnsigned(), AwardCommands::awardFromDict(row["item"]));
        for (const Value& item : row["changes"].list()) offer.items.push_back(AwardCommands::awardFromDict(item));
    }
    downloadTime = gameClock().getServerTime();
}

const ExchangeItem* ExchangeActivity::getItemWithID(uint32_t id) const {
    const auto offer = std::ranges::find(offers, id, &ExchangeItem::id);
    return offer == offers.end() ? nullptr : &*offer;
}
