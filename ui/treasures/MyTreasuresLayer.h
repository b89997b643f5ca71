#pragma once

#include "ui/treasures/TreasurePages.h"

class TreasureNiche;

// The captain's own treasures, eight on a page: what each is, and how many he has. From here he sells them.
class MyTreasuresLayer : public TreasurePages {
public:
    MyTreasuresLayer();

    void UpdateMyTreasure() override { refresh(); }

private:
    std::vector<engine::Ref<engine::Layer>> makePages() override;
    void onTreasureClick(TreasureNiche* niche);
};
