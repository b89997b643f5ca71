#pragma once

#include <cstdint>
#include <string_view>

#include "platform/engine/Layer.h"

class WorldMainGUI;

enum _BattleCreateType : int32_t;
enum _BattleOverType : int32_t;

// The screen while the player is at sea. It drives the sailing and the battles, as long as nothing holds his ship.
class WorldLayer : public engine::Layer {
public:
    // Against the world's boss there is nothing but the battle.
    explicit WorldLayer(_BattleCreateType type);
    void enterMap(uint32_t mapID);

    // The root view tells it how much time has passed.
    void sail(float seconds);
    // Another screen takes its place: from now on nothing moves.
    void stop() { stopped = true; }

    // The ship sails while no reason holds it; each is a bit of its own.
    void setActive(bool active, uint64_t reasons);
    bool getActive() const { return pauses == 0; }

    void enterBattlefield();
    void exitBattlefield(_BattleCreateType kind, _BattleOverType outcome);
    void onEnterExcavateLayer();
    // The view stays where it is.
    void setIsViewFixed(bool /*fixed*/) {}

    // False when nothing of that name is there to point at.
    bool setHighlight(std::string_view key);
    void showFightGuide() {}

private:
    void onIntoPort();

    const _BattleCreateType type;
    engine::Ref<WorldMainGUI> hud;
    uint64_t pauses = 0;
    bool stopped = false;
};
