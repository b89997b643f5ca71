#pragma once

#include <cstdint>
#include <string>

struct _GameChallenge {
    uint32_t id = 0;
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
    bool isInChallenge() const;
    // All zero in the real game.
    _GameChallenge getCurrentChallenge() const;
    // Nobody is invited to a match so far.
    bool selfMatchSucceed() const { return false; }

    // --- What the screens report to it; true when it takes care of that ---
    void onPlayerEnterMarket();
    bool onPlayerEnterQuest();
    bool onNoSailor();
    bool onExcavateExit(bool found);
    bool onRefreshExcavate(bool found);
    bool onPlayerReachCity(uint32_t cityID);
    bool onAddCargo();
    bool onShipMakeCompleted();
};
