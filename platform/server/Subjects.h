#pragma once

#include <span>

#include "platform/server/Messages.h"

// Each has a file of its own, which ends with the table of its messages.
extern const Subject accountSubject, friendsSubject, mailboxSubject, chatSubject, leaderboardSubject,
    treasureSubject, mineIslandSubject, shopSubject, activitySubject, rechargeSubject, achievementSubject,
    defenceSubject;
extern const std::span<const Subject* const> subjects;
