#pragma once

#include "platform/server/Database.h"

// All that the server remembers. Files of older servers are read on, so a table that has been in use is never
// changed: what is new comes in a table of its own.
inline constexpr Sql schema[] = {
    // --- Who plays ---
    // The account platform's id once it is known. The device says who it is before that, and after a lost
    // connection. Both open a record, so only their digests are kept.
    "CREATE TABLE IF NOT EXISTS account (role INTEGER PRIMARY KEY, udid TEXT UNIQUE)",
    "CREATE TABLE IF NOT EXISTS device (id TEXT PRIMARY KEY, role INTEGER NOT NULL REFERENCES account)",
    // The last upload, as the game sent it.
    "CREATE TABLE IF NOT EXISTS record (role INTEGER PRIMARY KEY REFERENCES account, content TEXT NOT NULL)",

    // --- What others see of a captain ---
    // His own names: the one of his login, and the one on the friends' platform.
    "CREATE TABLE IF NOT EXISTS captain (role INTEGER PRIMARY KEY, login_name TEXT NOT NULL DEFAULT '',"
    " platform_name TEXT NOT NULL DEFAULT '')",
    // The one that others read.
    "CREATE TEMP VIEW known AS SELECT role,"
    " CASE platform_name WHEN '' THEN login_name ELSE platform_name END AS name FROM captain",
    // His ids on the friends' platform. Friends know them, so they stay his; the last one that he has bound, and has
    // not unbound since, is the one he speaks with.
    "CREATE TABLE IF NOT EXISTS platform (id TEXT PRIMARY KEY, role INTEGER NOT NULL, since INTEGER NOT NULL,"
    " bound INTEGER NOT NULL)",
    // From his last upload, under the names of the wire; ships, adjutant and treasures are JSON. The house's own
    // captains have roles below 10000.
    "CREATE TABLE IF NOT EXISTS showcase (role INTEGER PRIMARY KEY, time INTEGER NOT NULL,"
    " riches INTEGER, fleet_power INTEGER, fleet_ship_count INTEGER, challenge_score INTEGER,"
    " adjutant_id INTEGER, adjutant_score INTEGER, adjutant_name TEXT, treasure_count INTEGER,"
    " prestige INTEGER, achievement INTEGER, honor_id INTEGER, medal_count INTEGER, vip INTEGER,"
    " ships TEXT, adjutant TEXT, treasures TEXT)",

    // --- What happens only so often ---
    // The count of the last period only.
    "CREATE TABLE IF NOT EXISTS tally (role INTEGER, what TEXT, period INTEGER NOT NULL, count INTEGER NOT NULL,"
    " PRIMARY KEY (role, what)) WITHOUT ROWID",

    // --- Mailboxes ---
    // Kinds and what "pays" means stand in Mail.h. No record id is ever used again: games remember what they read.
    "CREATE TABLE IF NOT EXISTS mail (record INTEGER PRIMARY KEY AUTOINCREMENT, role INTEGER NOT NULL,"
    " kind INTEGER NOT NULL, ts INTEGER NOT NULL, sender INTEGER NOT NULL, content TEXT NOT NULL,"
    " type TEXT, id INTEGER, number INTEGER, pays INTEGER NOT NULL, listed INTEGER NOT NULL DEFAULT 0,"
    " UNIQUE (role, kind, ts))",
};
