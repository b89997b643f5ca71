#pragma once

#include <string_view>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

class BuffSkillBar;
class FunctionBar;
class InformationLayer;
class SailingBar;
class ShareBar;

// What stands around the sea: the plank above, the drawer, the ship's strip below, the task book and the chat on the left,
// and the chart while it is open. While something is open, the ship waits.
class WorldMainGUI : public Listening<engine::Layer> {
public:
    WorldMainGUI();

    // False when nothing of that name is there to point at.
    bool setHighlight(std::string_view key);
    // The ship is to sail by herself: the chart goes out of her way.
    void onAutoStartClicked();

    void updateFromUnlock() override;
    void eventOnAutoSail() override;

private:
    void placeButtons();
    void makeRoomForDrawer();
    void tellOffline();
    void open(const engine::Ref<ViewLayer>& screen);
    void close();

    void onTaskClick();
    void onTaskReturn();
    void onSocialClick();
    void onSocialReturn();
    void onMineReturnClick();

    void onWorldMapClick();
    // Whether a script holds it open.
    bool onAreaMapClose();

    // The buttons at the left edge.
    const engine::Ref<engine::Node> side;
    const engine::Ref<FunctionBar> functions;
    const engine::Ref<SailingBar> sailing;
    const engine::Ref<ShareBar> share;
    const engine::Ref<BuffSkillBar> buffs;
    engine::Ref<Button> task, social, leave;
    // The task book or the chat.
    engine::Ref<ViewLayer> opened;
    engine::Ref<InformationLayer> chart;
};
