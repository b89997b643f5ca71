#pragma once

#include "ui/sea/AreaMap.h"

class HotPopLayer;

// The chart that also tells what the markets of a port have, and what is in fashion there. At sea and in the market it is
// opened the same way:
//
//     chart = engine::make<InformationLayer>([this] { return onChartClose(); });
//     addChild(chart, 50);
//     chart->show();
class InformationLayer : public AreaMap {
public:
    explicit InformationLayer(std::function<bool()> staysOpen = {});

    void hide() override;
    // Also "autosail", on the card of a port.
    bool setHighlight(std::string_view key) override;

protected:
    void onSelectCity(uint32_t cityID) override;

private:
    const engine::Ref<HotPopLayer> card;
};
