/*
 * Fills the cards of the parts on sale and carries out a purchase. The cards come from OfferCards,
 * which asks here for their number and contents. A touched card goes through ask() to a confirm
 * box and from there to onConfirmBuy(), with the index kept in wanted between the two.
 */
#include "ui/ships/BuyComponentLayer.h"

#include "controller/GameListener.h"
#include "controller/PartCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/PartNumbers.h"
#include "ui/toolkit/TRMessageBox.h"

BuyComponentLayer::BuyComponentLayer() : OfferCards("coin-icon-small.png", {480, 62}) {
    hear({ListenerKind::Player});
    purse = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {706, 46});
    placeCards();
}

int32_t BuyComponentLayer::count() const { return partDesk().numOfPartOnSale(); }

OfferCards::Card BuyComponentLayer::cardOf(int32_t index) const {
    const _GamePart part = partDesk().gamePartOnSaleAtIndex(index);
    // The picture is found by the part's id: part 7 shows component-icon-7.png.
    return {StringWithFormat("component-icon-%u.png", part.id), part.name, part.price};
}

void BuyComponentLayer::fill(engine::Node* card, int32_t index) const {
    const _GamePart part = partDesk().gamePartOnSaleAtIndex(index);
    placeText(card, BWLocalizedString("STRING_2019") + StringWithFormat(" %d/%d", part.curDurable, part.maxDurable),
              {145, 134}, fonts::small, inks::yellow, Align::Left, 184, 1)
        ->setColor(signals::yellow);
    placeText(card, StringWithFormat("Lv %d", part.grade), {114, 84}, fonts::raisedSmall, inks::cream, Align::Right,
              60, 2);
    // In two columns on the parchment.
    const std::vector<PartNumber> adds = partNumbers(part.append);
    for (size_t i = 0; i < adds.size(); ++i) {
        // Four lines fill a column before the next begins. Index 5 gives column 1 and row 1, so x
        // is 156 + 90 = 246 and y is 108 - 16 = 92.
        const engine::Point place{156 + 90 * float(i / 4), 108 - 16 * float(i % 4)};
        const auto line = placeText(card, adds[i].name + StringWithFormat(" %+d", adds[i].value), place,
                                    fonts::small, partColor(adds[i].value), Align::Left, 104, 1);
        // Multiplied rather than set, so that a scale the text already has is kept.
        line->setScale(0.8f * line->scaleX());
    }
}

void BuyComponentLayer::updateFromPlayer(const _GamePlayer& player) { purse->updateCoins(player.coins, true); }

void BuyComponentLayer::ask(int32_t index) {
    // The confirm box calls back without an index, so it is remembered here.
    wanted = index;
    const _GamePart part = partDesk().gamePartOnSaleAtIndex(index);
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_2307"), part.name, FormatNumber(part.price)),
        {this, &BuyComponentLayer::onConfirmBuy});
}

void BuyComponentLayer::onConfirmBuy() {
    // Too few coins and a full store each get their own message; other failures pass without one.
    switch (partDesk().buyPartAtIndex(wanted)) {
    case partAnswers::done: return ScriptMgr::singleton()->onBuyPart();
    case partAnswers::coinsShort: return (void)MessageBox::showOK(BWLocalizedString("STRING_2308"));
    case partAnswers::noRoom:
        return (void)TRMessageBox::showOK(
            StringWithFormat(BWLocalizedString("STRING_2322"), partDesk().maxOfParts()));
    default: return;
    }
}
