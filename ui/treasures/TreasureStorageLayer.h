#pragma once

#include <array>
#include <cstdint>

#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/treasures/TreasureNiche.h"

struct Storage_Goods_tag;

// The treasures that the server keeps for the captain: what he swapped for, and what came back from the swap board. He
// chooses some of them and takes them out.
class TreasureStorageLayer : public Listening<ViewLayer> {
public:
    TreasureStorageLayer();
    // The next one asks again.
    ~TreasureStorageLayer() override;

    void show() override;
    void onHidden() override { goods.forget(); }
    void dealwithTreasureStorageList() override;
    void dealwithTheNoticeofTreasureSotrageSize() override;

private:
    void InitDatas();
    void OnSelected(TreasureNiche* niche);
    void OnGetTreasure();
    int64_t takenOut(uint32_t treasureID) const;

    struct Place {
        engine::Ref<TreasureNiche> niche;
        // 0 for an empty one.
        int64_t id = 0;
        int32_t count = 0;
    };
    std::array<Place, shelfPlaces> places;
    engine::Ref<engine::Menu> menu;
    const engine::Ref<Button> take;
    Delivery goods;
};
