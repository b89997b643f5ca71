#pragma once

#include <vector>

#include "controller/BagCommands.h"
#include "ui/toolkit/ItemSlot.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The captain's bag: four pages of things. Touched, one explains itself, and can be sold; what a treasure map leads to can
// be found for gold. Whoever opens the bag also closes it.
class PackageLayer : public Listening<ViewLayer> {
public:
    explicit PackageLayer(const engine::Callback& onClose);
    // He may open it soon.
    static void readPicturesAhead();

    void updateFromPackage() override;
    void eventAdjutantLevelUp(const _GameAdjutantLevelUp& rise) override;

private:
    void placePages();
    void changePageShow(int page);
    void fillPage(int32_t page);
    void fillNextPage();
    void onGoodsClick(int index);
    void onOpenMohoClick();
    void onSellClicked();
    void onFindClicked();
    void onSureFindClicked();
    void onFindEnd();

    engine::Ref<PagedScrollLayer> pager;
    std::vector<engine::Ref<ItemSlot>> slots;
    // Pages that show what is in the bag now.
    int32_t filled = 0;
    std::vector<engine::Ref<engine::Sprite>> marks;
    engine::Ref<engine::Label> room;
    // What he has touched last. The bag is sorted, so its place may change while a dialog is open.
    _GameProp chosen;
};
