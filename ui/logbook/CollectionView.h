#pragma once

#include <optional>
#include <vector>

#include "ui/logbook/CollectionPages.h"
#include "ui/toolkit/Place.h"

class DropList;

// The collection book: officers, treasures, ships, ports and goods. What he has met has a page with a picture and a few
// words; all else is locked.
class CollectionView : public ViewLayer, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    // The callback closes it.
    explicit CollectionView(const engine::Callback& onClose);

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(pages.size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell* cell) override;

private:
    void placeSpread();
    void onDropListTitleClicked();
    void open(CollectionPart part);
    void onPart(int32_t number) { open(CollectionPart(number)); }
    void showPage(const _Collection* page);
    void showPicture(const _Collection& page);

    CollectionPart part = CollectionPart::Officers;
    std::vector<_Collection> pages;
    std::optional<uint32_t> chosen;

    engine::Ref<Button> partButton;
    engine::Ref<DropList> parts;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Label> count, name;
    engine::Ref<RichLabel> description;
    engine::Ref<engine::Sprite> unknown, frame, picture;
};
