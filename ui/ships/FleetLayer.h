#pragma once

#include <array>
#include <optional>
#include <vector>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ReputationBar.h"

struct _GameShip;

// One of the three places of the fleet: a ship, nobody, or locked.
class FleetPlace : public engine::Node {
public:
    FleetPlace(int32_t place, const engine::Ref<engine::Menu>& menu, const engine::Callback& onPress);
    void show(const _GameShip* ship, bool locked);
    void setChosen(bool on) { frame->setHighlight(on); }

private:
    const engine::Ref<FrameBackground> frame;
    engine::Ref<engine::Sprite> empty, lock;
    engine::Ref<engine::Node> ship;
};

// Which ships sail together, and in which order; the first one is the flagship. What the player arranges counts when he
// closes it.
class FleetLayer : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    FleetLayer();

    void show() override;
    void updateFromBoat() override { begin(); }
    void updateFromFleet(const _GameFleet&) override { begin(); }
    void updateFromPlayer(const _GamePlayer& player) override;

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(ashore.size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell*) override { table->refresh(); }
    void tableCellTouchedAgain(XSTableView*, XSTableViewCell* cell) override;

private:
    // As the fleet is now.
    void begin();
    void showFleet();
    void choose(std::optional<int32_t> place);

    void onFleetShipClick(engine::Object* pressed);
    void askToUnlock(int32_t place);
    void onConfirmUnlockFleet();
    void onCloseClick();
    void showPay();
    void setFleetAndClose();

    std::array<engine::Ref<FleetPlace>, 3> places;
    // Cargo, sailors, supply: aboard, and how much finds room.
    std::array<engine::Ref<engine::Label>, 3> sums;
    engine::Ref<XSTableView> list;
    engine::Ref<ReputationBar> reputation;
    // The player's ships by their places among his own.
    std::vector<int32_t> fleet, ashore;
    std::optional<int32_t> chosen;
    int64_t leaversPay = 0;
};
