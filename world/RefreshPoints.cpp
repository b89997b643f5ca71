/*
 * Holds the fixed table of places where pirates of free sailing appear, and the weighted rules for
 * who comes to each. RefreshFreeMode picks the rows of the current sea and draws one pirate from
 * each chosen row's rule. A rule has room for four pirates, and a drawn ID for which no pirate can
 * be built leaves its slot empty.
 */
#include "world/RefreshPoints.h"

namespace {

// The three rows that aren't given are filled with zeros, so their weight is 0 and this pirate is
// the sole choice.
constexpr RefreshRule only(uint32_t pirate) { return {{{pirate, 1}}}; }

// Called after the crews who come most often; pirates.txt has their names.
constexpr RefreshRule herrings{{{433031, 1}, {434032, 2}, {234022, 1}}};
// 242020 stands here twice, so it has 2 of 4 chances and the others 1 each. 242020 and 243014 are
// also in boughtByPirates in RefreshFreeMode.cpp; a ship on sale that is added to a rule has to be
// entered there as well, unless its supply is 0.
constexpr RefreshRule bonePickers{{{242020, 1}, {433031, 1}, {242020, 1}, {243014, 1}}};
// The weights add up to 100 and can be read as percentages: 432048 comes in 45 of 100 draws.
constexpr RefreshRule runnersFirst{{{432048, 45}, {433049, 34}, {434050, 21}}};
// Here 434050 comes in half of the draws, and the other two in a quarter each.
constexpr RefreshRule sistersFirst{{{432048, 25}, {433049, 25}, {434050, 50}}};
constexpr RefreshRule halfRunners{{{432048, 50}, {433049, 25}, {434050, 25}}};
// Only the ratio counts: 50 and 50 draw just as 1 and 1 would.
constexpr RefreshRule runnersAndJackals{{{432048, 50}, {433049, 50}}};
constexpr RefreshRule jackalsAndSisters{{{433049, 50}, {434050, 50}}};

// The first number is compared with the map's ID. A sea without rows, such as 3, gets no pirates
// in free sailing. Rows of one sea needn't stand together or in order, since they are collected by
// sea and then shuffled.
constexpr RefreshPoint points[] = {
    {1, 1, {810, 2848}, herrings},
    {1, 2, {1275, 1310}, herrings},
    {1, 3, {3950, 2005}, herrings},
    {1, 4, {4065, 2850}, herrings},
    {1, 5, {5088, 2110}, bonePickers},
    {1, 6, {6530, 1915}, bonePickers},
    {1, 7, {7080, 1175}, bonePickers},
    {2, 1, {6667, 2788}, bonePickers},
    {2, 2, {4465, 3207}, bonePickers},
    {2, 3, {1405, 3075}, bonePickers},
    {2, 4, {3676, 2411}, bonePickers},
    {2, 5, {1910, 630}, bonePickers},
    {4, 1, {7576, 2640}, runnersFirst},
    {4, 2, {6152, 3016}, only(434052)},
    {4, 3, {6920, 3152}, sistersFirst},
    {4, 4, {6168, 3800}, only(434052)},
    {4, 5, {6920, 3904}, runnersFirst},
    {4, 6, {5544, 4080}, sistersFirst},
    {4, 7, {4128, 4592}, sistersFirst},
    {4, 9, {5968, 4512}, runnersFirst},
    {4, 10, {6672, 1568}, only(434055)},
    {4, 11, {5696, 1656}, only(434055)},
    {4, 12, {4824, 1728}, only(434055)},
    {4, 13, {3896, 1944}, only(434051)},
    {4, 14, {3744, 1064}, only(434054)},
    {4, 15, {4288, 944}, only(434054)},
    {4, 16, {3048, 2568}, only(434051)},
    {4, 17, {1184, 3248}, runnersFirst},
    {4, 19, {2496, 3528}, runnersFirst},
    {4, 20, {2864, 4288}, runnersFirst},
    {4, 21, {3376, 2192}, only(434052)},
    {4, 22, {2760, 2312}, only(434052)},
    {4, 23, {1824, 3448}, runnersFirst},
    {4, 24, {2096, 4120}, runnersFirst},
    {5, 1, {728, 1569}, runnersAndJackals},
    {5, 2, {2256, 2128}, only(434050)},
    {5, 4, {4195, 1582}, jackalsAndSisters},
    {5, 5, {4911, 2088}, halfRunners},
    {5, 6, {5830, 1478}, runnersAndJackals},
    {5, 7, {3208, 1232}, runnersAndJackals},
    {5, 8, {6286, 2088}, halfRunners},
    {5, 9, {7713, 1530}, only(434053)},
    {5, 10, {8341, 1078}, only(434053)},
    {5, 11, {9519, 1789}, only(434053)},
    {5, 12, {10556, 986}, runnersAndJackals},
    {5, 13, {12244, 869}, only(434053)},
    {5, 14, {11360, 2272}, halfRunners},
    {5, 15, {11584, 1728}, only(432048)},
    {5, 16, {13440, 1136}, only(434053)},
    {5, 17, {14040, 865}, only(434053)},
    {5, 18, {12732, 2062}, runnersAndJackals},
    {6, 1, {4017, 1946}, only(434133)},
    {7, 1, {3600, 2656}, only(434052)},
    {7, 2, {4996, 2863}, only(434052)},
    {7, 3, {6323, 2809}, only(434052)},
    {7, 4, {1808, 1940}, only(434113)},
    {7, 5, {2412, 2964}, only(434113)},
    {7, 6, {3416, 1292}, only(434113)},
    {7, 7, {5178, 1372}, only(434113)},
    {7, 8, {7016, 2177}, only(434032)},
    {7, 9, {1152, 2592}, only(434032)},
    {8, 1, {6368, 1784}, only(434054)},
    {8, 2, {6588, 1202}, only(434054)},
    {8, 3, {5460, 660}, only(434054)},
    {8, 4, {6004, 2704}, only(434032)},
    {8, 5, {4334, 2291}, only(434032)},
    {8, 6, {2080, 2659}, only(434032)},
    {8, 7, {1323, 2780}, only(434052)},
    {8, 8, {3119, 2017}, only(434052)},
    {8, 9, {1072, 2000}, only(434113)},
    {8, 10, {2072, 1432}, only(434113)},
    {8, 11, {3991, 1339}, only(434113)},
    {8, 12, {5285, 2161}, only(434113)},
    {9, 1, {3633, 3527}, only(434123)},
    {9, 2, {3366, 3131}, only(434123)},
    {9, 3, {2646, 1891}, only(434123)},
    {9, 4, {3212, 1346}, only(434123)},
    {9, 5, {2542, 768}, only(434123)},
    {9, 6, {3432, 680}, only(434123)},
    {9, 7, {3212, 1346}, only(434123)},
    {9, 8, {4127, 1424}, only(434123)},
    {9, 9, {1508, 432}, only(434106)},
    {9, 10, {2422, 1531}, only(434106)},
    {9, 11, {2343, 2617}, only(434106)},
    {9, 12, {3067, 907}, only(434105)},
    {9, 15, {4076, 911}, only(434123)},
};

} // namespace

// A view of the table above, which is not copied and lasts as long as the program. It is set up at
// compile time, so initialisers in other files may use it already.
const std::span<const RefreshPoint> refreshPoints = points;
