/*
 * Photographs windows that open over a game screen: the gold store, a popup for several sorts of
 * prize, and the request for a review. The game opens the store after a tap and the request after
 * a return to the city, while the prize popup is built here and hung on the current layer.
 */
#include <string>

#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/Award.h"
#include "model/FunctionMgr.h"
#include "platform/engine/Clock.h"
#include "tests/album/Album.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/PrizeShowLayer.h"

// What opens over a screen.

namespace {

void showGoldStore(Album& album) {
    album.beginGame();
    // Shopping is opened and the listeners are told before the tap, which needs the store within
    // reach.
    FunctionMgr::singleton()->setOpen(Function::Shopping);
    notify(ListenerKind::Unlock);
    album.tapAndSave({833, 618}, "gold");
    album.tapAndSave({210, 420}, "gold-waits");
}

void showPrizes(Album& album) {
    album.beginGame();
    const auto popup = engine::make<PrizeShowLayer>();
    currentLayer()->addChild(popup, 50);
    const struct {
        const char* name;
        _Award award;
    } prizes[] = {
        {"coins", {.type = _AwardTypeCoin, .coin = 12'500}},
        {"gold", {.type = _AwardTypeGold, .gold = 20}},
        {"reputation", {.type = _AwardTypeReputation, .reputation = 300}},
        {"goods", {.type = _AwardTypeGoods, .goodsID = 1101, .quantity = 40}},
        {"plans", {.type = _AwardTypeProp, .propID = 1001}},
        {"book", {.type = _AwardTypeProp, .propID = 2025}},
        {"map", {.type = _AwardTypeProp, .propID = 4142}},
        {"part", {.type = _AwardTypePart, .partID = 1002}},
    };
    for (const auto& prize : prizes) {
        // One popup serves all the prizes, so it takes the new award before it is shown again.
        popup->updatePropShow(prize.award);
        popup->show();
        album.play();
        album.save(std::string("prize-") + prize.name);
    }
}

// A day after he has begun.
void showReview(Album& album) {
    album.beginGame([] { notices().SetNextDayNotice(); });
    album.reply(1, 4, {{"upgrade", 0}, {"review_url", "https://sea.example/review"}});
    // A day in microseconds is 86,400,000,000, too much for 32 bits, hence the int64_t. The clock
    // moves before the return to the city, so that the day has passed when he arrives.
    engine::Clock::advance(int64_t{86'400} * 1'000'000);
    BWPostMessage(messageBackToCity);
    album.play(4);
    album.save("asks");
    album.pressAndSave("With pleasure", "thanks");
}

const Room review{"Dialogs review", showReview};
const Room gold{"Dialogs gold", showGoldStore}, prizes{"Dialogs prizes", showPrizes};

} // namespace
