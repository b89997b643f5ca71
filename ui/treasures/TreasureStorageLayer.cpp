/*
 * Shows the treasures in storage on shelves and lets the captain take out those he ticks. Showing
 * the layer draws what is known and orders the list if there is none; when a list arrives,
 * InitDatas builds the shelves anew. The ticks live in the niches, while places ties each niche to
 * the id and count of its pile. OnGetTreasure turns the ticks into one request.
 */
#include "ui/treasures/TreasureStorageLayer.h"

#include <algorithm>

#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "model/Storage.h"
#include "model/Treasure.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

namespace {

constexpr engine::Point titlePlace{178, 410};

} // namespace

TreasureStorageLayer::TreasureStorageLayer()
    : take(placeButton(placeMenu(this), "common-button-bg-2.png", {480, 36},
                       {this, &TreasureStorageLayer::OnGetTreasure}, BWLocalizedString("STRING_1028"))) {
    hear({ObserverKind::TreasureStorage});
    placeShelves(this);
    placePicture(this, "treasure-tip-boad.png", titlePlace);
    placeText(this, BWLocalizedString("STRING_21051"), titlePlace, fonts::small, inks::dark, Align::Center, 140, 1);
}

TreasureStorageLayer::~TreasureStorageLayer() { treasureDesk().ClearStorageGoodsList(Storage::treasures); }

void TreasureStorageLayer::show() {
    ViewLayer::show();
    InitDatas();
    // A size of 0 is taken as a list not loaded yet. The destructor empties it, so a later layer
    // comes through here again.
    if (treasureDesk().RequestGetStorageGoodsListsize(Storage::treasures) == 0)
        goods.order([] { treasureDesk().RequestDownloadGoodsListInStorage(Storage::treasures); });
}

void TreasureStorageLayer::InitDatas() {
    std::vector<int64_t> chosen;
    // The niches are about to be replaced, so ticks are remembered by pile id and not by shelf: a
    // pile that moves up keeps its tick. On the first call there are no niches yet.
    for (const Place& place : places)
        if (place.niche && place.niche->isTicked()) chosen.push_back(place.id);
    if (menu) menu->removeFromParent();
    menu = placeMenu(this);
    for (size_t i = 0; i < places.size(); ++i) {
        const Storage_Goods_tag* entry = Storage::singleton()->GetGoodsAtIndex(int32_t(i));
        // An entry with a count of 0 or an unknown treasure is shown as an empty place.
        const bool isThere =
            entry && entry->goodsCnt > 0 && treasureDesk().gameTreasureWithID(uint32_t(entry->goodsID)).id;
        const auto niche =
            placeNiche(menu, placeOnShelf(i), TreasureNiche::Bright, {this, &TreasureStorageLayer::OnSelected});
        places[i] = {niche};
        niche->show(isThere ? uint32_t(entry->goodsID) : 0);
        niche->setNumber(isThere ? StringWithFormat("%d", entry->goodsCnt) : "-");
        if (isThere) places[i] = {niche, entry->id, entry->goodsCnt};
        niche->setTicked(isThere && std::ranges::count(chosen, entry->id) > 0);
    }
    // By now each place has a niche, which is why the other methods use them without a check.
    take->setEnabled(std::ranges::any_of(places, [](const Place& place) { return place.niche->isTicked(); }));
}

// How many of them he has chosen, or are on their way to him.
int64_t TreasureStorageLayer::takenOut(uint32_t treasureID) const {
    int64_t count = 0;
    for (const Place& place : places)
        if ((place.niche->isTicked() || Storage::singleton()->isOnItsWay(place.id)) &&
            place.niche->tag() == treasureID)
            count += place.count;
    return count;
}

void TreasureStorageLayer::OnSelected(TreasureNiche* niche) {
    const auto isTicked = [](const Place& place) { return place.niche->isTicked(); };
    const auto pressed = std::ranges::find(places, niche, [](const Place& place) { return place.niche.get(); });
    // A pile already asked for can't be ticked again, or it would be requested twice.
    if (pressed != places.end() && Storage::singleton()->isOnItsWay(pressed->id)) return;
    const auto treasureID = uint32_t(niche->tag());
    // Ticked before the sum, so that takenOut counts this pile too. With 5 owned, 3 on their way
    // and 4 in this pile, 12 is held against the limit.
    niche->setTicked(!niche->isTicked());
    // What goes beyond would be lost.
    if (niche->isTicked() &&
        treasureDesk().GetNumOfMyTreasureWithID(treasureID) + takenOut(treasureID) > Treasure::mostOwned) {
        niche->setTicked(false);
        MessageBox::showOK(BWLocalizedString("STRING_5038"));
    }
    take->setEnabled(std::ranges::any_of(places, isTicked));
}

void TreasureStorageLayer::OnGetTreasure() {
    std::vector<int64_t> ids;
    for (const Place& place : places) {
        if (place.niche->isTicked()) ids.push_back(place.id);
        place.niche->setTicked(false);
    }
    take->setEnabled(false);
    // He may take more while the first ones are on their way.
    treasureDesk().RequestGetGoodsFromStorage(ids);
    // The last letter is waited for, too.
    goods.forget();
    goods.order([] {});
}

void TreasureStorageLayer::dealwithTreasureStorageList() {
    InitDatas();
    const auto isOnItsWay = [](const Place& place) { return Storage::singleton()->isOnItsWay(place.id); };
    // Looked at after InitDatas, so that the ids are those of the new list. One pile still on its
    // way keeps the wait going.
    if (std::ranges::none_of(places, isOnItsWay)) goods.arrive();
}

void TreasureStorageLayer::dealwithTheNoticeofTreasureSotrageSize() {
    if (isVisible()) FloatMessage::showContent(BWLocalizedString("STRING_21093"));
}
