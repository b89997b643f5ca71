#pragma once

#include "ui/city/House.h"
#include "ui/city/TradelistLayer.h"

class CityContainer;
class InformationLayer;

// The market: a scale for the trade book, and a chart that tells where which wares are in fashion.
class ExchangeLayer : public House {
public:
    explicit ExchangeLayer(CityContainer& hub);
    ~ExchangeLayer() override;

    bool setHighlight(std::string_view key) override;
    void onEnter() override;
    void onExit() override;

private:
    void onMeTradeClick();
    void onHotMarketClick();

    engine::Ref<Button> trade, information;
    engine::Ref<TradelistLayer> book;
    engine::Ref<InformationLayer> chart;
};
