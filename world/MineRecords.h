#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "foundation/Held.h"
#include "world/OtherPlayers.h"

// The records of the contest for the mine islands.

// The three areas, a hundred islands each: the poor, the middling and the rich ones.
enum _mineIslandGrade : int32_t { _mineIslandNone = -1, _mineIslandPoor, _mineIslandMiddling, _mineIslandRich };
constexpr int32_t numberOfMineGrades = 3, islandsPerGrade = 100;

// Why the server is asked for one island.
enum _queryPurposeType : int32_t { _queryToShow, _queryBeforeEvacuate, _queryOccupyBattle, _queryGrabBattle };
// And why for the player's own state: the second when his island seems to be somebody else's.
enum _resFightInfoQueryType : int32_t { _resFightInfoRefresh = 1, _resFightInfoIslandLost };

// Who holds an island.
struct _mineOccupyPlayer {
    // 0 for nobody.
    int64_t roleID = 0;
    Count honorID;
    std::string nickname, platformID;
    _MineAdjutant adjutant;
    // The flagship first.
    std::vector<_aPlayerShip> ships;
};

// The player's own island; -1 for none.
struct _playerMineIsland {
    _mineIslandGrade grade = _mineIslandNone;
    int32_t islandID = -1;
};

// The island for which he fights, or fought when the game was closed.
struct _hitObject {
    _mineIslandGrade grade = _mineIslandNone;
    int32_t mineID = -1;
    // Its holder when the battle began; 0 for nobody.
    int64_t occupyRoleID = 0;
};

// What an island yields.
enum _output : int32_t { _outputCoin, _outputExperience, _outputMaterial };
struct _uintOutput {
    _output type = _outputCoin;
    // In each cycle of so many seconds.
    Count unitCount = 1, intervalTime;
    uint32_t materialID = 0;
};

// What all islands of a grade have in common.
struct _mineGradeData {
    // Coins, experience, material.
    std::array<_uintOutput, 3> lines{{{_outputCoin}, {_outputExperience}, {_outputMaterial}}};
    // Whose ships guard a free island.
    uint32_t pirateID = 0;
    // What a lost battle for it costs.
    Count failPayCoin;
    // So many seconds nobody may attack who has just taken one.
    Count protectTime;
    // The shares of the income that the holder loses with his island.
    float ratioCoin = 0, ratioMaterial = 0;
};

// What an island has yielded in a time.
struct _mineIslandIncome {
    // Seconds.
    int64_t time = 0, protectTimeLeft = 0;
    Count coins, experience, materialCount;
    uint32_t materialID = 0;
};
