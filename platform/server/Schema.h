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
    // His ids on the friends' platform. Friends know them, so they stay his; the last one that he has bound, and has
    // not unbound since, is the one he speaks with.
    "CREATE TABLE IF NOT EXISTS platform (id TEXT PRIMARY KEY, role INTEGER NOT NULL, since INTEGER NOT NULL,"
    " bound INTEGER NOT NULL)",
    "CREATE INDEX IF NOT EXISTS platform_role ON platform (role)",
    // What others know him by.
    "CREATE TEMP VIEW known AS SELECT role, coalesce(nullif(platform_name, ''), nullif(login_name, ''),"
    " 'ID:' || role) AS name,"
    " (SELECT id FROM platform WHERE platform.role = captain.role ORDER BY bound DESC, since DESC) AS platform_id"
    " FROM captain",
    // From his last upload, under the names of the wire; ships, adjutant and treasures are JSON. The house's own
    // captains are here, too.
    "CREATE TABLE IF NOT EXISTS showcase (role INTEGER PRIMARY KEY, time INTEGER NOT NULL,"
    " riches INTEGER, fleet_power INTEGER, fleet_ship_count INTEGER, challenge_score INTEGER,"
    " adjutant_id INTEGER, adjutant_score INTEGER, adjutant_name TEXT, treasure_count INTEGER,"
    " prestige INTEGER, achievement INTEGER, honor_id INTEGER, medal_count INTEGER, vip INTEGER,"
    " ships TEXT, adjutant TEXT, treasures TEXT)",

    // Who comes first on which board, as the game numbers them. Nothing at all gives no place.
    "CREATE TEMP VIEW place AS SELECT board, role,"
    " row_number() OVER (PARTITION BY board ORDER BY value DESC, role) AS rank FROM ("
    "SELECT 1 AS board, role, riches AS value FROM showcase"
    " UNION ALL SELECT 2, role, fleet_power FROM showcase"
    " UNION ALL SELECT 3, role, challenge_score FROM showcase"
    " UNION ALL SELECT 4, role, adjutant_score FROM showcase"
    " UNION ALL SELECT 5, role, treasure_count FROM showcase"
    " UNION ALL SELECT 6, role, challenge_score FROM showcase"
    " UNION ALL SELECT 8, role, achievement FROM showcase) WHERE value > 0",

    // What the captain's own game hears once: gold that waits for him, and an invitation code for others.
    "CREATE TABLE IF NOT EXISTS gold_due (role INTEGER NOT NULL, gold INTEGER NOT NULL, context TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS invitation (role INTEGER PRIMARY KEY, code TEXT UNIQUE COLLATE NOCASE NOT NULL,"
    " has_used INTEGER NOT NULL DEFAULT 0)",
    // Gold that he has bought, as his game tells it.
    "CREATE TABLE IF NOT EXISTS purchase (role INTEGER NOT NULL, transaction_id TEXT NOT NULL,"
    " time INTEGER NOT NULL, gold INTEGER NOT NULL, PRIMARY KEY (role, transaction_id)) WITHOUT ROWID",
    // Acquaintances whom he has asked to play.
    "CREATE TABLE IF NOT EXISTS invited (role INTEGER, id TEXT, PRIMARY KEY (role, id)) WITHOUT ROWID",

    // --- What happens only so often ---
    // The count of the last period only.
    "CREATE TABLE IF NOT EXISTS tally (role INTEGER, what TEXT, period INTEGER NOT NULL, count INTEGER NOT NULL,"
    " PRIMARY KEY (role, what)) WITHOUT ROWID",

    // --- Talk ---
    // What is said to everybody belongs to role 0. A private line stands with its writer and with its reader.
    "CREATE TABLE IF NOT EXISTS chat (id INTEGER PRIMARY KEY AUTOINCREMENT, owner INTEGER NOT NULL,"
    " timestamp INTEGER NOT NULL, role_id1 INTEGER NOT NULL, role_id2 INTEGER NOT NULL, adj INTEGER NOT NULL,"
    " adj_lev INTEGER NOT NULL, fire INTEGER NOT NULL, content TEXT NOT NULL)",
    "CREATE INDEX IF NOT EXISTS chat_owner ON chat (owner)",
    // News from captains, and the last that each captain has heard.
    "CREATE TABLE IF NOT EXISTS notice (id INTEGER PRIMARY KEY AUTOINCREMENT, role INTEGER NOT NULL,"
    " content TEXT NOT NULL, thing TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS notice_heard (role INTEGER PRIMARY KEY, id INTEGER NOT NULL)",

    // --- Treasures that captains swap ---
    // Games remember offers by the low half of their ids; none is ever used again.
    "CREATE TABLE IF NOT EXISTS swap_offer (id INTEGER PRIMARY KEY AUTOINCREMENT, roleid INTEGER NOT NULL,"
    " treasureid INTEGER NOT NULL, swapedid INTEGER NOT NULL)",
    "CREATE TABLE IF NOT EXISTS storage (id INTEGER PRIMARY KEY AUTOINCREMENT, roleid INTEGER NOT NULL,"
    " goodsid INTEGER NOT NULL, swapcnt INTEGER NOT NULL)",
    "CREATE INDEX IF NOT EXISTS storage_roleid ON storage (roleid)",

    // --- The mine islands ---
    // Those that somebody holds, most of it under the names of the wire; adjutant and playership are JSON. When he
    // took one, and how long he had held others that day.
    "CREATE TABLE IF NOT EXISTS mine_island (grade INTEGER, mineid INTEGER, role INTEGER NOT NULL UNIQUE,"
    " taken INTEGER NOT NULL, occupytime INTEGER NOT NULL, oldoccupytime INTEGER NOT NULL,"
    " total_before INTEGER NOT NULL, begrabbedcount INTEGER NOT NULL DEFAULT 0,"
    " begrabbedtotaltime INTEGER NOT NULL DEFAULT 0, honor_id INTEGER NOT NULL, adjutant TEXT NOT NULL,"
    " playership TEXT NOT NULL, PRIMARY KEY (grade, mineid)) WITHOUT ROWID",
    // Who has gone to fight, and has not told how it ended: to take it (kind 2) or to grab from it (3).
    "CREATE TABLE IF NOT EXISTS mine_fight (role INTEGER PRIMARY KEY, kind INTEGER NOT NULL,"
    " grade INTEGER NOT NULL, mineid INTEGER NOT NULL, holder INTEGER NOT NULL, since INTEGER NOT NULL)",
    // Whose island has been taken, until his game has settled it.
    "CREATE TABLE IF NOT EXISTS mine_lost (role INTEGER PRIMARY KEY, grade INTEGER NOT NULL,"
    " occupytime INTEGER NOT NULL, time INTEGER NOT NULL)",
    // How long a captain has held islands on that day.
    "CREATE TABLE IF NOT EXISTS mine_total (role INTEGER PRIMARY KEY, day INTEGER NOT NULL,"
    " seconds INTEGER NOT NULL)",

    // --- What the calendar brings ---
    // Funds that still return gold, on the terms of the day on which they were bought.
    "CREATE TABLE IF NOT EXISTS sail_fund (id INTEGER PRIMARY KEY, role INTEGER NOT NULL, gold INTEGER NOT NULL,"
    " days_left INTEGER NOT NULL, next_day INTEGER NOT NULL)",
    // Lucky numbers for the next draw, with how they were paid, and those that were drawn.
    "CREATE TABLE IF NOT EXISTS lucky_ticket (role INTEGER PRIMARY KEY, number INTEGER NOT NULL,"
    " type INTEGER NOT NULL)",
    "CREATE TABLE IF NOT EXISTS lucky_draw (day INTEGER PRIMARY KEY, number INTEGER NOT NULL)",
    // Awards for buying gold. The round is the day, or the first day of the activity's period.
    "CREATE TABLE IF NOT EXISTS recharge_award (role INTEGER, activity INTEGER, round INTEGER,"
    " taken INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (role, activity, round)) WITHOUT ROWID",

    // --- The defence ---
    // A round is over at that time, and then paid. The hero did most when the boss fell.
    "CREATE TABLE IF NOT EXISTS defence_round (begin_time INTEGER PRIMARY KEY, end_time INTEGER NOT NULL,"
    " durability INTEGER NOT NULL, over_time INTEGER NOT NULL DEFAULT 0, hero INTEGER NOT NULL DEFAULT 0,"
    " paid INTEGER NOT NULL DEFAULT 0)",
    "CREATE TABLE IF NOT EXISTS defender (role INTEGER PRIMARY KEY, damage INTEGER NOT NULL DEFAULT 0,"
    " cheers INTEGER NOT NULL DEFAULT 0)",

    // --- Mailboxes ---
    // Kinds and what "pays" means stand in Mail.h. No record id is ever used again: games remember what they read.
    "CREATE TABLE IF NOT EXISTS mail (record INTEGER PRIMARY KEY AUTOINCREMENT, role INTEGER NOT NULL,"
    " kind INTEGER NOT NULL, ts INTEGER NOT NULL, sender INTEGER NOT NULL, content TEXT NOT NULL,"
    " type TEXT, id INTEGER, number INTEGER, pays INTEGER NOT NULL, listed INTEGER NOT NULL DEFAULT 0,"
    " UNIQUE (role, kind, ts))",
    // What a captain's game may still send to another captain.
    "CREATE TABLE IF NOT EXISTS present_allowed (giver INTEGER, taker INTEGER, type TEXT, id INTEGER NOT NULL,"
    " most INTEGER NOT NULL, until INTEGER NOT NULL, PRIMARY KEY (giver, taker, type)) WITHOUT ROWID",
};
