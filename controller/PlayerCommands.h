#pragma once

#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

enum _Direction : int32_t;

struct _GamePlayer {
    int64_t roleID = 0;
    int64_t coins = 0, gold = 0, reputation = 0;
    // Of his ship on the sea map.
    engine::Point position;
    _Direction direction{};
};

// Who plays, and what he has.
class PlayerCommands {
public:
    _GamePlayer gamePlayer() const;
    int64_t getPlayerRoleID() const;
    // By the account's name, the name on the social platform, or the role's number.
    std::string socialPlayer() const;
    void addReputation(int32_t change);
    // His ship lies in the port of the city where he is, or was last.
    void setPlayerPositionAtLocalCity();
    // 1 while a game is being played, 0 on the launch screen.
    int32_t getGameState() const { return gameState; }
    void setGameState(int32_t state) { gameState = state; }

private:
    int32_t gameState = 0;
};

PlayerCommands& playerDesk();
