#pragma once

#include <cstdint>
#include <string_view>

#include "platform/engine/Menu.h"
#include "ui/toolkit/Listening.h"

class ArriveLayer;
class BattlefieldLayer;
class Encounters;
class MineContest;
class MineLotLayer;
class SceneMapLayer;
class SpriteLayer;
class ViewLayer;
class WorldMainGUI;

enum class ShipKind : int32_t;
enum _shipCategory : int32_t;
enum _BattleCreateType : int32_t;
enum _BattleOverType : int32_t;

// The screen while the player is at sea: the water, all that is on it, and what opens there. It drives the sailing and the
// battles, as long as nothing holds his ship.
class WorldLayer : public Listening<engine::Layer> {
public:
    // Against the world's boss there is nothing but the battle.
    explicit WorldLayer(_BattleCreateType type);
    ~WorldLayer() override;
    void enterMap(uint32_t mapID);
    static void readPicturesAhead(uint32_t mapID, engine::Point place);

    // The root view tells it how much time has passed.
    void sail(float seconds);
    // Another screen takes its place: from now on nothing moves.
    void stop() { stopped = true; }

    // The ship sails while nothing holds her: the reasons are `holds`, in ui/frame/GameView.h.
    void setActive(bool active, uint64_t reasons);
    bool getActive(uint64_t reasons = ~uint64_t{0}) const { return (pauses & reasons) == 0; }

    // --- Battles: the battlefield takes the place of what else is on the water ---
    void enterBattlefield();
    void exitBattlefield(_BattleCreateType kind, _BattleOverType outcome);
    void eventEndBattle() override;
    // What the last one has brought is still to be read.
    bool isInBattleEndView() const;

    // --- Digging ---
    void onEnterExcavateLayer();
    void onRefreshExcavateLayer();

    // The view stays where it is.
    void setIsViewFixed(bool fixed);
    // False when nothing of that name is there to point at.
    bool setHighlight(std::string_view key);
    void showFightGuide();

    // The ship goes her way by herself: the chart makes room.
    void autoSailStart();

    // None during a battle.
    SpriteLayer* getSprites() const { return sprites.get(); }

    // --- What he touches on the water: its tag says which ---
    void onCityIconClicked(engine::MenuItem* port);
    void onMineIconClicked(engine::MenuItem* island);
    void onCheckPlayerShipClick(engine::MenuItem* ship);
    void onCheckPirateShipClick(engine::MenuItem* ship);
    void onCheckBossShipClick(engine::MenuItem* ship);
    void onCheckRobotShipClick(engine::MenuItem* ship);

    void eventMineIslandArrivedProt(int32_t cityID) override;

private:
    void stageSprites(int z);
    void removeSprites();
    void enterBattlefieldLoading();
    void onEndClick();
    void onQuitBattleEnd();
    void onQuitBattleEndLoading();
    void onExitExcavateLayer();
    // What is told of a port where mine islands begin.
    void openMinePort(uint32_t cityID);
    void openCard(_shipCategory category, int32_t slot, const engine::Callback& onAttack);
    void onCheckShipInfoClose();
    void onCheckAttackPirate(engine::MenuItem* attack);
    void onCheckAttackBoss(engine::MenuItem* attack);
    void onCheckAttackPlayer(engine::MenuItem* attack);
    // Until it is closed, the ship waits.
    void open(const engine::Ref<ViewLayer>& screen);
    void close();

    const _BattleCreateType type;
    uint64_t pauses = 0;
    bool stopped = false;
    const engine::Ref<SceneMapLayer> water;
    engine::Ref<SpriteLayer> sprites;
    engine::Ref<WorldMainGUI> hud;
    const engine::Ref<Encounters> encounters;
    const engine::Ref<MineContest> mines;
    engine::Ref<ArriveLayer> arrival;
    engine::Ref<MineLotLayer> mineDoor;
    // The battlefield, the dig, or another screen that covers the sea.
    engine::Ref<engine::Layer> opened;
    engine::Weak<BattlefieldLayer> battlefield;
};
