#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"
#include "ui/toolkit/Sheets.h"

// A mine island that somebody holds: who he is, since when, what it has yielded for him, and how long nobody may attack
// him. Others fight him for the island or grab from it; he himself may leave it.
class MineLotInforLayer : public Popup {
public:
    // What the captain does there is a matter of the contest.
    MineLotInforLayer(const engine::Callback& onOccupy, const engine::Callback& onGrab);

    void updateMineLotInforByID(int32_t islandID);
    void eventCountdown(float) override;
    // A face has arrived.
    void dealwithHeadImage(const std::string& key) override;

protected:
    void onClose() override;

private:
    void showHead(const std::string& key);
    void showMaterial();
    void showIncome();
    void onOccupyClick();
    void onRobClick();
    void onLeaveClick();

    const Sheets pictures{"gui-mainelot"};
    const engine::Callback onOccupy, onGrab;
    int32_t island = -1;
    engine::Ref<engine::Sprite> head, material;
    engine::Ref<engine::Node> honour, protection;
    engine::Ref<engine::Label> nickname, time, protectedFor;
    // Coins, experience, material.
    std::array<engine::Ref<engine::Label>, 3> amounts;
    engine::Ref<Button> occupy, grab, evacuate;
};
