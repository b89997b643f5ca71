#pragma once

#include <array>
#include <map>
#include <string>

#include "model/Award.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Place.h"

class BuffSkillBar;
class CityContainer;
class FunctionBar;
class LeaveLayer;

// The port in which the player is: its houses, what else there is to do, the way to sea, and what lies on the quay.
class CityLayer : public Listening<engine::Layer> {
public:
    explicit CityLayer(CityContainer& hub);
    // Its pictures are read while the screen before it gets dark.
    static void readPicturesAhead();

    bool setHighlight(std::string_view key);
    void stopHighlight(std::string_view key);
    // A script lays something on the quay; he takes it by touching it.
    void setCityItem(_AwardType type, uint32_t id, int32_t quantity, engine::Point place, int32_t tag);

    void onEnter() override;
    void onBackKey() override;

    void updateFromCity(const _GameCity& city) override;
    void updateFromUnlock() override;

private:
    const Sheets pictures{"gui-city", "gui-light"};
    struct Door;
    struct House;
    static const std::array<Door, 8> doors;
    static const std::array<House, 4> houses;

    void placeDoors();
    void placeBars();
    bool isThere(const Door& door) const;
    void showGuideAfterDefeat();

    void leaveGame();
    void onSetSailClicked();
    void onSetSailClose();
    void noteCitiesOfThisSea() const;
    void onItemClicked();
    void onGuideViewClose();

    CityContainer& hub;
    engine::Ref<engine::Menu> menu;
    // By their keys.
    std::map<std::string, engine::Ref<Button>, std::less<>> buttons;
    engine::Ref<engine::Sprite> upperView, lowerView;
    engine::Ref<engine::Label> cityName;
    engine::Ref<FunctionBar> functions;
    engine::Ref<BuffSkillBar> buffs;
    engine::Ref<LeaveLayer> pier;
    engine::Ref<engine::Node> guide;

    struct Found {
        _AwardType type = _AwardTypeNone;
        uint32_t id = 0;
        int32_t quantity = 0, tag = 0;
        engine::Ref<Button> button;
    } found;
};
