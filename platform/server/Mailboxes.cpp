/*
 * Serves the mailboxes to the games: counts, pages, letters, answers to requests, and the taking
 * of awards, all on rows of the mail table. The message table at the end leads from class and
 * command to a handler. Listings share page, and handlers that delete share removeRecords, except
 * answerRequests, which has a stricter condition. A row's pays flag decides whether deleting it
 * brings its award or just removes it.
 */
#include "platform/server/Calendar.h"
#include "platform/server/Captains.h"
#include "platform/server/Mail.h"
#include "platform/server/PlayerTexts.h"
#include "platform/server/Subjects.h"

// What captains find in their mailboxes: letters on their board, presents, requests, and the game's mails. Games
// read them by pages and take an award by deleting what brought it.

using engine::Value;

namespace {

constexpr int32_t pageLength = 20, secondsBetweenCounts = 60;
constexpr int32_t lettersADay = 60, mailsADay = 60;

constexpr std::string_view mailMembers = "record ts$ name$ content$ role_id$ plat_id$";

JsonText platformType(const Message& message) { return message["platform_type"].toInt(); }

// One page of a mailbox, the newest first; a game asks for the next by the last one's time. With a writer only his.
Value page(Visitor& visitor, MailKind kind, int64_t owner, const Message& message, int64_t writer = 0) {
    // post gives each new row a later time than the others of its mailbox and kind, so ts < ?3
    // neither repeats nor skips a row between pages. A timestamp of 0 or less asks for the first
    // page. A sender of 0 comes out as an empty role_id, by which listMails knows the game's own
    // mail.
    const Value things = visitor.database.run(
        "SELECT record, ts, ifnull(name, '') AS name, content, iif(sender, sender, '') AS role_id, type, id,"
        " number, pays, platform_id AS plat_id"
        " FROM mail LEFT JOIN known ON known.role = sender"
        " WHERE mail.role = ?1 AND kind = ?2 AND (?3 <= 0 OR ts < ?3) AND (?4 = 0 OR sender = ?4)"
        " ORDER BY ts DESC LIMIT ?5",
        {owner, int64_t(kind), message["timestamp"].toInt64(), writer, pageLength});
    // Only the owner's reading marks things as listed, and only those on this page. A friend who
    // looks at the board leaves its count of news alone.
    if (owner == visitor.role && message["read"].toBool()) {
        for (const Value& thing : things.list())
            visitor.database.run("UPDATE mail SET listed = 1 WHERE record = ?", {thing["record"].toInt64()});
    }
    return things;
}

// Takes them out of the speaker's own mailbox and answers with what they were.
Value removeRecords(Visitor& visitor, MailKind kind, const Message& message) {
    Value removed = Value::List();
    for (const Value& record : message["records"].list()) {
        // Role and kind stand in the condition, so a record from another mailbox or of another
        // kind stays where it is. RETURNING hands over the row in the step that deletes it, so a
        // record named twice is found once and pays once.
        const Value thing = visitor.database.run("DELETE FROM mail WHERE record = ? AND role = ? AND kind = ?"
                                                 " RETURNING record, sender, type, id, number, pays",
                                                 {record.toInt64(), visitor.role, int64_t(kind)});
        // A record that matched nothing is left out, so the callers report only what is really
        // gone.
        if (thing.size()) removed.append(thing[0]);
    }
    return removed;
}

JsonText recordsOf(const Value& things) {
    std::vector<JsonText> records;
    for (const Value& thing : things.list()) records.push_back(thing["record"].toInt());
    return records;
}

JsonText countThings(Visitor& visitor, const Message&) {
    // Letters and mails are news until they have been read, presents and requests until they are dealt with.
    const Value counts =
        visitor.database.run("SELECT count(*) FILTER (WHERE kind = 1 AND NOT listed) AS num_leave_msg,"
                             " count(*) FILTER (WHERE kind = 2) AS num_present,"
                             " count(*) FILTER (WHERE kind = 3) AS num_require,"
                             " count(*) FILTER (WHERE kind = 4 AND NOT listed) AS num_sys_msg"
                             " FROM mail WHERE role = ?",
                             {visitor.role})[0];
    // The sum is taken from the four counts before other numbers join the answer: 2 unread
    // letters, 1 present and 3 unread mails make 6.
    int32_t total = 0;
    for (const auto& [name, count] : counts.dict()) total += count.toInt();
    JsonText answer = JsonText::picked(counts, "num_leave_msg num_present num_require num_sys_msg");
    answer.add("result", 0);
    answer.add("total", total);
    answer.add("announces", std::vector<JsonText>());
    answer.add("interval", secondsBetweenCounts);
    return answer;
}

// --- Letters ---

// A board may be read by anybody.
JsonText listLetters(Visitor& visitor, const Message& message) {
    const std::string& board = message["platform_id"].text();
    const std::string& friendID = message["friend_id"].text();
    const int64_t owner = roleOfPlatformID(visitor.database, board);
    const int64_t writer = friendID.empty() ? 0 : roleOfPlatformID(visitor.database, friendID);
    // A friend who is named but unknown must not reach page, where writer 0 means everybody's
    // letters. The list stays empty then, while result is still 0 because the board exists.
    const bool isKnown = owner != 0 && (friendID.empty() || writer != 0);
    return {{"result", owner ? 0 : -1},
            {"platform_type", platformType(message)},
            {"platform_id", board},
            {"list",
             JsonText::pickedFromAll(isKnown ? page(visitor, MailKind::Letter, owner, message, writer) : Value(),
                                     mailMembers)}};
}

JsonText writeLetter(Visitor& visitor, const Message& message) {
    const std::string letter = oneLine(message["content"].text(), longestLetter);
    const int64_t board = roleOfPlatformID(visitor.database, message["friend_id"].text());
    // The daily count comes last, so a letter to an unknown board or without text doesn't reach
    // it.
    if (board == 0 || letter.empty() || !countOnce(visitor.database, visitor.role, "letter", lettersADay))
        return refused();
    post(visitor.database, board, {.kind = MailKind::Letter, .sender = visitor.role, .content = letter});
    return {{"result", 0}};
}

JsonText deleteLetters(Visitor& visitor, const Message& message) {
    return {{"platform_type", platformType(message)},
            {"platform_id", message["platform_id"].text()},
            {"records", recordsOf(removeRecords(visitor, MailKind::Letter, message))}};
}

// --- Presents and requests ---

// Their awards stand beside the list, under a key of each record.
template <MailKind kind>
JsonText listThings(Visitor& visitor, const Message& message) {
    std::vector<JsonText> things;
    JsonText presents = JsonText::written("{}");
    for (const Value& thing : page(visitor, kind, visitor.role, message).list()) {
        // The key ties the two parts together: record 57 has present_id 57 in the list, and its
        // type, id and number under 57 in presents.
        const std::string& key = thing["record"].text();
        JsonText entry = JsonText::picked(thing, mailMembers);
        entry.add("present_id", key);
        // A friend has granted what the captain had asked for.
        if (kind == MailKind::Request && thing["pays"].toBool()) entry.add("back", 1);
        things.push_back(entry);
        presents.add(key, JsonText::picked(thing, awardMembers));
    }
    return {{"platform_type", platformType(message)}, {"list", things}, {"presents", presents}};
}

JsonText answerRequests(Visitor& visitor, const Message& message) {
    const bool accepts = message["accept"].toBool();
    std::vector<JsonText> answered;
    for (const Value& record : message["records"].list()) {
        // NOT pays leaves out what friends have granted to this captain. Those rows have the same
        // kind, but he collects them through take<MailKind::Request>.
        const Value request =
            visitor.database.run("DELETE FROM mail WHERE record = ? AND role = ? AND kind = ? AND NOT pays"
                                 " RETURNING sender, type, id, number",
                                 {record.toInt64(), visitor.role, int64_t(MailKind::Request)});
        if (request.size() == 0) continue;
        answered.push_back(record.toInt());
        // The wanted award goes back to the asker as another Request, whose pays is true by
        // default. He sees it with back set to 1 and can take it. When the captain declines, the
        // request is deleted and nothing is posted.
        if (accepts)
            post(visitor.database, request[0]["sender"].toInt64(),
                 {.kind = MailKind::Request, .sender = visitor.role, .award = request[0]});
    }
    return {{"platform_type", platformType(message)}, {"accept", int(accepts)}, {"records", answered}};
}

// --- Taking ---

template <MailKind kind>
JsonText take(Visitor& visitor, const Message& message) {
    const Value removed = removeRecords(visitor, kind, message);
    std::vector<JsonText> awards;
    // A record that doesn't pay, such as a request still unanswered, is deleted and reported in
    // records, but adds nothing to list.
    for (const Value& thing : removed.list())
        if (thing["pays"].toBool()) awards.push_back(JsonText::picked(thing, awardMembers));
    return {{"platform_type", platformType(message)}, {"records", recordsOf(removed)}, {"list", awards}};
}

// --- Mails ---

JsonText listMails(Visitor& visitor, const Message& message) {
    std::vector<JsonText> mails;
    for (const Value& mail : page(visitor, MailKind::Mail, visitor.role, message).list()) {
        // An empty role_id means that the game wrote it, so the sender's name and ids are left out
        // of the entry.
        JsonText entry =
            JsonText::picked(mail, mail["role_id"].text().empty() ? "record ts$ content$" : mailMembers);
        entry.add("flag", 2);
        if (mail["pays"].toBool()) entry.add("present", JsonText::picked(mail, awardMembers));
        mails.push_back(entry);
    }
    return {{"platform_type", platformType(message)}, {"list", mails}};
}

// The game itself writes mails: to its own captain what it likes, to others in his name.
void sendMail(Visitor& visitor, const Message& message) {
    const int64_t from = message["role_id1"].toInt64(), to = message["role_id2"].toInt64();
    const std::string text = mailText(message["content"].text());
    Value present = message["present"];
    // Without a type it counts as no present, and the text can still go out as a plain mail.
    if (!present.has("type")) present = {};
    if (to == visitor.role) return post(visitor.database, to, {.sender = from, .content = text, .award = present});
    // A sender of 0 passes, but the mail to another captain still carries the visitor's own role.
    if (from != 0 && from != visitor.role) return;

    // The permission may lower the number or leave no present at all. Only a mail without a
    // present counts against the 60 a day, so an allowed present still arrives after that limit is
    // reached.
    present = takeAllowedPresent(visitor.database, visitor.role, to, present);
    if (present.size() == 0 && !countOnce(visitor.database, visitor.role, "mail", mailsADay)) return;
    post(visitor.database, to, {.sender = visitor.role, .content = text, .award = present});
}

// The last column names the member that heard compares with the visitor before the handler runs.
// listLetters has none, because it reads other boards; sendMail has none, because it looks at
// role_id1 itself and allows 0 there.
constexpr MessageRow messages[] = {
    {2, 3, countThings, "role_id"},
    {2, 7, listLetters},
    {2, 8, writeLetter, "platform_id"},
    {2, 9, listThings<MailKind::Present>, "platform_id"},
    {2, 10, listThings<MailKind::Request>, "platform_id"},
    {2, 12, listMails, "role_id"},
    {2, 13, deleteLetters, "platform_id"},
    {2, 14, take<MailKind::Mail>, "role_id"},
    {2, 15, take<MailKind::Present>, "platform_id"},
    {2, 16, answerRequests, "platform_id"},
    {2, 17, take<MailKind::Request>, "platform_id"},
    {2, 18, sendMail},
};

} // namespace

constinit const Subject mailboxSubject{messages};
