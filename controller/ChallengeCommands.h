#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "battle/LevelTraits.h"

struct _Award;

struct _GameChallenge {
    uint32_t id = 0;
    // As players count them, from 1.
    int32_t number = 0;
    // A _ChallengeType.
    int32_t type = 0;
    bool isLocked = false;
    // The stars that he has reached: 0 to 3; and his best points.
    int64_t level = 0, score = 0;
    std::string name, description, details, unlockCondition, successCondition;
    // The second star, and the third, are for whoever has more.
    std::array<int64_t, 2> starPoints{};
    // What the captain has at its start.
    int64_t startCoins = 0;
    // In the order officer, flagship, ship 1, ship 2: what the player may bring, and what he must.
    std::array<bool, 4> selectable{}, required{};
    // He has won it once, and there is something to tell him then.
    bool hasUnlockTip = false;
    // It is played against a friend.
    bool inMatch = false;
    // The rounds of its battle that the player is shown.
    int32_t turnLimit = 99;
    // Its time is short, and shown.
    bool hasClock = false;
    LevelTraits traits{};
    LevelSea sea{};
};

// How an attempt went.
struct _GameChallengeResult {
    struct Line {
        std::string caption;
        int64_t score = 0;
    };

    std::array<Line, 3> lines;
    int64_t total = 0;
    // The stars for it, 0 to 3.
    int32_t level = 0;
    // What the officer has learnt whom the player brought.
    int32_t experience = 0;
    // Around the wheel; they may still be on their way from the server.
    std::vector<_Award> awards;
    bool awardDataReady = false;
};

// The best captain of the challenges' leaderboard, and the player's own place on it.
struct _GCChallengeInfo {
    std::string bestName;
    int32_t bestScore = 0;
    std::string ownName;
    int32_t ownScore = 0, ownRank = 0;
};

// The challenges, and the one that the player is playing.
class ChallengeCommands {
public:
    // --- The list: type 0 is all, 2 trade, 3 voyages, any other number battles ---
    int32_t numOfChallengeTotalWithType(int32_t type) const;
    _GameChallenge gameChallengeAtIndexWithType(int32_t type, int32_t index) const;
    // Mine ports stay hidden in some challenges at sea.
    bool IsShowMinePort() const;

    // To the port, where the set-up of that level opens. From the launch screen he enters the game for it, with the
    // record that the server has. Nothing while his game can't be saved.
    void onEnterChallengeInitLayer(uint32_t id);

    // --- The one that is played ---
    bool isInChallenge() const;
    // All zero in the real game.
    _GameChallenge getCurrentChallenge() const;
    // Ships that the player has sunk in the battle that runs.
    int64_t getKillEnemyNum() const;
    // Holds its countdown, or lets it run on.
    void SetCountDownInChallenge(bool hold);

    // --- A match against a friend: how he is doing ---
    // Nobody is invited to one so far.
    bool selfMatchSucceed() const { return false; }
    int32_t getFindTrNumByFriend() const;
    void SetFindTrNumByFriend(int32_t treasures);
    int64_t getFriendCoin() const;
    void setFriendCoin(int64_t coins);

    // --- Afterwards ---
    // The one that was left last, by its place among all when the first one counts as 5; below 0 before.
    int32_t getLastChallenge() const;
    // Its tip has been shown.
    void setSuccessCountInChallenge();
    // Tells the player which one the win of this one has opened, once.
    void challengeUnlockTips(uint32_t id);
    // At the wall: after his first win of a level he reads, once, where the next one waits. He may have closed the game
    // before he came there.
    void tellWhatLastWinOpened();
    _GameChallengeResult getGamechallengeResult(uint32_t id) const;
    // Asks the server what its wheel may give.
    void requestChallengeAwardData(uint32_t id);
    // Turns the wheel: the first turn is free, others cost gold. Answers the place of the award.
    int32_t getChallengeAwardResult(uint32_t id, int32_t turn);
    static constexpr int32_t numofLotteryAgainGlod() { return 18; }
    // The player takes what it has stopped at. False when his bag is full.
    bool getAward(uint32_t id);
    // He has ended the game before he could take it.
    void sendWaitingPrize();

    // --- What the screens report to it; true when it takes care of that ---
    void onPlayerEnterMarket();
    bool onPlayerEnterQuest();
    bool onNoSailor();
    bool onExcavateExit(bool found);
    bool onRefreshExcavate(bool found);
    bool onAddCargo();
    bool onShipMakeCompleted();
};

ChallengeCommands& challengeDesk();
