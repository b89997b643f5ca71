/*
 * Shows one part of the collection at a time, with a table of rows at the left and a spread for
 * the chosen page at the right. Opening a part fetches its pages into a copy held here, and both
 * the table and the spread draw from that copy. A row's index in the table is its index in the
 * copy, so whoever replaces the pages must reload the table as well. Touching a row marks it as
 * chosen, reports a met page as looked at and redraws both sides.
 */
#include "ui/logbook/CollectionView.h"

#include <algorithm>

#include "foundation/Global.h"
#include "ui/toolkit/DropList.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Point;

namespace {

constexpr engine::Size rowSize{294, 60};
constexpr Point leftPage{498, 285};
// Of the frame's own size; of a port's view it shows the middle.
constexpr float pictureScale = 0.8f, viewScale = 0.48f;
// Cuts out x from 106 to 618. At viewScale inside the frame's 0.8 the 512 shrink to 512 * 0.48 *
// 0.8, about 197.
constexpr engine::Rect partOfView{106, 0, 512, 512};

class CollectionTableCell : public XSTableViewCell {
public:
    CollectionTableCell() {
        constexpr Point middle{147, 27};
        strip = placePicture(this, "an-niu.png", middle);
        name = placeWords(this, "", middle, 230, sizes::small, inks::dark, Align::Center);
        fresh = placePicture(this, "new.png", {256, 42});
        lock = placePicture(this, "suo.png", middle);
    }

    // Sets every changing property in both directions, so a cell that showed another page before
    // keeps nothing of it.
    void show(const _Collection& page, bool isChosen) {
        strip->setPicture(isChosen ? "an-niu-xuan-zhong.png" : "an-niu.png");
        name->setText(page.status == _Collection::Locked ? "" : page.name);
        name->setColor(BWForegroundColor(isChosen ? inks::cream : inks::dark));
        // Clear of the ribbon.
        const bool isNew = page.status == _Collection::New;
        // The left edge of the room stays at 27 either way: 127 - 100 for a new page, 147 - 120
        // for the others. Only the right edge moves, from 267 to 227. The division is needed
        // because the room is given in units, not pixels.
        name->setRoom((isNew ? 200 : 240) / engine::pixelsPerUnit);
        name->setPositionInPixels({isNew ? 127.0f : 147, 27});
        fresh->setVisible(isNew);
        lock->setVisible(page.status == _Collection::Locked);
    }

private:
    engine::Ref<engine::Sprite> strip, fresh, lock;
    engine::Ref<engine::Label> name;
};

engine::Ref<engine::Node> makePartRow(uint32_t row) {
    const auto line = engine::make<engine::Node>();
    placeText(line.get(), collectionTitle(CollectionPart(row)), {}, fonts::normal, inks::dark);
    return line;
}

} // namespace

CollectionView::CollectionView(const engine::Callback& onClose) {
    setTouchPriority(-188);
    setTargetShowHideStyle(this, _ShowStyleSlideUp, _HideStyleNone);
    addChild(WindowBackground::window());
    placePicture(this, "zuo-bian-di-kuang.png", {179, 285});
    placeSpread();
    count = placeText(this, "", {182, 53}, fonts::normal, inks::umber);
    list = placeListWithoutFrame(this, this, {35, 78, 294, 444});
    list->setCellHighlight(false);

    const auto menu = placeMenu(this);
    partButton = placeButton(menu, "gui-achieve-title-button.png", {332, 576},
                             {this, &CollectionView::onDropListTitleClicked});
    placeButton(menu, "close.png", {908, 586}, onClose);
    // Has to come last, for it writes to the counter, the part button, the table and the spread.
    open(CollectionPart::Officers);
}

void CollectionView::placeSpread() {
    placePicture(this, "dikuang.png", {635, 285});
    placePicture(this, "tujian.png", {683, 570});
    unknown = placePicture(this, "meiyoutupian.png", leftPage);
    frame = placePicture(this, "tujiankuang.png", leftPage);
    frame->setScale(pictureScale);
    const engine::Size size = frame->contentSizeInPixels();
    // A child of the frame, so it is hidden and scaled along with it; showPage switches only the
    // frame. Its place is the middle of the frame's own size, before scaling.
    picture = placePicture(frame.get(), "", {size.width / 2, size.height / 2});
    name = placeText(this, "", {777, 475}, fonts::normal, inks::umber, Align::Center, 206);
    description = placeRichText(this, "", {676, 430}, 206, fonts::small, inks::umber);
}

// --- The parts ---

void CollectionView::onDropListTitleClicked() {
    // A second press replaces the list that is still open instead of stacking another on it.
    if (parts) parts->removeFromParent();
    constexpr DropList::Look look{"xialakuang.png", {338, 415}, {228, 290, 220, 245}, {220, 49}};
    // Rows run from 0 to count - 1 and are cast straight to CollectionPart, here for the titles
    // and in onPart for the choice. The order of the enum is therefore the order of the list.
    parts = engine::make<DropList>(look, int32_t(CollectionPart::count), makePartRow,
                                   engine::Callback{this, &CollectionView::onPart});
    addChild(parts, 1);
    parts->show();
}

void CollectionView::open(CollectionPart next) {
    part = next;
    // The old choice must go before the table reloads, or the row with the same index in the new
    // part would be drawn as chosen.
    chosen.reset();
    pages = collectionPages(part);
    // New and seen pages both count as met, so looking at a page doesn't change the sum.
    const auto met =
        std::ranges::count_if(pages, [](const _Collection& page) { return page.status != _Collection::Locked; });
    count->setText(StringWithFormat("%d/%d", int64_t(met), int64_t(pages.size())));
    partButton->setCaption(collectionTitle(part));
    list->reloadData();
    showPage(nullptr);
}

// --- The pages ---

engine::Size CollectionView::cellSizeForTable(XSTableView*) { return rowSize; }

engine::Ref<XSTableViewCell> CollectionView::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<CollectionTableCell>();
    cell->show(pages[index], chosen == index);
    return cell;
}

void CollectionView::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    // A locked row can be chosen too; it is highlighted, but the spread shows the unknown picture.
    chosen = cell->objectID();
    // A reference into the copy, so what lookAtCollection changes in the page is there when the
    // table is refreshed below.
    _Collection& page = pages[*chosen];
    const bool isMet = page.status != _Collection::Locked;
    if (isMet) lookAtCollection(part, page);
    showPage(isMet ? &page : nullptr);
    list->refresh();
}

void CollectionView::showPage(const _Collection* page) {
    unknown->setVisible(!page);
    frame->setVisible(page);
    name->setText(page ? StringWithFormat(BWLocalizedString("COLLECTION_NAME_PRE"), page->name) : "");
    description->setText(page ? page->description : "");
    if (page) showPicture(*page);
}

void CollectionView::showPicture(const _Collection& page) {
    const bool isSmall = part == CollectionPart::Treasures || part == CollectionPart::Goods;
    picture->setPicture(page.picture);
    if (part == CollectionPart::Ports) picture->setPart(partOfView);
    // Set on each call because one sprite serves all parts: after a port at 0.48 an officer has to
    // go back to 1.
    picture->setScale(part == CollectionPart::Ports ? viewScale : isSmall ? 2 : 1);
}
