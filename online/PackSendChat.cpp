/*
 * Sends world and private chat, notices and the requests for leaderboards. The chat methods do
 * nothing without a role; a message that is written also takes the captain's name from chatName
 * and his officer from the adjutant desk at the moment of sending. Notices and leaderboards are
 * sent without that test.
 */
#include "controller/AdjutantCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/TextTools.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "online/Send.h"
#include "online/SocialInfo.h"

// What all captains hear and see of each other: chat, notices, leaderboards.

namespace {

// Both kinds of chat sign with this name, so a captain is called the same in each.
std::string chatName() {
    return captainName(SocialInfo::singleton()->getPlatformName(), playerDesk().getPlayerRoleID());
}

} // namespace

// --- Chat ---

void PackSend::sendWorldChatData(const std::string& content) {
    if (!hasRole()) return;
    // Kept in a local, so that id and level are those of one and the same officer.
    const _GameAdjutant officer = adjutantDesk().gameAdjutantInFleet();
    send(40, 1,
         {
             {"role_id", ownRole()},
             {"name", chatName()},
             {"adj", officer.id},
             {"adj_level", officer.level},
             {"fleet_power", player().getFleet().getAttack()},
             {"content", content},
         });
}

void PackSend::sendPrivateChatData(int64_t toRole, const std::string& toName, const std::string& content,
                                   int32_t check) {
    // Role 0 stands for nobody, so such a message is dropped without a word to the caller.
    if (!hasRole() || toRole == 0) return;
    send(40, 2,
         {
             {"role_id1", ownRole()},
             {"role_id2", std::to_string(toRole)},
             {"name1", chatName()},
             {"name2", toName},
             {"adj", adjutantDesk().gameAdjutantInFleet().id},
             {"content", content},
             {"check", check},
         });
}

void PackSend::requestWorldChatsData() {
    if (hasRole()) send(40, 3, {{"role_id", ownRole()}});
}

void PackSend::requestPrivateChatsData() {
    if (hasRole()) send(40, 4, {{"role_id", ownRole()}});
}

// --- Notices and leaderboards ---

void PackSend::sendFloatMsg(const std::string& formatKey, const std::string& thingsKey) {
    send(11, 1, {{"role_id", ownRole()}, {"format_key", formatKey}, {"things_key", thingsKey}});
}

void PackSend::sendFloatMsgQuery() { send(11, 2, {{"role_id", ownRole()}}); }

void PackSend::sendRankeRequest(int32_t board) { send(12, 1, {{"type", board}, {"RoleID", ownRoleNumber()}}); }
