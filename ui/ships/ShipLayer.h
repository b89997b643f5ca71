/*
 * Joins a list of ships to a large view of one of them through the index chosen. ShipList supplies
 * the rows, this class takes the touches as the table's delegate, and touches and ship updates end
 * in showShip, which calls showSlot for the parts.
 */
#pragma once

#include <array>

#include "ui/ships/LargeShip.h"
#include "ui/ships/ShipList.h"
#include "ui/ships/ShipLook.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"

class PartsManage;
class RepairView;

// The player's ships, one by one: what each can do, what she carries, and her parts. Here he repairs and sells them.
class ShipLayer : public Listening<ViewLayer>, public XSTableViewDelegate {
public:
    ShipLayer();

    void show() override;
    // The one that he has just built or remade.
    void chooseNewest();
    void updateFromBoat() override;
    void updateFromPlayer(const _GamePlayer& player) override;
    void tableCellTouched(XSTableView*, XSTableViewCell* cell) override;

private:
    struct Slot {
        engine::Ref<Button> button;
        engine::Ref<engine::Sprite> icon;
        engine::Ref<engine::Label> empty, grade;
        bool isUsed = false;
    };
    void placeNumbers();
    void placeSlots();
    void showShip();
    void showSlot(int32_t slot, bool isThere);

    void onMorePlaces();
    void onRepairClick();
    void onSellClick();
    void onSureSellShip();
    void onCompClick(engine::Object* slot);
    void OnUninstallParts();
    void onPartsSelceted(int row);

    // Handed to the list by address, so it must live as long as the list asks for rows.
    ShipList source;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Menu> menu;
    engine::Ref<LargeShip> ship;
    engine::Ref<engine::Label> count, hull;
    // Indexed by ShipNumber; the entries for _ShipHull and _ShipPlacesForParts stay null.
    std::array<engine::Ref<engine::Label>, numberOfShipNumbers> numbers;
    std::array<Slot, 4> slots;
    engine::Ref<Button> repair, sell;
    engine::Ref<CoinBar> coins;
    engine::Ref<GoldBar> gold;
    engine::Ref<RepairView> repairing;
    engine::Ref<PartsManage> parts;
    // chosen is a place at the desk, not a ship's id.
    int32_t chosen = 0, pressedSlot = 0;
};
