#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "battle/LevelTraits.h"
#include "foundation/Held.h"
#include "model/Award.h"

namespace engine {
class Value;
}

class BattleShip;

enum _gameModeType : int32_t;
enum _ChallengeType : int32_t { _ChallengeBattle = 1, _ChallengeTrade, _ChallengeVoyage, _ChallengeEscort };

// A level's award, as the game names, shows and gives all others.
_GameAward namedAward(const _Award& award);

// What the captain of challenge 15 is told.
struct _Challenge15_tips {
    enum Kind : int32_t { loaded, robbed, delivered };

    Kind kind = loaded;
    int32_t amount = 0, total = 0;
};

// What every level has, whatever its rules are.
struct ChallengeRow {
    // Players and the server count the levels from 1, and the first one has this and one more.
    static constexpr uint32_t beforeFirst = 5;

    uint32_t id = 0;
    _ChallengeType type = _ChallengeBattle;
    // Keys of the texts for the partial scores.
    std::array<std::string_view, 3> captions{};
    // Can be played against a friend.
    bool rivalCapable = false;
    // Where it begins at sea or in a port; the captain then has so many coins.
    uint32_t startMoney = 0, startCity = 0;
    // The port where it waits for whoever has won the level before it. Without one it opens with that win.
    uint32_t waitsIn = 0;
    // Which level's state the server gets after a win; 0 for none.
    uint32_t reports = 0;
    LevelTraits traits{};
};

// A scenario that the player plays on a game of its own. The running game reports to it what happens, and each
// level overrides what it cares about. The level ends the attempt with finish(); its result and awards follow when
// the real game is back.
class Challenge : public ChallengeRow {
public:
    explicit Challenge(const ChallengeRow& row) : ChallengeRow(row) {}
    explicit Challenge(uint32_t id) : ChallengeRow{id} {}
    virtual ~Challenge() = default;

    // Its texts, and what the game's table says of it.
    void initWithData(const engine::Value& row);

    // --- An attempt, from the controller ---
    // Prepares the fresh game for it.
    virtual void init();
    // Counts and rates it. The level is then as it was before.
    virtual void over();
    // How well he did: fills the partial scores, keeps the best total, and answers this one.
    virtual int64_t calculateScore() { return 999; }
    // Every frame.
    virtual void update(float seconds);

    // --- Its end: whatever ends it calls this, and the first call counts ---
    void finish(bool won);
    bool isFinished() const { return finished; }
    // Whether it is won so far.
    virtual bool isSucceed() { return succeeded; }
    void setSucceed(bool won);

    // --- What the game reports; true when the level takes care of it ---
    virtual void onPlayerCoinAdd() {}
    virtual bool onReachCity(uint32_t /*cityID*/) { return false; }
    virtual bool onAddCargo() { return false; }
    virtual void onTimeup() {}
    virtual void onAddDay() {}
    virtual void onPlayerEnterMarket() {}
    virtual bool onPlayerEnterQuest() { return false; }
    virtual bool onNoSailor() { return false; }
    virtual bool onExcavateExit(bool /*found*/) { return false; }
    virtual bool onRefreshExcavate(bool /*found*/) { return false; }
    virtual bool onShipMakeCompleted() { return false; }
    virtual int32_t totalOfTreasuresFound() { return 0; }
    virtual int32_t totalOfGoodsDelivery() { return 0; }

    virtual LevelSea sea() const { return {}; }

    // --- What a battle reports ---
    virtual void TurnOver() {}
    virtual void LeaveBattle(BattleShip* /*ship*/) {}
    virtual void DeadinBattle(BattleShip* /*enemy*/) {}
    virtual void DeadinBattleSelf(BattleShip* /*ship*/) {}

    // --- Awards: fourteen slots, of which one is drawn ---
    void requestAwardDataCallBack(const engine::Value& reply);
    void randomArrangeAwards();
    // The slot, or -1 when there is nothing to draw.
    int32_t getAward();
    // Gives it to the player. False when his bag is full.
    bool keepAward();
    static constexpr int32_t numOfAvailAwards() { return 14; }
    // Empty outside the list.
    _Award getAvailAwardAtIndex(int32_t index) const;
    bool awardDataReady = false;

    // --- What the player reads of it ---
    std::string name, details, description;
    std::string unlockCondition, successCondition, openMessage;
    std::array<std::string, 3> partLabels;

    // --- What the game's table says ---
    // The next level.
    uint32_t unlockID = 0;
    // In the order adjutant, flagship, ship 1, ship 2: what the player may bring, and what he must.
    std::array<bool, 4> selectable{}, required{};

    // --- What the player's record keeps of it ---
    bool isLocked = true, unlockTips = true, passed = false;
    Count score, level, successCount;

    // --- The last attempt ---
    std::array<int64_t, 3> partScores{};
    // 0 to 3.
    int32_t curLevel = 0;
    // For the officer whom he brought.
    int32_t adjutantExp = 0;
    float elapsedTime = 0, timeLeft = 0;
    bool countdownPaused = false;
    int32_t daysUsed = 0;
    // Shown to the player.
    int32_t turnLimit = 99;
    int32_t friendTreasureCount = 0;
    int64_t friendCoin = 0;
    bool inMatch = false;
    int32_t competitionExit = 0;

    // The stars that these points are worth, 0 to 3.
    int32_t rate(int64_t points) const;
    // The second star, or the third, is for whoever has more.
    int64_t pointsBelowStar(size_t star) const { return thresholds.at(star); }

protected:
    // The captain lies in the start city with the start money, and knows it.
    void startInPort();
    // The same, with hunters at sea and nobody else. He knows this city, too.
    void startVoyage(_gameModeType hunters, uint32_t destination);

    // Of so many points those that he has earned; of nothing none.
    static int64_t pointsFor(int64_t part, int64_t whole, int64_t points) {
        return whole > 0 ? points * part / whole : 0;
    }
    // Stores the parts, and keeps the total if it is the best one.
    int64_t keepScore(const std::array<int64_t, 3>& parts);

private:
    void calAdjExp(int64_t points);

    std::array<int64_t, 4> thresholds{};
    std::array<_Award, 14> awards;
    int32_t currentAward = -1;
    bool succeeded = false, finished = false;
};
