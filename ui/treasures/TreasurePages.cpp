/*
 * Keeps the frame around a tab's pages: the total, the page number and the pager. refresh()
 * discards the pager, builds another from the derived class's makePages() and returns to the page
 * noted in currentPage, which changePageShow keeps up to date.
 */
#include "ui/treasures/TreasurePages.h"

#include <algorithm>

#include "controller/TreasureCommands.h"
#include "foundation/Global.h"

namespace {
constexpr engine::Point totalPlace{480, 424}, numberPlace{480, 20};
}

TreasurePages::TreasurePages(const engine::Rect& window)
    : window(window), total((placePicture(this, "treasure-total.png", totalPlace),
                             placeText(this, "", totalPlace, fonts::normal, inks::cream, Align::Center, 180, 1))),
      number((placePicture(this, "treasure-numberframe.png", numberPlace),
              placeRichText(this, "", numberPlace, 110, fonts::normal, inks::cream, Align::Center, 1))) {}

void TreasurePages::show() {
    ViewLayer::show();
    refresh();
}

void TreasurePages::refresh() {
    if (pager) {
        removeManagedLayerWithTouchEnabled(pager.get());
        pager->removeFromParent();
    }
    total->setText(StringWithFormat(BWLocalizedString("STRING_1102"), treasureDesk().numOfPlayerAllTreasures()));
    pager = placePager(this, makePages(), window, 0, 10);
    pager->addArrowTo(false, this, 20, {145, 240});
    pager->addArrowTo(true, this, 20, {815, 240});
    // Set before the move below, so that a page change reported by it reaches the number.
    pager->setPageShownCallback({this, &TreasurePages::changePageShow});
    // Pages count from 1. If he was on page 3 and two are left, he lands on page 2.
    pager->moveToPage3(std::min(currentPage, pager->getPageCount()));
}

void TreasurePages::changePageShow(int page) {
    currentPage = page;
    number->setText(StringWithFormat("%d<color=255,255,0>/%d", page, pager->getPageCount()));
}
