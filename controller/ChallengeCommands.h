#pragma once

#include <cstdint>
#include <string>

struct _GameChallenge {
    uint32_t id = 0;
};

// The player's neighbour on the challenges' leader board, and its leader.
struct _GCChallengeInfo {
    std::string name;
    int32_t score = 0;
    std::string leader;
    int32_t leaderScore = 0, leaderRank = 0;
};

// The challenges, and the one that the player is playing.
class ChallengeCommands {
public:
    bool isInChallenge() const;
    // All zero in the real game.
    _GameChallenge getCurrentChallenge() const;
    // Tells the player which one the win of this one has opened, once.
    void challengeUnlockTips(uint32_t id);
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
