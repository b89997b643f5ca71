/*
 * Runs two tables side by side, treasures on the left and the offers for the chosen one on the
 * right. What joins them is offers.row: choose() sets it, and the right-hand source reads it for
 * its count and its cells. Offers that the game lacks are ordered through letters; their answers
 * come in by onOffers, which orders again if they belong to another treasure, and showOffers then
 * redraws the right side.
 */
#include "ui/treasures/TreasureExchangeLayer.h"

#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "model/TreasureSwapMgr.h"
#include "ui/treasures/SwapBoardCell.h"
#include "ui/treasures/TreasureNiche.h"

using engine::Ref;

namespace {

constexpr engine::Point titlePlace{178, 412}, hintPlace{580, 270};

// A treasure that somebody offers.
class TreasureCell : public XSTableViewCell {
public:
    static constexpr engine::Size size{146, 126};

    void show(uint32_t treasureID, bool isChosen) {
        // A niche that once showed an unknown treasure keeps its dark frame, so a reused cell gets
        // a new niche instead of a refilled one.
        if (niche) niche->removeFromParent();
        niche = placeNode(this, engine::make<TreasureNiche>(), {size.width / 2, size.height / 2});
        niche->show(treasureID);
        niche->setTicked(isChosen);
    }

private:
    Ref<TreasureNiche> niche;
};

} // namespace

// --- The lists ---

engine::Size TreasureSource::cellSizeForTable(XSTableView*) { return TreasureCell::size; }
uint32_t TreasureSource::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(treasureDesk().GetTreasureSwapLeftListSize());
}
Ref<XSTableViewCell> TreasureSource::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<TreasureCell>();
    // The tick is worked out while the cell is filled, which is why choose() refreshes the left
    // table after changing the selection.
    cell->show(treasureDesk().GetTreasureSwapLeftListAtIndex(int32_t(index)), table->selectedRow() == index);
    return cell;
}

engine::Size SwapBoardDataSource::cellSizeForTable(XSTableView*) { return SwapBoardCell::size; }
uint32_t SwapBoardDataSource::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(treasureDesk().GetTreasureSwapRightListSize(row));
}
Ref<XSTableViewCell> SwapBoardDataSource::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<SwapBoardCell>();
    cell->show(treasureDesk().GetTreasureSwapRightTreasrueID(row, int32_t(index)), row);
    return cell;
}

// --- The board ---

TreasureExchangeLayer::TreasureExchangeLayer() {
    hear({ObserverKind::SwapTreasure});
    placePicture(this, "treasure-tip-boad.png", titlePlace);
    placeText(this, BWLocalizedString("STRING_1110"), titlePlace, fonts::small, inks::dark, Align::Center, 140, 1);
    placePicture(this, "treasure-divide.png", {280, 252});
    left = placeListWithoutFrame(this, &treasures, {105, 62, TreasureCell::size.width, 312});
    right = placeListWithoutFrame(this, &offers, {316, 62, SwapBoardCell::size.width, 380});
    for (const auto& list : {left, right}) list->setCellHighlight(false);
    hint = placeRichText(this, "", hintPlace, 440, fonts::large, inks::white, Align::Center, 1);
}

// Everything is asked for anew: other captains were here meanwhile. The offers are answered last.
void TreasureExchangeLayer::show() {
    ViewLayer::show();
    treasureDesk().RequestDownLoadLeftTreasureSwapList();
    choose(SwapBoardDataSource::own);
}

// In a new list the same row may hold another treasure or be gone. The row therefore goes back to
// the player's own offers before either table is drawn again.
void TreasureExchangeLayer::dealwithTreasureLeftList() {
    offers.row = SwapBoardDataSource::own;
    left->reloadData();
    showOffers();
}

void TreasureExchangeLayer::tableCellTouched(XSTableView* table, XSTableViewCell* cell) {
    if (table == left) choose(int32_t(cell->objectID()));
}
void TreasureExchangeLayer::tableCellTouchedAgain(XSTableView* table, XSTableViewCell*) {
    if (table == left) choose(SwapBoardDataSource::own);
}

void TreasureExchangeLayer::choose(int32_t row) {
    offers.row = row;
    // A negative row means his own offers and clears the selection at the left.
    left->select(row < 0 ? std::nullopt : std::optional(uint32_t(row)));
    left->refresh();
    // Nothing is ordered if the game has these offers already. The right side is redrawn either
    // way, so that the former treasure's offers don't stay on view.
    if (!treasureDesk().HasThisKindOfTreasureSwapSource(treasureDesk().GetTreasureSwapLeftListAtIndex(row)))
        askForOffers();
    showOffers();
}

void TreasureExchangeLayer::askForOffers() {
    const uint32_t treasureID = treasureDesk().GetTreasureSwapLeftListAtIndex(offers.row);
    // Those of another one don't count any more.
    letters.forget();
    // The order keeps the treasure's id and not its row, so it asks for the same one even if the
    // selection changes before it runs. An id of 0 asks for the player's own offers.
    letters.order([treasureID] {
        if (treasureID) treasureDesk().RequestDownLoadTreasureSwapList(treasureID);
        else treasureDesk().RequestDownLoadMyTresureSwapList();
    });
}

// The game keeps the offers of one treasure. Those of another one may come late, or after a swap.
bool TreasureExchangeLayer::areForAnother() const {
    if (offers.row == SwapBoardDataSource::own) return false;
    // Offers found under a row that isn't chosen show that the answer was for another treasure.
    // With row 2 chosen and offers under row 0, this gives true and onOffers asks again.
    for (int32_t row = 0; row < treasureDesk().GetTreasureSwapLeftListSize(); ++row)
        if (row != offers.row && treasureDesk().GetTreasureSwapRightListSize(row) > 0) return true;
    return false;
}

void TreasureExchangeLayer::onOffers() {
    // This comes before a new order can be made, so that the late answer isn't taken for the new
    // one's.
    letters.arrive();
    if (areForAnother()) askForOffers();
    showOffers();
}

void TreasureExchangeLayer::showOffers() {
    right->refresh();
    // While an answer is awaited an empty list proves nothing, so the hint stays blank until then.
    const bool hasNone = treasureDesk().GetTreasureSwapRightListSize(offers.row) == 0 && !letters.isUnderWay();
    hint->setText(hasNone ? BWLocalizedString("STRING_21094") : "");
}
