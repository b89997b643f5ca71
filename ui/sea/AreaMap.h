#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "world/MapConvey.h"

class CityListLayer;
class DrawLayer;
class MineChart;
class RefreshInforLayer;
class SeaList;

struct _GameCity;

// The chart of a sea area, with the ports that the player has found. At sea he draws on it the way that his ship shall take,
// or has her conveyed to another sea; in port he buys news of the markets. Among the mine islands it shows those.
class AreaMap : public ViewLayer {
public:
    // Whoever opens it is asked when the player closes it, and may keep it open.
    explicit AreaMap(std::function<bool()> staysOpen);
    ~AreaMap() override;

    // The current sea.
    void show() override;
    // Any sea.
    void updateCityIcon(uint32_t mapID);
    // "closemap", and a port by "city-" and its id. False when nothing of that name is there to point at.
    virtual bool setHighlight(std::string_view key);

    bool touchBegan(engine::Touch& touch) override;
    void touchMoved(engine::Touch& touch) override;
    void touchEnded(engine::Touch& touch) override;

    // --- The list of seas ---
    // The sea's row in it; the first one for a map that is none of them.
    static _MapList convertMapToListMap(uint32_t mapID);
    // The sea in that row; 0 for none.
    static uint32_t convertListMapToMap(int32_t row);
    // The story shows him one sea after the other.
    static bool isCheckAreaButtonOpen(uint32_t mapID);

    // The way that the player has drawn, in node units. It outlives the chart: the ship follows it when that is closed.
    static inline std::vector<engine::Point> route;

protected:
    // He has chosen a port twice, and wants to know more of it.
    virtual void onSelectCity(uint32_t cityID) = 0;
    // The chart shows the sea on which his ship is.
    bool canSailThere() const;

    uint32_t selectedCity = 0;
    engine::Ref<CityListLayer> cities;

private:
    void placeButtons();
    void placePort(const _GameCity& city);
    engine::Point shipOnChart() const;
    void showButtons();

    void showCitiesAt(engine::Point finger);
    void onCityClicked(Button* entry);
    void onMineIconClicked(Button* entry);
    void onHeroLeaderboardClose();

    // --- A way of his own ---
    void showDrawpen();
    void sailAlongRoute();

    // --- Other seas ---
    void viewAllMap();
    void onSeaChosen(int row);
    void exeConvey();
    void confirm();
    void convey();

    void onRefreshInforClick();
    void onRefreshInforLayerClose();
    void onCloseClick();

    const Sheets pictures{"gui-map", "gui-mine-smallmap", "gui-task"};
    const std::function<bool()> staysOpen;
    const bool openedInPort;
    uint32_t shownMap = 1;

    engine::Ref<engine::Sprite> chart, gold, pin, ship;
    engine::Ref<engine::Label> title, price;
    engine::Ref<RichLabel> hint;
    engine::Ref<engine::Menu> menu;
    engine::Ref<Button> close, draw, allSeas, conveyance, refresh;
    // By their tags.
    engine::Ref<engine::Node> flags;
    engine::Ref<DrawLayer> pen;
    engine::Ref<SeaList> seas;
    engine::Ref<MineChart> mines;
    engine::Ref<RefreshInforLayer> news;
    engine::Ref<ViewLayer> heroes;
};
