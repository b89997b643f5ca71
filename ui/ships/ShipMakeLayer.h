#pragma once

#include <array>
#include <memory>

#include "model/Player.h"
#include "ui/ships/ShipAttributeBar.h"
#include "ui/ships/ShipStuffBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Waiting.h"

class AdjutantCommission;
class ShipyardView;

// Building a ship from a blueprint. She is the player's at once; for eleven seconds the window shows how she grows, and
// how much better than her plan she becomes.
class ShipMakeLayer : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    explicit ShipMakeLayer(ShipyardView& yard);
    ~ShipMakeLayer() override;

    bool setHighlight(std::string_view key);
    void update(float seconds) override;
    void onExit() override;

    void updateFromPackage() override;
    void updateFromBoat() override;
    engine::Size cellSizeForTable(XSTableView*) override { return {190, 180}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView*, XSTableViewCell* cell) override;

private:
    void showPaper(int32_t index);
    void onAdjutantClick();
    void onSelAdjutant(int index);
    void onBuyPaperClick();
    void onCloseClick();

    void onStartMakeClick();
    void showBuilding();
    void addLuck(const _ShipMakeResult& stroke);
    // The show is over, or the window leaves the stage.
    void endShow();
    void onBuildCompleted();

    ShipyardView& yard;
    engine::Ref<XSTableView> list;
    engine::Ref<Button> officerButton, start, buyPaper;
    engine::Ref<engine::Sprite> officerIcon;
    engine::Ref<engine::Label> count, noPaper, name, percent, bonusText;
    // The plan, as one piece.
    engine::Ref<engine::Node> panel;
    engine::Ref<ShipAttributeBar> attributes;
    engine::Ref<ShipStuffBar> materials;
    engine::Ref<engine::FillSprite> picture;
    engine::Ref<AdjutantCommission> officers;

    int32_t chosen = 0, officer = -1;
    // While she grows: what luck adds in each second, and how far it has come.
    std::array<_ShipMakeResult, 10> luck{};
    struct Growth;
    std::unique_ptr<Growth> growth;
    Waiting hold{Waiting::Veil};
};
