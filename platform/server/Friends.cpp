/*
 * Answers what a game asks about other captains, whom it names by platform id; roleOfPlatformID
 * turns that into a role, and 0 means that nobody plays under it. Visits, presents and requests
 * are limited by daily counters, named after the deed and the other's role, which visit and
 * sendGift share. Presents and requests travel as mail. tellInvitation gives a captain his code at
 * login, and useCode relies on the row that it made.
 */
#include <algorithm>

#include "platform/engine/Random.h"
#include "platform/server/Calendar.h"
#include "platform/server/Captains.h"
#include "platform/server/Mail.h"
#include "platform/server/Subjects.h"

// Who plays, what friends show and give each other, and how others are asked to play.

using engine::Value;

namespace {

// Further ids in a request for showcases are passed over without an error.
constexpr size_t mostFriendsAtOnce = 20;
// Games send the list back with ids and names, each of them in up to 500 letters.
constexpr int32_t mostCaptainsListed = 200;
constexpr size_t longestFriendsList = MessageFrame::longestText / 4;

// Names a daily counter: about("give", 42) is "give 42". Each deed toward each captain is thus
// counted apart.
std::string about(std::string_view what, int64_t role) { return std::string(what) + ' ' + std::to_string(role); }

// --- Who plays ---

// Everybody on the friends' platform is everybody's friend, as long as there are not too many for a game's list; so
// are the tables' acquaintances, who don't play yet.
JsonText listCaptains(Visitor& visitor, const Message&) {
    // The left join keeps captains who have no showcase yet. The limit cuts off those with the
    // oldest time, and the acquaintances below come on top of it.
    JsonText list = JsonText::pickedFromAll(
        visitor.database.run("SELECT platform_id AS id, name FROM known LEFT JOIN showcase USING (role)"
                             " WHERE platform_id <> '' AND role <> ? ORDER BY time DESC, name LIMIT ?",
                             {visitor.role, mostCaptainsListed}),
        "id$ name$");
    for (const Value& acquaintance : visitor.tables["Acquaintance"].list())
        list.add({{"id", acquaintance["ID"].text()}, {"name", acquaintance["Name"].text()}});
    return {{"list", list}};
}

// Which friends of the platform play, whose letters wait, and who has been asked.
JsonText tellFriends(Visitor& visitor, const Message& message) {
    std::vector<JsonText> playing;
    for (const Value& one : message["friends_id"].list()) {
        const std::string& id = one["id"].text();
        // Ids under which nobody plays are left out of the answer.
        if (const int64_t role = roleOfPlatformID(visitor.database, id))
            playing.push_back({{"id", id}, {"role_id", std::to_string(role)}});
    }
    // One row for each sender; letters already marked as listed don't count.
    const Value letters = visitor.database.run("SELECT sender AS role_id1, count(*) AS num FROM mail"
                                               " WHERE role = ? AND kind = ? AND NOT listed GROUP BY sender",
                                               {visitor.role, int64_t(MailKind::Letter)});
    const Value invited = visitor.database.run("SELECT id FROM invited WHERE role = ?", {visitor.role});
    return {{"result", 0},
            {"friends_list", playing},
            {"leave_mc_list", JsonText::pickedFromAll(letters, "role_id1$ num")},
            {"invitee_id_list", JsonText::pickedFromAll(invited, "id$")}};
}

// --- What they have ---

JsonText visit(Visitor& visitor, const Message& message) {
    Database& database = visitor.database;
    const std::string& id = message["friend_id"].text();
    const int64_t friendRole = roleOfPlatformID(database, id);
    if (friendRole == 0) return {{"result", 1}};

    const Value shown =
        database.run("SELECT honor_id, ships, treasures, adjutant FROM showcase WHERE role = ?", {friendRole});
    // For a captain who plays but has no showcase row. It has the same members as the picked text,
    // so the game finds them in both cases.
    const JsonText nothingYet = JsonText::written(R"({"honor_id":1,"ships":[],"treasures":[],"adjutant":{}})");
    JsonText answer{{"result", 0},
                    {"friend_id", id},
                    {"visit_friend", shown.size()
                                         ? JsonText::picked(shown[0], "honor_id ships{} treasures{} adjutant{}")
                                         : nothingYet}};
    // The role is compared first, so a visit to himself uses up no counter. The award is added
    // only on the day's first visit to this friend.
    if (friendRole != visitor.role && countOnce(database, visitor.role, about("visit", friendRole), 1))
        answer.add("visit_award",
                   JsonText::picked(visitor.tables.row("Present", "visit")["Award"][0], awardMembers));
    // These are the counters that sendGift uses, so "give" and "ask" must be the same words as in
    // giveGift and askForGift.
    if (countedToday(database, visitor.role, about("give", friendRole))) answer.add("present_flag", 1);
    if (countedToday(database, visitor.role, about("ask", friendRole))) answer.add("require_flag", 1);
    return answer;
}

JsonText tellShowcases(Visitor& visitor, const Message& message) {
    std::vector<JsonText> friends;
    size_t asked = 0;
    for (const Value& id : message["friends_id"].list()) {
        // Counts ids and not answers: an id that yields nothing uses up one of the twenty places
        // as well.
        if (++asked > mostFriendsAtOnce) break;
        // Friends without ships are left out, and so are those whose ships are NULL, since the
        // comparison is then not true.
        const Value shown = visitor.database.run("SELECT id AS friend_id, vip, ships, treasures, adjutant"
                                                 " FROM platform JOIN showcase USING (role)"
                                                 " WHERE id = ? AND ships <> '[]'",
                                                 {id.text()});
        if (shown.size())
            friends.push_back(JsonText::picked(shown[0], "friend_id$ vip ships{} treasures{} adjutant{}"));
    }
    return {{"result", 0}, {"friends", friends}};
}

// --- Gifts ---

JsonText tellGifts(Visitor& visitor, const Message&) {
    std::vector<JsonText> gifts;
    for (const Value& gift : visitor.tables["Gift"].list()) {
        const Value& award = gift["Award"][0];
        // The record is what the game sends back as present_record, by which sendGift finds the
        // gift again.
        gifts.push_back(
            {{"record", gift["ID"].toInt()}, {"type", award["type"].text()}, {"id", award["id"].toInt()}});
    }
    return {{"result", 0}, {"presents", gifts}};
}

// Puts one of the gifts into each friend's mailbox, or the wish for it, once a day for each. The game reads these
// answers by their only member.
JsonText sendGift(Visitor& visitor, const Message& message, MailKind kind, std::string_view what) {
    const Value& gift = visitor.tables.row("Gift", message["present_record"].toInt64())["Award"][0];
    if (gift.isNone()) return {{"result", 2}};
    // One answer stands for all friends, and the lowest number wins. An unknown friend, one served
    // today and a new one take the result from 2 to 1 to 0; after a 0, min keeps a later 1 from
    // replacing it.
    constexpr int32_t sent = 0, alreadyToday = 1, nobody = 2;
    int32_t result = nobody;
    for (const Value& id : message["friends_id"].list()) {
        const int64_t role = roleOfPlatformID(visitor.database, id.text());
        if (role == 0 || role == visitor.role) continue;
        // Counted before the mail is posted, so an id that stands twice in the list gets one mail.
        if (!countOnce(visitor.database, visitor.role, about(what, role), 1)) {
            result = std::min(result, alreadyToday);
            continue;
        }
        // A request carries the gift as well, but only a present has pays set.
        post(visitor.database, role,
             {.kind = kind, .sender = visitor.role, .award = gift, .pays = kind == MailKind::Present});
        result = sent;
    }
    return {{"result", result}};
}

// Giving and asking have counters of their own, so a captain can do both toward the same friend on
// one day.
JsonText giveGift(Visitor& visitor, const Message& message) {
    return sendGift(visitor, message, MailKind::Present, "give");
}
JsonText askForGift(Visitor& visitor, const Message& message) {
    return sendGift(visitor, message, MailKind::Request, "ask");
}

// --- Invitations ---

JsonText mayInvite(Visitor& visitor, const Message& message) {
    const std::string& id = message["platform_id"].text();
    constexpr int32_t playsAlready = -2, wasInvited = -3;
    int32_t result = 0;
    // Playing is checked first, so a friend who was invited and has since begun to play gives -2.
    // Nothing is stored here; that is left to keepInvited.
    if (roleOfPlatformID(visitor.database, id)) result = playsAlready;
    else if (!visitor.database.value("SELECT 1 FROM invited WHERE role = ? AND id = ?", {visitor.role, id})
                  .isNone())
        result = wasInvited;
    return {{"result", result}, {"platform_id", id}};
}

void keepInvited(Visitor& visitor, const Message& message) {
    const std::string& id = message["platform_id"].text();
    // Only ids from the table of acquaintances are kept; others are dropped without an answer. A
    // repeated invitation changes nothing.
    if (visitor.tables.row("Acquaintance", id).isNone()) return;
    visitor.database.run("INSERT OR IGNORE INTO invited (role, id) VALUES (?, ?)", {visitor.role, id});
}

// The game sends these member names back in useCode, where isIt compares them with the table's own
// names.
JsonText codeAwardText(const Value& award) {
    return {{"type", award["type"].text()}, {"num", award["number"].toInt()}, {"itemid", award["id"].toInt()}};
}

void tellInvitation(Visitor& visitor, JsonText& answer) {
    // Without signs that look like others.
    constexpr std::string_view signs = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    const auto stored = [&] {
        return visitor.database.run("SELECT code, has_used FROM invitation WHERE role = ?", {visitor.role});
    };
    // A conflicting insert is ignored and leaves him without a row, so the loop draws again. The
    // 32 signs divide the random range evenly, and five of them make 33,554,432 codes.
    while (stored().size() == 0) {
        std::string code;
        while (code.size() < 5) code += signs[engine::random32() % signs.size()];
        visitor.database.run("INSERT OR IGNORE INTO invitation (role, code) VALUES (?, ?)", {visitor.role, code});
    }
    // Read back from the database, since a captain who already had a code never enters the loop.
    const Value invitation = stored()[0];
    std::vector<JsonText> pool;
    for (const Value& row : visitor.tables["CodeAward"].list()) pool.push_back(codeAwardText(row["Award"][0]));
    answer.add("invitationcode", invitation["code"].text());
    answer.add("usedinvitationcode", invitation["has_used"].toInt());
    answer.add("list", pool);
}

// A captain enters another's code once. The game has drawn the awards from those that the login told it.
JsonText useCode(Visitor& visitor, const Message& message) {
    constexpr int32_t noSuchCode = -1, hasUsedOne = -2, hisOwn = -3;
    const int64_t owner =
        visitor.database.value("SELECT role FROM invitation WHERE code = ?", {message["invitationcode"].text()})
            .toInt64();
    if (owner == 0) return {{"result", noSuchCode}};
    if (owner == visitor.role) return {{"result", hisOwn}};
    // Comes after the other checks because it spends his only use: a mistyped code or his own
    // costs him nothing. The update returns a row only while has_used is 0, so a second code gets
    // -2.
    if (visitor.database
            .run("UPDATE invitation SET has_used = 1 WHERE role = ? AND NOT has_used RETURNING role",
                 {visitor.role})
            .size() == 0)
        return {{"result", hasUsedOne}};

    std::vector<JsonText> awards;
    // Walks the table and not the game's list, so the answer holds only awards that the table has,
    // each row at most once. If the game names five that match, the first three in table order are
    // given.
    for (const Value& row : visitor.tables["CodeAward"].list()) {
        const Value& award = row["Award"][0];
        const auto isIt = [&](const Value& drawn) {
            return drawn["type"] == award["type"] && drawn["itemid"] == award["id"] &&
                   drawn["num"] == award["number"];
        };
        if (awards.size() < 3 && std::ranges::any_of(message["list"].list(), isIt))
            awards.push_back(codeAwardText(award));
    }
    return {{"result", 0}, {"list", awards}};
}

constexpr MessageRow messages[] = {
    {2, 1, visit, "role_id"},
    {2, 2, tellShowcases},
    {2, 4, tellGifts},
    {2, 5, giveGift, "platform_id"},
    {2, 6, askForGift, "platform_id"},
    {2, 11, tellFriends, "platform_id", longestFriendsList},
    {2, 19, mayInvite, "role_id"},
    {2, 20, keepInvited, "role_id"},
    {2, 21, useCode, "RoleID"},
    {2, 22, listCaptains},
};

} // namespace

constinit const Subject friendsSubject{.messages = messages, .tellAtLogin = tellInvitation};
