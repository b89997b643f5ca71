/*
 * Sends what concerns friends and the captains' mailboxes, all under number 2, where the second
 * number is the command. Messages of the same shape share a helper above, and the public methods
 * then only choose the command. Lists pass through listOf and the times of mailbox queries through
 * timeText. Some messages name the platform id that the caller gives, others the player's own from
 * SocialInfo. Two methods may end without sending because of what SocialInfo holds: sendRandFrends
 * without friends, and sendRequestFriendsMSG while the counts are fresh.
 */
#include "controller/AwardCommands.h"
#include "controller/GameNotices.h"
#include "model/Award.h"
#include "online/CInviteCode.h"
#include "online/PackSend.h"
#include "online/Send.h"
#include "online/SocialInfo.h"

// Friends, and what lies in the captains' mailboxes: letters, presents, requests, mail.

namespace {

const std::string& ownPlatformID() { return SocialInfo::singleton()->getPlatformID(); }

// Works for each entry type from which a JsonText can be made; here these are texts and 32-bit
// numbers. The order is kept, and no entries give an empty list.
template <class Entry>
JsonText listOf(const std::vector<Entry>& entries) {
    // Round brackets pick the constructor that copies a range. With braces the compiler would
    // first try to read the two iterators as two entries.
    return std::vector<JsonText>(entries.begin(), entries.end());
}

// The time only when the list goes on.
JsonText timeText(int64_t time) { return time > 0 ? std::to_string(time) : JsonText(); }

// Presents given (5) and asked for (6) differ only in the command. One message serves all the
// friends named, with the same record for each.
void sendPresent(int32_t command, const std::vector<std::string>& friends, int32_t record) {
    send(2, command,
         {
             {"platform_type", _PlatformFacebook},
             {"platform_id", ownPlatformID()},
             {"present_record", record},
             {"friends_id", listOf(friends)},
         });
}

// For presents (9) and requests (10). A time of 1700 goes out as the text "1700"; 0 or less
// becomes a default JsonText, which asks for the newest entries.
void sendQuery(int32_t command, int32_t platform, const std::string& platformID, int64_t time) {
    send(2, command, {{"platform_type", platform}, {"platform_id", platformID}, {"timestamp", timeText(time)}});
}

// For letters (13), presents (15) and requests (17). The ids do not tell from which mailbox they
// come; only the command does, so it has to match the list that they were taken from.
void sendDelete(int32_t command, int32_t platform, const std::string& platformID,
                const std::vector<int32_t>& records) {
    send(2, command, {{"platform_type", platform}, {"platform_id", platformID}, {"records", listOf(records)}});
}

// The invitation (19) and its success (20). role_id is the player himself, and platform_id the one
// whom the caller names.
void sendInvitation(int32_t command, int32_t platform, const std::string& platformID) {
    send(2, command, {{"platform_type", platform}, {"role_id", ownRole()}, {"platform_id", platformID}});
}

} // namespace

// --- Friends ---

void PackSend::sendQueryFriendsGameData(int32_t platform,
                                        const std::vector<std::pair<std::string, std::string>>& friends) {
    std::vector<JsonText> list;
    // Each pair turns into an object: the id "12" with the name "Ann" becomes an entry whose id is
    // "12" and whose name is "Ann".
    for (const auto& [id, name] : friends) list.push_back({{"id", id}, {"name", name}});
    send(2, 11,
         {
             {"platform_type", platform},
             {"platform_id", ownPlatformID()},
             {"role_id", ownRole()},
             {"friends_id", list},
         });
}

void PackSend::sendRandFrends() {
    const std::vector<std::string> friends = SocialInfo::singleton()->FindRandFriendToDownload();
    // Without friends nothing is sent, so no answer to this call will come either.
    if (!friends.empty()) send(2, 2, {{"platform_type", _PlatformFacebook}, {"friends_id", listOf(friends)}});
}

void PackSend::sendVisitFrend(const std::string& friendID) {
    if (!hasRole()) return;
    send(2, 1, {{"platform_type", _PlatformFacebook}, {"role_id", ownRole()}, {"friend_id", friendID}});
}

void PackSend::sendInviteFriend(int32_t platform, const std::string& platformID) {
    sendInvitation(19, platform, platformID);
}

void PackSend::sendInviteFriendSucceed(int32_t platform, const std::string& platformID) {
    sendInvitation(20, platform, platformID);
}

void PackSend::sendInviteCodeAward(const std::string& code, const std::vector<INVATEITEMINFO>& items) {
    std::vector<JsonText> list;
    // The items are written in the order given, with number shortened to num and itemID to itemid.
    for (const INVATEITEMINFO& item : items)
        list.push_back({{"type", item.type}, {"num", item.number}, {"itemid", item.itemID}});
    send(2, 21, {{"RoleID", ownRole()}, {"invitationcode", code}, {"list", list}});
}

// True means that a request has been sent and its answer is still to come. False means that the
// counts at hand have already been passed to the notices, before the method returns.
bool PackSend::sendRequestFriendsMSG(bool force) {
    const SocialInfo* social = SocialInfo::singleton();
    // force is tested first, so a forced call does not depend on how old the counts are.
    if (!force && social->areMessageCountsFresh()) {
        notices().notifySocialReceiveMsgNum(social->getMsgObject());
        return false;
    }
    send(2, 3, {{"platform_type", _PlatformFacebook}, {"role_id", ownRole()}});
    return true;
}

// --- Letters ---

void PackSend::sendQueryMessage(int32_t platform, const std::string& platformID, const std::string& friendID,
                                int64_t time, bool read) {
    // The caller chooses the read flag here, whereas sendQuerySystemMessage sets it to true each
    // time.
    send(2, 7,
         {
             {"platform_type", platform},
             {"platform_id", platformID},
             {"friend_id", friendID},
             {"read", read},
             {"timestamp", timeText(time)},
         });
}

void PackSend::sendLeaveFriendMessage(int32_t platform, const std::string& platformID, const std::string& friendID,
                                      const std::string& content) {
    send(2, 8,
         {
             {"platform_type", platform},
             {"platform_id", platformID},
             {"friend_id", friendID},
             {"content", content},
         });
}

void PackSend::sendDeleteLeaveMessage(int32_t platform, const std::string& platformID,
                                      const std::vector<int32_t>& records) {
    sendDelete(13, platform, platformID, records);
}

// --- Presents, and what friends ask for ---

void PackSend::sendRequestPresentGoods() { send(2, 4, {}); }

void PackSend::sendPresentGoodsTofriend(const std::vector<std::string>& friends, int32_t record) {
    sendPresent(5, friends, record);
}

void PackSend::sendDemandGoodsForfriend(const std::vector<std::string>& friends, int32_t record) {
    sendPresent(6, friends, record);
}

void PackSend::sendQueryPresents(int32_t platform, const std::string& platformID, int64_t time) {
    sendQuery(9, platform, platformID, time);
}

void PackSend::sendDeletePresentMessage(int32_t platform, const std::string& platformID,
                                        const std::vector<int32_t>& records) {
    sendDelete(15, platform, platformID, records);
}

void PackSend::sendQueryRequires(int32_t platform, const std::string& platformID, int64_t time) {
    sendQuery(10, platform, platformID, time);
}

void PackSend::sendAcceptRequireMessage(int32_t platform, const std::string& platformID,
                                        const std::vector<int32_t>& records, bool accept) {
    // One accept flag holds for all the records in the message. To grant some requests and refuse
    // others takes two calls.
    send(2, 16,
         {
             {"platform_type", platform},
             {"platform_id", platformID},
             {"accept", accept},
             {"records", listOf(records)},
         });
}

void PackSend::sendDeleteRequireMessage(int32_t platform, const std::string& platformID,
                                        const std::vector<int32_t>& records) {
    sendDelete(17, platform, platformID, records);
}

// --- Mail ---

void PackSend::sendSystemMessage(_PlatformType platform, int64_t toRole, const std::string& content,
                                 const _GameAward* present, int64_t fromRole) {
    // Stays a default JsonText when there is no present; the member "present" is written all the
    // same.
    JsonText award;
    if (present) {
        // A type without a name comes back as an empty text and is then replaced by a default
        // JsonText, as the empty userID is in sendUDID. The present is read completely during this
        // call and its pointer is not kept.
        const std::string type = AwardCommands::awardTypeToString(present->type);
        award = {
            {"type", type.empty() ? JsonText() : type},
            {"id", int32_t(present->subID)},
            {"number", int64_t{present->number}},
        };
    }
    // A role of 0 means something different on each side. As fromRole it leaves role_id1 a default
    // JsonText, for mail without a sender; as toRole it puts the player's own role into role_id2.
    // A call with toRole 0 and fromRole 77 thus writes to the player himself in the name of "77".
    send(2, 18,
         {
             {"platform_type", platform},
             {"role_id1", fromRole != 0 ? std::to_string(fromRole) : JsonText()},
             {"role_id2", toRole != 0 ? std::to_string(toRole) : ownRole()},
             {"content", content},
             {"present", award},
         });
}

void PackSend::sendQuerySystemMessage(int32_t platform, int64_t time) {
    send(2, 12,
         {{"platform_type", platform}, {"role_id", ownRole()}, {"read", true}, {"timestamp", timeText(time)}});
}

void PackSend::sendDeleteSystemMessage(int32_t platform, const std::vector<int32_t>& records) {
    // Mail is found by role, not by platform id, which is why this does not go through sendDelete.
    send(2, 14, {{"role_id", ownRole()}, {"platform_type", platform}, {"records", listOf(records)}});
}
