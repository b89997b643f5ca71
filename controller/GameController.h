#pragma once

#include <cstdint>

#include "controller/ActivityCommands.h"
#include "controller/AdjutantCommands.h"
#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/BattleCommands.h"
#include "controller/BoxCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/DigCommands.h"
#include "controller/GameClock.h"
#include "controller/GameListener.h"
#include "controller/GameNotices.h"
#include "controller/IntervalTimer.h"
#include "controller/MarketCommands.h"
#include "controller/MineCommands.h"
#include "controller/PartCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
#include "controller/ShopCommands.h"
#include "controller/SocialCommands.h"
#include "controller/TaskCommands.h"
#include "controller/TreasureCommands.h"

// The hub between the screens and the game, and the one door to it: screens ask it for records of what they show,
// give it the player's commands, and hear from it what changed. The rooms below speak to the screens through it.
//
// Behind the door stands a desk for each thing: these classes hold the operations on it, and the records that they
// return. Each has a way in of its own, such as marketDesk(), and whoever needs a few desks includes only those.
// Screens never hold an object of the model, they get flat records by value. What does not exist is shown by a record
// with the id 0.
class GameController : public ActivityCommands,
                       public AdjutantCommands,
                       public AwardCommands,
                       public BagCommands,
                       public BattleCommands,
                       public BoxCommands,
                       public ChallengeCommands,
                       public CityCommands,
                       public DigCommands,
                       public GameClock,
                       public GameNotices,
                       public MarketCommands,
                       public MineCommands,
                       public PartCommands,
                       public PlayerCommands,
                       public RecordCommands,
                       public SeaCommands,
                       public ShipCommands,
                       public ShopCommands,
                       public SocialCommands,
                       public TaskCommands,
                       public TreasureCommands {
public:
    static GameController* singleton();
    static void cleanupSingleton();
    GameController();
    ~GameController();
    // Loads everything that the game stands on. Called once, at the start.
    void init();

    // --- Who hears what ---
    // Gets the current state at once, and again after each change.
    void addListener(ListenerKind kind, GameListener* listener);
    void removeListener(ListenerKind kind, GameListener* listener);
    void addObserver(ObserverKind kind, GameListener* observer);
    void removeObserver(ObserverKind kind, GameListener* observer);

    // --- The game's clockwork: each is called every frame, with the seconds that it took ---
    // Always.
    void updateAlways(float dt);
    // While the player sails: every two seconds a day passes.
    void updateScene(float dt);
    // While a battle runs.
    void updateBattlefield(float dt);
    void onDayPassed();
    // Who sets sail has a whole day before him.
    void beginDay() { dayTimer.restart(); }

private:
    void hearMessages();
    void tellScripts(float dt);
    void announceDay(const _GameFleet& before, int32_t result);

    IntervalTimer dayTimer{2}, newsTimer{600};
    float sinceScripts = 0;
};
