/*
 * Lists the exchange offers in a table, each row with its award and what must be given for it. The
 * layer is source and delegate of the table and fills each cell from the shop desk by its index. A
 * press on an offer runs a check first, then asks, and passes the exchange on as the command of
 * that question. A touch on the row goes to the card, which explains the award.
 */
#include "ui/shop/ActivityExcTableLayer.h"

#include "controller/AwardCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "online/ExchangeActivity.h"
#include "ui/frame/Purchase.h"
#include "ui/shop/OfferRow.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/MessageBox.h"

namespace {

constexpr int cardZ = 90;

std::string nameOf(const _GameAward& award) { return awardDesk().nameWithAward(award.type, award.subID); }

// One thing for others.
class ActivityExcCell : public OfferRow {
public:
    ActivityExcCell() : OfferRow("STRING_21061") {}
    void updateActivityExc(int32_t row);

private:
    void onPress() override;
    void refuse(int32_t answer) const;

    // The offer that the row was last filled with; onPress() works with this and not with an
    // index.
    ExchangeItem offer;
};

void ActivityExcCell::updateActivityExc(int32_t row) {
    offer = shopDesk().getExchangeAtIndex(row);
    std::string costs = BWLocalizedString("STRING_2218");
    // The costs become one line of text, each with its icon and number. Entries without a type are
    // unused places and are left out.
    for (const _GameAward& item : offer.items)
        if (item.type != _AwardTypeNone)
            costs += "  " + awardDesk().iconTextWithAward(item) + FormatNumber(item.number);
    show(awardPicture(offer.award), StringWithFormat("%s*%d", nameOf(offer.award), offer.award.number), costs);
}

void ActivityExcCell::onPress() {
    constexpr static Refusal refusals[] = {{offerAnswers::bagFull, "STRING_2323"}};
    // The check receives this to fill in. Items in it with a number above 0 are the ones that he
    // is told he lacks.
    ExchangeItem missing;
    const int32_t answer = shopDesk().tryExchangeItem(offer.id, missing);
    if (answer == offerAnswers::bagFull) return showRefusal(refusals, answer);
    if (answer != offerAnswers::accepted) {
        std::string names;
        for (const _GameAward& item : missing.items)
            if (item.number > 0) names += StringWithFormat(" <color=0,0,255>%s<color=default>", nameOf(item));
        // If the check refuses but names nothing that is lacking, no box appears.
        if (!names.empty()) MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_07003"), names));
        return;
    }
    // The callbacks hold a copy, because the cell may show another offer by the time he answers.
    const ExchangeItem wanted = offer;
    askToBuy(this, {.question = StringWithFormat(BWLocalizedString("STRING_02004-12"), nameOf(wanted.award),
                                                 wanted.award.number),
                    .command = [wanted] { return shopDesk().exchangeItem(wanted.id); },
                    .refusals = refusals,
                    .onBought =
                        [wanted] {
                            // Beside the list, which would cut the icons off.
                            showGain(currentLayer(), wanted.award);
                        }});
}

} // namespace

ActivityExcTableLayer::ActivityExcTableLayer() {
    addChild(card, cardZ);
    placeOffers(this, this);
}

engine::Size ActivityExcTableLayer::cellSizeForTable(XSTableView*) { return OfferRow::rowSize; }
uint32_t ActivityExcTableLayer::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(shopDesk().numOfExchanges());
}

engine::Ref<XSTableViewCell> ActivityExcTableLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<ActivityExcCell>();
    // A taken cell may still hold an earlier offer, so it is filled on each call.
    cell->updateActivityExc(int32_t(index));
    return cell;
}

void ActivityExcTableLayer::tableCellTouched(XSTableView*, XSTableViewCell* row) {
    // The row's objectID serves as the index of the offer, the same number that filled the cell.
    card->explain(shopDesk().getExchangeAtIndex(int32_t(row->objectID())).award);
}
