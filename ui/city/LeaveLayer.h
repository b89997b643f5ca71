#pragma once

#include <array>

#include "ui/toolkit/AdjutantSprite.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Place.h"

struct PortPurchaseStatus;

// Before the ship leaves the port: how full she is of sailors and food, how whole she is, and what coins can do about
// it.
class LeaveLayer : public Listening<ViewLayer> {
public:
    explicit LeaveLayer(const engine::Callback& onClose);

    // Whoever leads the fleet now stands beside it.
    void updateAdjutantSp();
    bool setHighlight(std::string_view key);
    void updateFromFleet(const _GameFleet& fleet) override;

private:
    const Sheets pictures{"gui-out-sea"};
    // A field with its picture, its words and, for what can be filled, a bar.
    struct Supply {
        engine::Ref<Button> button;
        engine::Ref<engine::Sprite> bar;
    };
    Supply placeField(const char* picture, const char* caption, float x, void (LeaveLayer::*onPress)(),
                      bool withBar);
    void fill(const Supply& supply, int64_t has, int64_t room);
    void report(const PortPurchaseStatus& purchase, const char* words, int32_t firstRefusal);

    void onEnlistManClick();
    void onBuySupplyClick();
    void onFixShipClick();
    void onOutSeaClick();
    void putToSea();

    engine::Ref<engine::Menu> menu;
    Supply sailors, food, hull, sea;
    engine::Ref<AdjutantSprite> officer;
};
