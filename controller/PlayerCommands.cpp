/*
 * Gathers who the player is and what he has from Player, GameModel, the account and the social
 * platform, and tells the Player listeners when his reputation changes.
 */
#include "controller/PlayerCommands.h"

#include "controller/Notify.h"
#include "model/City.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "world/MyPlayer.h"

_GamePlayer PlayerCommands::gamePlayer() const {
    const GameModel* model = GameModel::singleton();
    const MyPlayer* ship = model->getMyPlayer();
    return {
        .roleID = player().getRoleID(),
        .coins = player().getMoney(),
        .gold = model->getGold(),
        .reputation = player().getPrestige(),
        .position = ship->position,
        .direction = ship->direction,
    };
}

int64_t PlayerCommands::getPlayerRoleID() const { return player().getRoleID(); }

// Takes the first name that isn't empty: the account's, then the platform's, then the role's
// number, which is always there.
std::string PlayerCommands::socialPlayer() const {
    const std::string account = PackSend::singleton()->getUserID();
    if (!account.empty()) return account;
    const std::string& platform = SocialInfo::singleton()->getPlatformName();
    return platform.empty() ? std::to_string(getPlayerRoleID()) : platform;
}

void PlayerCommands::addReputation(int32_t change) {
    player().addReputation(change);
    notify(ListenerKind::Player);
}

// Without a city the ship stays where it is. The map of the scene isn't touched here.
void PlayerCommands::setPlayerPositionAtLocalCity() {
    if (const City* city = player().getInCity()) GameModel::singleton()->getMyPlayer()->position = city->getPort();
}
