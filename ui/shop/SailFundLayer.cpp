/*
 * Lists the sail funds as offer rows and sells them for gold. The table asks for one cell per
 * picture, and a cell fetches its fund's terms when it is filled and again when it is pressed. A
 * press checks the gold, asks the player, and checks the gold once more before SailFundActivity
 * gets the order.
 */
#include "ui/shop/SailFundLayer.h"

#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "online/SailFundActivity.h"
#include "ui/frame/Purchase.h"
#include "ui/shop/OfferRow.h"

namespace {

// The length of this list is also the number of rows. A further fund needs its picture here and
// its name under the next STRING_SAILFUND number.
constexpr const char* pictures[] = {"fund-150.png", "fund-200.png", "fund-300.png"};

// Funds count from 1, rows from 0.
SailFund termsOf(int32_t row) {
    // A fund that isn't found becomes a default SailFund. Callers get a copy and need no null
    // check.
    const SailFund* fund = SailFundActivity::singleton()->getFundInfo(row + 1);
    return fund ? *fund : SailFund();
}
std::string nameOf(int32_t row) { return BWLocalizedString(StringWithFormat("STRING_SAILFUND_%d", row + 1)); }
// What is left of 100 when each day but the first pays the rate. With a rate of 10 and 5 days it
// is 100 + 10 * (1 - 5) = 60.
int32_t firstShare(const SailFund& fund) { return 100 + fund.rate * (1 - fund.days); }

class SailFundCell : public OfferRow {
public:
    SailFundCell() : OfferRow("STRING_4019") {}
    void updateSailFund(int32_t row) {
        const SailFund terms = termsOf(row);
        show(pictures[row], nameOf(row),
             StringWithFormat(BWLocalizedString("STRING_SAILFUND_DESC"), terms.price, terms.totalReturn));
    }

private:
    void onPress() override;
};

void SailFundCell::onPress() {
    // Static, so the table is still there when the question is answered, long after this call has
    // returned.
    constexpr static Refusal refusals[] = {{1, "STRING_6019", Refusal::GoldShort}};
    const auto row = int32_t(objectID());
    const SailFund terms = termsOf(row);
    // The comparison itself is the refusal code: with a price of 150, 149 gold gives 1, the key in
    // refusals, and 150 gold gives 0, which lets the purchase go on.
    const auto tryToBuy = [terms] { return int32_t(playerDesk().gamePlayer().gold < terms.price); };
    if (const int32_t refusal = tryToBuy()) return showRefusal(refusals, refusal);
    askToBuy(this, {.question = StringWithFormat(BWLocalizedString("STRING_SAILFUND_BUY_TIP"), terms.price,
                                                 nameOf(row), terms.firstReturn()),
                    .command =
                        [row, tryToBuy] {
                            // Gold may have been spent while the question stood open, so the same
                            // test runs again just before buying.
                            if (const int32_t refusal = tryToBuy()) return refusal;
                            SailFundActivity::singleton()->buySailFund(row);
                            return 0;
                        },
                    .refusals = refusals});
}

} // namespace

SailFundLayer::SailFundLayer() {
    placePicture(this, "fund-dikuang.png", {604, 296})->setScale(0.97f, 1.06f);
    // The tip quotes the first fund's share, rate and days, once for the whole screen.
    const SailFund terms = termsOf(0);
    placeRichText(
        this, StringWithFormat(BWLocalizedString("STRING_SAILFUND_TIP"), firstShare(terms), terms.rate, terms.days),
        {312, 490}, 584, fonts::small, inks::dark);
    placeOffers(this, this, 324);
}

engine::Size SailFundLayer::cellSizeForTable(XSTableView*) { return OfferRow::rowSize; }
uint32_t SailFundLayer::numberOfCellsInTableView(XSTableView*) { return uint32_t(std::size(pictures)); }

engine::Ref<XSTableViewCell> SailFundLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<SailFundCell>();
    cell->updateSailFund(int32_t(index));
    return cell;
}
