/*
 * Builds the pages of the player's treasures from the list in TreasureMgr and explains the one
 * that is pressed. The base class calls makePages on every refresh, so counts and places are read
 * anew each time, and a niche remembers its treasure only by its tag.
 */
#include "ui/treasures/MyTreasuresLayer.h"

#include <algorithm>

#include "controller/GameListener.h"
#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "model/TreasureMgr.h"
#include "ui/items/GoodsAttributesLayer.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/treasures/TreasureNiche.h"

namespace {

constexpr engine::Rect pages{160, 60, 640, 320};

// Of one that he had and gave away, the place stays.
const Treasure* treasureAt(size_t index) {
    // Null stands both for an index without an entry and for an entry that doesn't count;
    // makePages turns either into id 0 and a dash.
    const Treasure* treasure = TreasureMgr::singleton()->getTreasureFromListAtIndex(int32_t(index));
    return treasure && (treasure->getNumOfObtained() > 0 || treasure->isRestored()) ? treasure : nullptr;
}

} // namespace

MyTreasuresLayer::MyTreasuresLayer() : TreasurePages(pages) {
    hear({ObserverKind::SellTreasure});
    placeShelves(this);
}

std::vector<engine::Ref<engine::Layer>> MyTreasuresLayer::makePages() {
    const auto count = size_t(TreasureMgr::singleton()->numOfPlayerTreasures());
    std::vector<engine::Ref<engine::Layer>> made;
    // An empty list still gets one page of unknown places. Nine treasures make two pages, starting
    // at 0 and 8.
    for (size_t first = 0; first < std::max<size_t>(count, 1); first += shelfPlaces) {
        made.push_back(engine::make<engine::Layer>());
        const auto menu = placeMenu(made.back().get());
        for (size_t i = 0; i < shelfPlaces; ++i) {
            // Shelf places are counted on the screen, niches within the page: the first, at
            // 250,304, becomes 90,244.
            const auto niche = placeNiche(menu, placeOnShelf(i) - engine::Point{pages.x, pages.y},
                                          TreasureNiche::Bright, {this, &MyTreasuresLayer::onTreasureClick});
            const Treasure* treasure = treasureAt(first + i);
            niche->show(treasure ? treasure->getID() : 0);
            niche->setNumber(treasure ? StringWithFormat("%d", treasure->getNumOfObtained()) : "-");
        }
    }
    return made;
}

// Of one that he has given away there is nothing to sell.
void MyTreasuresLayer::onTreasureClick(TreasureNiche* niche) {
    const _GameTreasure treasure = treasureDesk().gameTreasureWithID(uint32_t(niche->tag()));
    GoodsAttributesLayer::ShowTTF(currentLayer(), treasure, treasure.owned);
}
