#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "model/Award.h"
#include "platform/engine/Texture.h"
#include "ui/frame/Passage.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/ViewLayer.h"
#include "ui/toolkit/Waiting.h"

class CityContainer;
class WorldLayer;
struct ScreenOrder;
enum _BattleCreateType : int32_t;
enum _BattleOverType : int32_t;

// What holds the player's ship at sea. Scripts know the numbers.
namespace holds {
enum : uint64_t {
    shared = 1,  // all that opens over the sea: whatever closes first lets her sail on
    season = 2,  // while a new one is shown: it may begin behind an open box, and ends by itself
    helpers = 4, // their bar is unfolded
    serversScript = 256,
    all = ~uint64_t{0},
};
}

// The root view: shows one top-level screen at a time, and drives the whole game from its frame update. Every popup is a
// child of its current layer.
class GameView : public Listening<engine::Layer> {
public:
    static engine::Ref<GameView> singleton();
    static void cleanupSingleton();
    GameView();
    // Begins to read what the first screen shows, while the window opens.
    static void readPicturesAhead();

    engine::Layer* getCurLayer() const { return curLayer.get(); }

    // --- Where the game is. A switch fades from one screen to the next (ScreenSwitch.cpp) ---
    enum class Screen { None, Launch, Story, City, World, Result };
    Screen getShown() const { return shown; }
    // A newer order may still take the place of this one.
    bool isSwitching() const { return passage.isUnderWay(); }
    // Only while they are shown.
    CityContainer* city() const;
    WorldLayer* world() const;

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
    // To the port, where the set-up of that level opens.
    void enterChallengeInitLayer(uint32_t id);
    // Into and out of the mine waters. The text is that of the event.
    void setEnterMineFromMap(engine::Point place);
    void setLeaveMineFromMap(const std::string& text);
    // From one sea to another, at once: the loading picture stands already.
    void changeMap(uint32_t mapID);
    // The row of the last sea in the list of seas; the way through the mine waters counts no seas.
    static constexpr int32_t throughMineWaters = 100;
    int32_t from_list_map_id = throughMineWaters;

    // --- Levels and competitions: how they begin and end (Levels.cpp) ---
    void enterChallenge(uint32_t id);
    void exitChallenge(uint32_t id, bool won);
    void exitCompetition(uint32_t id, int32_t exitType);
    // The level's name bounces onto the screen and flies apart; then the callback comes.
    void showChallengeBeginEffect(const engine::Callback& onEnd,
                                  const engine::Ref<engine::Object>& object = nullptr);
    void onEnterChallengeEffectEnd();
    // The captain has read the result of his level, or of his competition; or wants to play that one again.
    void ChallengeEndReturn2(uint32_t id);
    void InviteChallengeEndReturn();
    void inviteChallengeAgain(uint32_t id);
    void enterWorldBossBattleScene();

    // --- The sea's screen; nothing while there is none ---
    void enterBattlefield();
    void exitBattlefield(_BattleCreateType kind, _BattleOverType outcome);
    // The ship sails while none of the holds is on her.
    void setSailingActive(bool active, uint64_t reasons);
    void ActiveWorldLayer() { setSailingActive(true, holds::shared); }
    // Whether none of these holds her.
    bool isSailingActive(uint64_t reasons = holds::all) const;
    // He reads what a battle has brought.
    bool isInBattleEndView() const;
    void autoSailStart();
    void onRefreshExcavate();
    void addCustomImage(const std::string& key, const std::string& picture, engine::Point place,
                        const std::string& action, float frequency, float height);
    void removeCustomImage(const std::string& key);

    // --- The guide's stories ---
    void startStory();
    void continueStory();

    // He gets it at once; the effect only shows it.
    void obtainItemEffect(_AwardType type, uint32_t id, int32_t number, bool notForSale, bool grant);

    void onEnter() override;
    void update(float seconds) override;

    void eventSeasonChanged(uint32_t season) override;
    void eventSaveGame(int32_t result) override;
    void eventLocalSaveGame(int32_t result) override;
    void receiveMsgNum(const engine::Value& counts) override;

private:
    // The pieces that every screen uses stay loaded.
    void initResouce();

    // With a fade, or at once.
    void order(const ScreenOrder& order);
    void build(const ScreenOrder& order);
    void arrive(const ScreenOrder& order);
    void tellScripts(const ScreenOrder& order);
    // Takes the place of the screen that stands.
    void stage(Screen name, const engine::Ref<engine::Layer>& screen);
    CityContainer* stageCity();
    WorldLayer* stageWorld(uint32_t mapID);

    // A picture over the level, which may be darkened, until the callback of its end.
    void showLevelPicture(const char* picture, bool isDark);
    void endLevelPicture();
    void playLevelEnd(int32_t result, void (GameView::*onEnd)());
    void onLevelEnded();
    void onCompetitionEnded();
    void onGoldObtained();
    void onSeasonShown();

    std::vector<engine::Ref<engine::Texture>> residentPictures;
    engine::Ref<engine::Layer> curLayer;
    // What stands there.
    engine::Ref<engine::Layer> screen;
    Screen shown = Screen::None, heading = Screen::None;
    Passage passage;

    // The level that has just ended, and how.
    struct {
        uint32_t id = 0;
        bool won = false;
        int32_t exitType = 0;
    } ended;
    engine::Ref<engine::Node> levelPicture, seasonPicture;
    Waiting levelEffect, levelShade, seasonEffect;
};

// The app's Java part reports that the player has shared the game.
extern "C" void BWShareSuccess();

// Holds the player's ship on the sea map, or lets her sail on.
extern "C" void BWSetActive(bool active, int32_t reason);
