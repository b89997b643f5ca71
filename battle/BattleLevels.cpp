/*
 * Holds the battle levels as data, built at compile time and read through battleLevels. An entry
 * joins the level's row, the area with its places, and the rules for the end and for later ships;
 * what is left out keeps its default from BattleLevel. Offsets of places are measured from the
 * area's center. Own entries carry ship ID 0, as the ships come from the player's fleet. An enemy
 * entry with 0 starts empty, but later ships can still use its slot.
 */
#include "battle/BattleLevel.h"

namespace {

// For the rows that are not of type _ChallengeEscort; there calculateScore goes by the hulls of
// the player's whole fleet.
constexpr std::array<std::string_view, 3> hulls{"CHALLENGE_DEFENSE_DESC", "CHALLENGE_HURT_DESC",
                                                "CHALLENGE_SHIP_DESC"};
// Goes with the type _ChallengeEscort, for which calculateScore weighs the escort's hull instead
// of the fleet's. Type and captions therefore have to be changed together; the first key alone
// differs from hulls.
constexpr std::array<std::string_view, 3> escort{"CHALLENGE_PROTECT_DESC", "CHALLENGE_HURT_DESC",
                                                 "CHALLENGE_SHIP_DESC"};

// A merchant under protection sails straight on, whatever happens.
constexpr uint16_t escorted = _SailsInLine | _Protected | _TakesNoOrders;

// Level 23 draws from these, one ship whenever no enemy is left. The size of the array sets the
// range of the draw, so an added ID takes part without further change.
constexpr uint32_t strangersWithoutNames[] = {134012, 243014, 234022, 534046};
// Drawn by lot in level 26. The first is also its opening ship, and the other three lie at anchor
// in level 25.
constexpr uint32_t householdOfTheGovernor[] = {534086, 534087, 534088, 534089};
// The order matters, because level 27 does not draw by lot but takes the entry numbered by the
// enemies sunk so far. The opening ship is a 534105; after its sinking entry 1 brings another,
// after the next one entry 2 brings 534106, and that last entry then repeats. The seven sinkings
// needed are thus two of 534105 and five of 534106.
constexpr uint32_t houndsThenWolves[] = {534105, 534105, 534106};

// The first attempt at level 20. The escorted ship starts at {660, 1950} and sails up, with an
// enemy at {910, 2100}. The enemy entries with ID 0 hold places and flags for the latecomers: a
// 134012 at {460, 2500} after the first turn, and another at {860, 2700} after the second. With
// the first enemy that makes three, just the sinkings the level asks for; the escort's getting
// away wins as well.
constexpr _ChallenAreaData quay{
    .mapID = 1,
    .escortShipID = 124011,
    .size = {1032, 1164},
    .center = {660, 2400},
    .viewPoint1 = {660, 2130},
    .ownEntries = {{{0, {200, 0}, _DirectionDown},
                    {0, {-200, 0}, _DirectionDown},
                    {0, {0, -450}, _DirectionUp, escorted}}},
    .enemyEntries = {{{534045, {250, -300}, _DirectionLeft, _HuntsProtected},
                      {0, {-200, 100}, _DirectionRight, _HuntsProtected},
                      {0, {200, 300}, _DirectionRight, _HuntsProtected}}},
};
// Used from the second attempt on. Moving the center shifts all places with it, so the escort
// starts at {660, 1900} and the others 50 units lower too, without a change to any entry. The view
// point goes from 270 below the center to 304 above it.
constexpr _ChallenAreaData quayAtHighTide = [] {
    _ChallenAreaData area = quay;
    area.center = {660, 2350};
    area.viewPoint1 = {660, 2654};
    return area;
}();

// The first area of level 21. Two enemies sail up from {530, 1920} and {880, 1920}, and the player
// must keep them in for ten turns, since one that gets away loses the level. A sunk one comes back
// at his own entry, below tier 4 with an ID higher by 1003: 132006 as 133009. The third entry is
// left out and so has ID 0.
constexpr _ChallenAreaData strait{
    .mapID = 1,
    .size = {1350, 1270},
    .center = {730, 2470},
    .viewPoint1 = {730, 2165},
    .viewPoint2 = {730, 2776},
    .ownEntries = {{{0, {0, 100}, _DirectionDown},
                    {0, {-200, 250}, _DirectionDown},
                    {0, {200, 300}, _DirectionDown}}},
    .enemyEntries = {{{122005, {-200, -550}, _DirectionUp, _SailsInLine},
                      {132006, {150, -550}, _DirectionUp, _SailsInLine}}},
};
// For later attempts at level 21. Ships and places are those of strait, so the battle starts the
// same; the second view point alone is cleared to (0, 0).
constexpr _ChallenAreaData straitAgain = [] {
    _ChallenAreaData area = strait;
    area.viewPoint2 = {};
    return area;
}();

// The members of an entry must stand in the order in which BattleLevel declares them, or it does
// not compile. Levels 13 and 14 set no rule, so the last ship of a side decides. In level 18 the
// flagship also wins by reaching x 2508 to 2574 and y 1024 to 1348. A level that counts sinkings
// needs enough ships to come: level 19 gets its ten from three slots through successors, and level
// 29 its three from one opening ship and two latecomers.
constexpr BattleLevel levels[] = {
    {
        .row = {.id = 6, .captions = hulls},
        .area = {.mapID = 2,
                 .size = {1200, 1200},
                 .center = {4995, 3680},
                 .ownEntries = {{{0, {100, 50}, _DirectionDownLeft}}},
                 .enemyEntries = {{{532037, {10, 10}, _DirectionDownLeft, _SailsInLine}}}},
        .leaving = BattleLevel::enemyLoses,
    },
    {
        .row = {.id = 8, .type = _ChallengeEscort, .captions = escort, .waitsIn = 2016},
        .area = {.mapID = 2,
                 .escortShipID = 512039,
                 .size = {1200, 1200},
                 .center = {3575, 2475},
                 .ownEntries = {{{0, {150, 0}, _DirectionLeft}, {0, {-50, 0}, _DirectionDown, escorted}}},
                 .enemyEntries = {{{432030, {-200, -150}, _DirectionRight, _HuntsProtected}}}},
        .escortNeeded = true,
        .leaving = BattleLevel::escortWins,
    },
    {
        .row = {.id = 11, .captions = hulls, .waitsIn = 2019},
        .area = {.mapID = 2,
                 .size = {1200, 1200},
                 .center = {2790, 920},
                 .ownEntries = {{{0, {100, 150}, _DirectionDownLeft}, {0, {150, 0}, _DirectionLeft}}},
                 .enemyEntries = {{{532040, {-150, -100}, _DirectionRight}}}},
        .lastTurn = 3,
        .turnLimit = 4,
    },
    {
        .row = {.id = 12, .captions = hulls, .waitsIn = 1004},
        .area = {.mapID = 1,
                 .size = {2610, 1196},
                 .center = {1567, 1488},
                 .viewPoint1 = {745, 1488},
                 .ownEntries = {{{0, {-5, 0}, _DirectionLeft}, {0, {0, -100}, _DirectionLeft}}},
                 .enemyEntries = {{{533038, {-100, 0}, _DirectionLeft, _SailsInLine}}}},
        .boarding = true,
        .leaving = BattleLevel::enemyLoses,
    },
    {
        .row = {.id = 13, .captions = hulls, .waitsIn = 1031},
        .area = {.mapID = 1,
                 .size = {1920, 1280},
                 .center = {3980, 2055},
                 .ownEntries = {{{0, {100, 100}, _DirectionLeft}, {0, {100, -100}, _DirectionLeft}}},
                 .enemyEntries = {{{534041, {-150, 0}, _DirectionRight}}}},
    },
    {
        .row = {.id = 14, .captions = hulls, .waitsIn = 1013},
        .area = {.mapID = 1,
                 .size = {1920, 1280},
                 .center = {4036, 1988},
                 .ownEntries = {{{0, {200, -50}, _DirectionLeft}, {0, {250, 100}, _DirectionLeft}}},
                 .enemyEntries = {{{534042, {-300, 0}, _DirectionRight},
                                   {534042, {-200, 150}, _DirectionRight},
                                   {534042, {-150, -150}, _DirectionRight}}}},
    },
    {
        .row = {.id = 18, .captions = hulls, .reports = 19},
        .area = {.mapID = 2,
                 .size = {1940, 1464},
                 .center = {3475, 1425},
                 .viewPoint1 = {2995, 1015},
                 .ownEntries = {{{0, {100, 0}, _DirectionLeft}}},
                 .enemyEntries = {{{534044, {-50, -250}, _DirectionRight, _Anchored},
                                   {534044, {-350, -450}, _DirectionRight, _Anchored},
                                   {534044, {-700, -450}, _DirectionRight, _Anchored}}}},
        .zone = {2508, 1024, 66, 324},
    },
    {
        .row = {.id = 19, .captions = hulls, .traits = {.countsSinkings = true}},
        .area = {.mapID = 2,
                 .size = {1920, 1530},
                 .center = {1770, 765},
                 .ownEntries = {{{0, {0, -100}}, {0, {-200, -200}}, {0, {200, -200}}}},
                 .enemyEntries = {{{534042, {0, 200}, _DirectionDown},
                                   {534042, {-350, 100}, _DirectionDown},
                                   {534042, {350, 100}, _DirectionDown}}}},
        .sinkings = 10,
        .successors = {{{534042}, {534042}, {534042}}},
    },
    {
        .row = {.id = 20, .type = _ChallengeEscort, .captions = escort, .waitsIn = 2017, .reports = 21},
        .area = quay,
        .laterArea = &quayAtHighTide,
        .sinkings = 3,
        .leaving = BattleLevel::escortWins,
        .latecomers = {0, 134012, 134012},
    },
    {
        .row = {.id = 21, .captions = hulls, .reports = 22},
        .area = strait,
        .laterArea = &straitAgain,
        .turns = 10,
        .leaving = BattleLevel::enemyLoses,
        .returnStronger = true,
        .turnLimit = 10,
    },
    {
        .row = {.id = 22, .captions = hulls, .reports = 23},
        .area = {.mapID = 2,
                 .size = {1920, 1400},
                 .center = {1791, 740},
                 .ownEntries = {{{0, {150, 100}, _DirectionDownLeft},
                                 {0, {-100, 200}, _DirectionDownLeft},
                                 {0, {350, -50}, _DirectionDownLeft}}},
                 .enemyEntries = {{{134012, {-450, -50}, _DirectionUpRight},
                                   {243014, {-250, -200}, _DirectionUpRight},
                                   {234022, {0, -300}, _DirectionUpRight}}}},
        .sinkings = 11,
        .returnStronger = true,
    },
    {
        .row =
            {.id = 23, .captions = hulls, .rivalCapable = true, .reports = 23, .traits = {.countsSinkings = true}},
        .area = {.mapID = 1,
                 .size = {1440, 960},
                 .center = {6535, 1300},
                 .ownEntries = {{{0, {150, 100}, _DirectionDownLeft}}},
                 .enemyEntries = {{{134012, {-150, -100}, _DirectionUpRight},
                                   {0, {300, -200}, _DirectionUpRight},
                                   {0, {200, 300}, _DirectionUpRight}}}},
        .seconds = 180,
        .strangers = strangersWithoutNames,
        .byLot = true,
    },
    {
        .row = {.id = 24, .captions = hulls, .waitsIn = 4009, .reports = 24},
        .area = {.mapID = 4,
                 .size = {1200, 1528},
                 .center = {1357, 3633},
                 .viewPoint1 = {1357, 4075},
                 .viewPoint2 = {1357, 3191},
                 .ownEntries = {{{0, {-211, 0}}, {0, {0, 1}}, {0, {211, 0}}}},
                 .enemyEntries = {{{532084, {-106, 574}, _DirectionDown, _SailsInLine},
                                   {532084, {106, 574}, _DirectionDown, _SailsInLine}}}},
        .turns = 10,
        .leaving = BattleLevel::enemyLoses | BattleLevel::flagshipLoses,
        .successors = {{{532084, 532084, 533085}, {533085, 534086}}},
        .turnLimit = 10,
    },
    {
        .row = {.id = 25, .captions = hulls, .reports = 25},
        .area = {.mapID = 4,
                 .size = {1022, 969},
                 .center = {2741, 3191},
                 .viewPoint1 = {2741, 2869},
                 .ownEntries = {{{0, {0, 330}, _DirectionDown}}},
                 .enemyEntries = {{{534087, {149, 88}, _DirectionUp, _Anchored},
                                   {534088, {-107, -101}, _DirectionUp, _Anchored},
                                   {534089, {71, -295}, _DirectionLeft, _Anchored}}}},
        .leaving = BattleLevel::lowerEdgeWins,
    },
    {
        .row = {.id = 26, .captions = hulls, .reports = 26, .traits = {.countsSinkings = true}},
        .area = {.mapID = 4,
                 .size = {1534, 1196},
                 .center = {1912, 3727},
                 .ownEntries = {{{0, {1, 1}, _DirectionRight}}},
                 .enemyEntries = {{{534086, {413, 322}, _DirectionDown},
                                   {0, {-450, -242}, _DirectionRight},
                                   {0, {380, -350}, _DirectionLeft}}}},
        .seconds = 180,
        .leaving = BattleLevel::anyoneLoses,
        .strangers = householdOfTheGovernor,
        .byLot = true,
    },
    {
        .row = {.id = 27, .captions = hulls, .waitsIn = 9005, .reports = 27},
        .area = {.mapID = 9,
                 .size = {1426, 1123},
                 .center = {3698, 1168},
                 .ownEntries = {{{0, {1, 1}, _DirectionRight}}},
                 .enemyEntries = {{{534105, {279, 195}, _DirectionDown},
                                   {0, {-384, 51}, _DirectionRight},
                                   {0, {59, -367}, _DirectionUp}}}},
        .sinkings = 7,
        .leaving = BattleLevel::flagshipLoses,
        .strangers = houndsThenWolves,
        .repaired = false,
    },
    {
        .row = {.id = 29, .type = _ChallengeEscort, .captions = escort, .reports = 29},
        .area = {.mapID = 9,
                 .escortShipID = 534107,
                 .size = {2281, 640},
                 .center = {3342, 1843},
                 .viewPoint1 = {2687, 1843},
                 .viewPoint2 = {4000, 1843},
                 .showsMiddle = false,
                 .ownEntries = {{{0, {926, -165}, _DirectionLeft},
                                 {0, {926, 165}, _DirectionLeft},
                                 {0, {1024, 0}, _DirectionLeft, escorted}}},
                 .enemyEntries = {{{534108, {564, 0}, _DirectionUp, _HuntsProtected},
                                   {0, {-45, -114}, _DirectionRight, _HuntsProtected},
                                   {0, {-690, -64}, _DirectionDown, _HuntsProtected}}}},
        .sinkings = 3,
        .escortNeeded = true,
        .leaving = BattleLevel::escortWins,
        .latecomers = {0, 534109, 534110},
        .repaired = false,
    },
};

} // namespace

// With constinit a table that needed code at startup would not compile, so other static objects
// can read it while they are being built. BattleChallenge keeps a reference to its level, so the
// entries must outlive it.
constinit const std::span<const BattleLevel> battleLevels = levels;
