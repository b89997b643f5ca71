#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "model/Award.h"
#include "platform/engine/Layer.h"
#include "ui/frame/Passage.h"

struct HouseRow;
class CityLayer;

// The screen while the player is in a port: the port itself, or one house that he has entered. From one to the other it
// gets dark and light again.
class CityContainer : public engine::Layer {
public:
    CityContainer();
    ~CityContainer() override;

    // --- For the root view ---
    // The port, without a fade.
    void showCity();
    // The levels; the flag is that of their screen.
    void showChallenge(bool flag);
    void showChallengeInitLayer(uint32_t id);
    // The beginner's pages about ports.
    void showGuide();
    // False when nothing of that name is there to point at.
    bool setHighlight(std::string_view key);
    // A script lays something on the quay.
    void setCityItem(_AwardType type, uint32_t id, int32_t count, engine::Point place, int32_t tag);
    // He has taken it.
    void forgetCityItem() { onQuay.reset(); }

    // --- Into a house by its name, and back into port ---
    void hideCityWithNext(const std::string& name);
    void hideViewWithCity();
    // The house of that name, while he is in it.
    engine::Layer* findViewByString(std::string_view name) const;

    // --- The doors. A script may hold them open or shut ---
    void onMarketClicked();
    void onGovernmentClicked() { hideCityWithNext("government"); }
    void onPubClicked() { hideCityWithNext("pub"); }
    void onShipyardClicked() { hideCityWithNext("ship"); }
    void onVipClicked();
    void onChallengeClicked();
    void onTaskClicked();
    void onSocialClicked();
    void onAchieveClicked();
    void onActivityClicked();
    void onDefendClicked();

    void onMarketReturn();
    void onShipyardReturn();
    void onPubReturn();
    void onGovernmentReturn();
    void onChallengeSelectReturn();
    void onSocialReturn() { hideViewWithCity(); }
    void onTaskReturn() { hideViewWithCity(); }
    void onAchieveReturn() { hideViewWithCity(); }
    void onActivityReturn() { hideViewWithCity(); }
    void onVipReturn() { hideViewWithCity(); }
    // The list of defences lies over the port.
    void onDefendReturn();

    // Which defence the player has chosen there.
    int32_t selectedDefence = 0;

    void update(float seconds) override;

private:
    void openHouse(const std::string& name);
    void showGuideSp();
    void onDefenceChosen(int32_t defence);
    void leaveHouse();
    void showSought();

    // Each stands, or is none.
    engine::Ref<CityLayer> port;
    engine::Ref<engine::Layer> house, defences;
    const HouseRow* open = nullptr;
    struct QuayItem {
        _AwardType type;
        uint32_t id;
        int32_t count;
        engine::Point place;
        int32_t tag;
    };
    std::optional<QuayItem> onQuay;
    // What the guide points at, until he comes where it is.
    std::vector<std::string> sought;
    Passage passage;
};
