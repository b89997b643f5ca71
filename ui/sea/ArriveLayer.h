#pragma once

#include <array>
#include <cstdint>

#include "ui/toolkit/ItemSlot.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"
#include "ui/toolkit/Sheets.h"

// The card of a port that the player has touched on the water: what it is like, and what is in fashion there. From it his
// ship goes there, or in when she lies before it.
class ArriveLayer : public Popup {
public:
    ArriveLayer();

    void updateCityByID(uint32_t cityID);

protected:
    void onClose() override;

private:
    void onGoClick();

    struct Goods {
        engine::Ref<ItemSlot> slot;
        engine::Ref<engine::Label> days;
    };
    const Sheets pictures{"gui-map"};
    uint32_t city = 0;
    engine::Ref<engine::Label> name, noFashion;
    engine::Ref<RichLabel> description;
    std::array<Goods, 2> goods;
};
