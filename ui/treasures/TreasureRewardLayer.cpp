/*
 * Lists the rewards, two to a page, each with the treasures that it costs, and carries out the
 * exchange. A treasure that he is short of leads through a question to the swap dialog; a reward's
 * button leads through another to onSureExchange, which sends the request and rebuilds the pages.
 * The message boxes call back without an argument, so wanted and chosen hold what was pressed in
 * the meantime.
 */
#include "ui/treasures/TreasureRewardLayer.h"

#include <algorithm>

#include "controller/GameListener.h"
#include "controller/PartCommands.h"
#include "controller/ShipCommands.h"
#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "ui/items/GoodsAttributesLayer.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/treasures/FirstSwapTreasureLayer.h"
#include "ui/treasures/TreasureNiche.h"

using engine::Callback;
using engine::Point;

namespace {

constexpr engine::Rect pages{160, 14, 640, 390};
// The rows of a page, and one that has a page for itself.
constexpr float rowHeights[] = {325, 125}, loneHeight = 223;
constexpr float firstColumn = 85, columnWidth = 158, awardColumn = 559, buttonBelow = 91;
constexpr int dialogZ = 100;

// What he has is red while it falls short and white otherwise; what is needed is yellow. Having 1
// of 3 gives a red 1 before the 3.
std::string numbersOf(const _GameTreasureReward::Price& price) {
    return StringWithFormat(price.owned < price.count ? "<color=255,90,70>%d<color=255,255,0>/%d"
                                                      : "<color=255,255,255>%d<color=255,255,0>/%d",
                            price.owned, price.count);
}

// For parts, for treasures, and for all that goes into his bag.
std::string whyNoRoom(int32_t kind) {
    constexpr int32_t part = 0, treasure = 3;
    if (kind == part) return StringWithFormat(BWLocalizedString("STRING_2322"), partDesk().maxOfParts());
    return BWLocalizedString(kind == treasure ? "STRING_5038" : "STRING_2323");
}

} // namespace

TreasureRewardLayer::TreasureRewardLayer() : TreasurePages(pages) { hear({ObserverKind::ExchangeTreasure}); }

// How many swaps he has on the board counts for the next one.
void TreasureRewardLayer::show() {
    TreasurePages::show();
    treasureDesk().RequestDownLoadMyTresureSwapList();
}

std::vector<engine::Ref<engine::Layer>> TreasureRewardLayer::makePages() {
    std::vector<engine::Ref<engine::Layer>> made;
    engine::Ref<engine::Menu> menu;
    const int32_t count = treasureDesk().numOfRewardItem();
    // Runs once even without rewards, so that there is still a page, though an empty one.
    for (int32_t i = 0; i < std::max(count, 1); ++i) {
        if (i % 2 == 0) {
            made.push_back(engine::make<engine::Layer>());
            menu = placeMenu(made.back().get());
        }
        // With three rewards, the first two share a page at heights 325 and 125, and the third
        // stands alone on the next at 223.
        const bool isAlone = i % 2 == 0 && i + 1 == count;
        if (i < count)
            placeReward(menu, treasureDesk().treasureRewardItemAtIndex(i),
                        isAlone ? loneHeight : rowHeights[i % 2]);
    }
    return made;
}

void TreasureRewardLayer::placeReward(const engine::Ref<engine::Menu>& menu, const _GameTreasureReward& reward,
                                      float y) {
    float x = firstColumn;
    for (const _GameTreasureReward::Price& price : reward.treasures) {
        const bool isShort = price.owned < price.count;
        // Frame and picture follow different tests. With 1 of 2 the frame stays bright, but the
        // picture is faint and a press offers a swap; with enough of it the niche gets no callback
        // and explains itself.
        const auto niche = placeNiche(menu, {x, y}, price.owned > 0 ? TreasureNiche::Bright : TreasureNiche::Dark,
                                      isShort ? Callback{this, &TreasureRewardLayer::onShortClick} : nullptr);
        niche->show(price.treasureID);
        niche->setShort(isShort);
        niche->setNumber(numbersOf(price));
        x += columnWidth;
        // Compares addresses, which works because the loop takes each price by reference. A copy
        // would never match.
        const bool isLast = &price == &reward.treasures.back();
        // By now x is at the next column, so the sign falls halfway between: after the first
        // treasure x is 243 and the sign stands at 164.
        placeText(menu.get(), BWLocalizedString(isLast ? "STRING_21098" : "STRING_21097"), {x - columnWidth / 2, y},
                  fonts::large, inks::cream);
    }
    const auto award =
        placeNiche(menu, {awardColumn, y}, TreasureNiche::Golden, {this, &TreasureRewardLayer::onRightGoodsClick});
    award->showPicture(reward.icon);
    // Unlike show(), showPicture() leaves the tag alone, so the reward's id has to be set here for
    // onRightGoodsClick.
    award->setTag(reward.id);
    const auto button =
        placeButton(menu, "common-button-bg-1.png", {awardColumn, y - buttonBelow},
                    {this, &TreasureRewardLayer::onRewardClicked}, BWLocalizedString("STRING_21061"));
    button->setTag(reward.id);
    button->setEnabled(reward.claimable);
}

// --- A treasure that he lacks ---

void TreasureRewardLayer::onShortClick(TreasureNiche* niche) {
    wanted = uint32_t(niche->tag());
    const auto nameOf = [](uint32_t id) { return treasureDesk().gameTreasureWithID(id).name; };
    // The refusal below names the first two of these, so the list must hold at least two. Having
    // one of any of them is enough to go on to the swap.
    const auto given = treasureDesk().CheckTreasureSwapConditon(wanted);
    const bool canSwap =
        std::ranges::any_of(given, [](uint32_t id) { return treasureDesk().GetNumOfMyTreasureWithID(id) > 0; });
    if (canSwap)
        MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_2107"), nameOf(wanted)),
                                      {this, &TreasureRewardLayer::onSuretoSwap});
    else
        MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_21109"), nameOf(wanted), nameOf(given[0]),
                                            nameOf(given[1])));
}

void TreasureRewardLayer::onSuretoSwap() {
    const auto dialog = engine::make<FirstSwapTreasureLayer>(wanted);
    addChild(dialog, dialogZ);
    dialog->show();
}

// --- The exchange ---

void TreasureRewardLayer::onRightGoodsClick(TreasureNiche* niche) {
    constexpr int32_t paperOrBook = 2;
    // Reward ids start at 1 and indexes at 0, so the tag 1 means the entry at index 0.
    const _GameTreasureReward reward = treasureDesk().treasureRewardItemAtIndex(int32_t(niche->tag()) - 1);
    // What the ship will be; nothing for a book.
    const std::string plans =
        reward.kind == paperOrBook ? shipDesk().getDescriptionOfPaper(uint32_t(reward.goodsID)) : "";
    GoodsAttributesLayer::Show(currentLayer(), reward.icon, reward.name,
                               plans.empty() ? reward.description : plans);
}

void TreasureRewardLayer::onRewardClicked(Button* button) {
    TrackMgr::singleton()->addTrackAction(_TrackTreasureExchange);
    // This is the id and not the index: onSureExchange takes off 1 for the lookup but sends it
    // unchanged in the request.
    chosen = int32_t(button->tag());
    MessageBox::showConfirmCancel(BWLocalizedString("STRING_21106"), {this, &TreasureRewardLayer::onSureExchange});
}

void TreasureRewardLayer::onSureExchange() {
    // Read afresh, since his treasures may have changed while the question was open. It is also a
    // copy, so kind and name still belong to this reward after the request.
    const _GameTreasureReward reward = treasureDesk().treasureRewardItemAtIndex(chosen - 1);
    if (!reward.claimable) return;
    // Any answer but exchanged is told to him as a lack of room, in the words for this kind of
    // reward.
    if (treasureDesk().RequestTrasureReward(uint32_t(chosen)) != treasureAnswers::exchanged)
        return (void)MessageBox::showOK(whyNoRoom(reward.kind));
    TrackMgr::singleton()->addTrackAction(_TrackExchangeSucceed);
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_21105"), reward.name));
    // The counts and buttons on view were worked out before the exchange, so the pages are built
    // again; he stays on the page where he was.
    refresh();
}
