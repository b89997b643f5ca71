#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/engine/Layer.h"
#include "platform/engine/Texture.h"

enum _BattleCreateType : int32_t;
enum _BattleOverType : int32_t;

// The root view: shows one top-level screen at a time, and drives the whole game from its frame update. Every
// popup is a child of its current layer.
class GameView : public engine::Layer {
public:
    static engine::Ref<GameView> singleton();
    static void cleanupSingleton();
    GameView();
    // Begins to read what the first screen shows, while the window opens.
    static void readPicturesAhead();

    engine::Layer* getCurLayer() const { return curLayer.get(); }
    // Where a point of the screen, or a finger, lies on the current layer.
    engine::Point convertToGameSpace(engine::Point onScreen) const { return curLayer->toNodeSpace(onScreen); }
    engine::Point convertTouchToGameSpace(const engine::Touch& touch) const;

    // --- Where the game is (GameViewSwitches.cpp): each switch also does what it means for the game, at once ---
    enum class Screen { Launch, Story, City, World, Battlefield };
    Screen getShown() const { return shown; }
    // Into the game: a new one begins with its story, and with the first day in port when that has been told. Who was
    // at sea is back there one day later.
    void showStory();
    void startNewGame();
    void continueGame();
    // To the launch screen.
    void exitGame();
    // Between the ports and the sea. The note says why he comes back: "battle end", "excavation", or any text for him.
    void enterCity(uint32_t cityID) { backToCity(cityID, ""); }
    void backToCity(uint32_t cityID, const std::string& note);
    void setSailFromCity(uint32_t mapID, bool entering);
    // From one sea to another, and into and out of the mine waters. The text is that of the event.
    void changeMap(uint32_t mapID);
    void setEnterMineFromMap(engine::Point place);
    void setLeaveMineFromMap(const std::string& text);
    // The row of the last sea in the list of seas; the way through the mine waters counts no seas.
    static constexpr int32_t throughMineWaters = 100;
    int32_t from_list_map_id = throughMineWaters;

    // --- Battles and challenges ---
    void enterBattlefield();
    void exitBattlefield(_BattleCreateType kind, _BattleOverType outcome);
    void enterWorldBossBattleScene();
    void enterChallenge(uint32_t id);
    void exitChallenge(uint32_t id, bool won);
    void exitCompetition(uint32_t id, int32_t exitType);

    // --- Sailing: the ship sails while nothing holds it. Each reason is a bit of its own ---
    void setSailingActive(bool active, uint64_t reasons);
    void ActiveWorldLayer() { setSailingActive(true, 1); }
    bool isSailingActive() const { return isAtSea() && sailingStops == 0; }

    // --- What only the screens do: nothing until they are there ---
    void autoSailStart() {}
    void startStory() {}
    void continueStory() {}
    void onRefreshExcavate() {}
    void addCustomImage(const std::string& /*key*/, const std::string& /*picture*/, engine::Point /*place*/,
                        const std::string& /*action*/, float /*frequency*/, float /*height*/) {}
    void removeCustomImage(const std::string& /*key*/) {}

    // The challenge's name bounces onto the screen and flies apart; then the callback comes.
    void showChallengeBeginEffect(const engine::Callback& onEnd,
                                  const engine::Ref<engine::Object>& object = nullptr);
    void onEnterChallengeEffectEnd();

    void onEnter() override;
    void update(float seconds) override;

private:
    // The pieces that every screen uses stay loaded.
    void initResouce();
    void show(Screen next);
    bool isAtSea() const { return shown == Screen::World || shown == Screen::Battlefield; }

    std::vector<engine::Ref<engine::Texture>> residentPictures;
    engine::Ref<engine::Layer> curLayer;
    Screen shown = Screen::Launch;
    uint64_t sailingStops = 0;
};

// The app's Java part reports that the player has shared the game.
extern "C" void BWShareSuccess();

// Holds the player's ship on the sea map, or lets it sail on. It sails while no reason holds it: each is a bit of its
// own.
extern "C" void BWSetActive(bool active, int32_t reason);
