#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "foundation/Held.h"
#include "platform/engine/Object.h"

namespace engine {
class Value;
}

class Adventure;
class MyPlayer;
class Player;
class SceneMap;
class Time;

enum _AddOrSub : int32_t { _Add = 1, _Sub };

// The root of the game's state: the calendar, the player and his ship at sea, the sea map, and the gold that he
// bought for real money. Each new game has new ones of them. The tables of the game are loaded through it, once.
class GameModel {
public:
    static GameModel* singleton();
    static void cleanupSingleton();
    GameModel();
    ~GameModel();

    // --- What it owns: an empty game until one begins ---
    Time* getTime() const { return time.get(); }
    Player* getPlayer() const { return player.get(); }
    MyPlayer* getMyPlayer() const { return myPlayer.get(); }
    SceneMap* getSceneMap() const { return sceneMap.get(); }
    Adventure* getAdventure() const { return adventure.get(); }

    // --- The game's tables ---
    void loadBasicGameData();
    void initGameDataWithDictionary(const engine::Value& data);
    void restoreChallengeData();
    void checkCollectionSlk();
    void readStoryData();

    // --- A game begins ---
    // Clean, as every game and every challenge starts.
    void resetGameData();
    // The first day of a new game, in its home port.
    void initNewGameInfo();
    // Whether this is the player's own game, a new one or one from his record. Nothing else may be saved as his.
    bool holdsOwnGame() const { return ownGame; }
    void beginOwnGame() { ownGame = true; }
    // After a new game was made or a record was loaded.
    void enterGame();
    // Fill the city store, and open what is always open.
    void updateStore();
    void updateFunctions();

    // Every frame at sea.
    void updateScene(float dt);

    // --- Gold ---
    void ChangeGold(_AddOrSub operation, uint32_t amount);
    // Counts the spending under the reason.
    void ConsumeGold(int32_t amount, const std::string& reason);
    int64_t getGold() const { return gold; }
    void setGold(int64_t number) { gold = number; }

    // --- The time spent in the game, in seconds ---
    static int64_t currentTime();
    // When this stretch of playing began: at the start, or when the app came back from the background.
    int64_t getStartTime() const { return startTime; }
    void updateGameStartTime() { startTime = currentTime(); }

    // The player lost a battle: the next city shows him a guide.
    bool getGuidePending() const { return guidePending; }
    void setGuidePending(bool on) { guidePending = on; }

private:
    void beginEmptyGame();
    void initExcludeRoleNameDic();

    std::unique_ptr<Time> time;
    std::unique_ptr<Player> player;
    engine::Ref<MyPlayer> myPlayer;
    std::unique_ptr<SceneMap> sceneMap;
    std::unique_ptr<Adventure> adventure;
    Count gold;
    int64_t startTime;
    bool guidePending = false;
    bool ownGame = false;
};
