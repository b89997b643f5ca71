#pragma once

#include <cstdint>
#include <string_view>

#include "platform/engine/Value.h"

class Database;

// An award is a value with a type (coin, gold, rep, prop, part, goods, treasure, exp), an id and a number, in the
// tables, in messages and in rows of the database. This is how it is picked for an answer.
inline constexpr std::string_view awardMembers = "type$ id number";

// The things in a mailbox: letters and presents of friends, their requests for some, and mails.
enum class MailKind : int32_t { Letter = 1, Present, Request, Mail };

struct Mail {
    MailKind kind = MailKind::Mail;
    // 0 is the game itself.
    int64_t sender = 0;
    std::string_view content;
    // One award, or none.
    engine::Value award;
    // Whoever deletes the thing gets its award; a request only names what is wanted.
    bool pays = true;
};

// Puts it into a captain's mailbox, as the newest. Nothing happens when there is no such captain.
void post(Database& database, int64_t role, const Mail& mail);

// The game's own mail to a captain: a finished text, with one award or a list of them, each in a mail of its own.
void mailTo(Database& database, int64_t role, std::string_view content, const engine::Value& awards = {});

// Games write mails to other captains, too, and a changed one would give its friends what it likes. So a present
// arrives only when something like it has been allowed: once, until that time, and no more than the award's number.
// A later permission for the same two captains and type takes the place of the first.
void allowPresent(Database& database, int64_t giver, int64_t taker, const engine::Value& award, int64_t until);
// What is still allowed between the two ends at that time.
void endAllowedPresents(Database& database, int64_t giver, int64_t taker, int64_t time);
// The award as it may be given; none when nothing like it is allowed.
engine::Value takeAllowedPresent(Database& database, int64_t giver, int64_t taker, engine::Value award);
