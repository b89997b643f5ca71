#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "model/Award.h"

namespace engine {
class Value;
}

// What a captain finds in his mailbox: a letter, a present, what a friend wishes for, or news of the game.
struct Mail {
    int32_t record = 0;
    int64_t time = 0;
    std::string name, content;
    // The writer's; the game itself has no role.
    int64_t role = 0;
    std::string platformID;
    _GameAward award;
    // A friend has granted the player's wish.
    bool isGranted = false;
    // News without an award that he may throw away.
    bool isDeletable = false;

    bool hasAward() const { return award.type != _AwardTypeNone; }
};

// The mails of one kind, the newest first. The server hands them over by pages.
class MailPile {
public:
    // What isn't held yet joins the pile.
    void add(const engine::Value& answer);
    void remove(const engine::Value& records);

    const std::vector<Mail>& all() const { return mails; }
    // None when it isn't here any more.
    const Mail* find(int64_t record) const;
    // Where the next page begins; 0 for the newest.
    int64_t nextPage() const { return next; }

private:
    std::vector<Mail> mails;
    int64_t next = 0;
};
