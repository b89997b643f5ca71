/*
 * Holds the drop tables of the bosses and unfolds the row of one boss into a list of drops. The
 * columns of a row belong together by index: entry i of each list shares percent i. An unknown
 * boss matches no row and gets an empty list.
 */
#include "world/BossDrops.h"

#include <array>

namespace {

// Lists given fewer than eight entries are filled up with zeros, which is how the shorter rows
// end.
template <class Entry>
using List = std::array<Entry, 8>;

struct Goods {
    uint32_t id = 0;
    int32_t count = 0;
};

struct Row {
    uint32_t boss;
    // Adds up to 100 in each row, so a change to one entry needs another to balance it.
    List<int32_t> percents;
    List<uint32_t> maps;
    List<Goods> goods;
    List<uint32_t> parts, plans;
};

constexpr List<uint32_t> homeParts{1001, 1002, 2001, 2002, 3001};
// Three bosses share the western lists, but with the percents in another order: part 1001 has 25
// for 434047, 5 for 434082 and 15 for 434083.
constexpr List<uint32_t> westernParts{1001, 1002, 2001, 2002, 3001, 3002, 5004, 5005};
constexpr List<uint32_t> easternParts{5005, 2001, 2002, 5001, 5002, 3001, 1001, 1002};
constexpr List<uint32_t> westernPlans{1007, 1003, 1005, 1012, 1014, 1013, 1019, 1021};
constexpr List<Goods> westernGoods{{
    {2508, 30},
    {2509, 30},
    {1507, 30},
    {1509, 30},
    {1805, 30},
    {1902, 30},
    {1503, 30},
    {1402, 30},
}};

// clang-format off
constexpr Row rows[] = {
    {434033, {30, 25, 20, 15, 10},
        {4160, 4161, 4166, 4168, 4169},
        {{{2503, 20}, {2504, 20}, {2505, 20}, {1503, 20}, {1507, 20}}},
        homeParts, {1007, 1004, 1012, 1014, 1016}},
    {434034, {30, 25, 20, 15, 10},
        {4171, 4172, 4175, 4176, 4178},
        {{{1509, 25}, {2505, 25}, {1803, 25}, {1805, 25}, {1902, 25}}},
        homeParts, {1007, 1004, 1012, 1014, 1019}},
    {434035, {30, 25, 20, 15, 10},
        {4179, 4180, 4183, 4191, 4192},
        {{{2102, 25}, {2504, 25}, {2505, 25}, {2506, 25}, {2507, 25}}},
        homeParts, {1007, 1004, 1012, 1014, 1021}},
    {434047, {25, 20, 15, 11, 10, 8, 6, 5},
        {4070, 4080, 4086, 4092, 4139, 4140, 4143, 4146},
        westernGoods, westernParts, westernPlans},
    {434082, {5, 6, 8, 10, 25, 20, 11, 15},
        {4149, 4150, 4151, 4142, 4003, 4005, 4115, 4094},
        westernGoods, westernParts, westernPlans},
    {434083, {15, 11, 10, 8, 6, 5, 25, 20},
        {4096, 4108, 4154, 4155, 4156, 4157, 4001, 4018},
        westernGoods, westernParts, westernPlans},
    {434111, {25, 15, 15, 15, 15, 5, 5, 5},
        {4046, 4108, 4109, 4092, 4096, 4139, 4141, 4142},
        {{{1903, 30}, {1904, 30}, {1610, 30}, {1611, 30}, {2205, 30}, {1708, 10}, {2511, 25}, {2512, 15}}},
        easternParts, {1020, 1013, 1005, 1014, 1021, 1007, 1022, 1004}},
    {434112, {20, 10, 20, 15, 15, 10, 5, 5},
        {4034, 4044, 4080, 4094, 4109, 4143, 4146, 4150},
        {{{2404, 25}, {2407, 25}, {2504, 25}, {1405, 25}, {1404, 25}, {1807, 15}, {1801, 15}, {1905, 15}}},
        easternParts, {1020, 1013, 1005, 1014, 1021, 1007, 1033, 1022}},
};
// clang-format on

} // namespace

std::vector<BossDrop> bossDrops(uint32_t boss) {
    std::vector<BossDrop> drops;
    for (const Row& row : rows) {
        if (row.boss != boss) continue;
        for (size_t i = 0; i < row.percents.size(); ++i) {
            // For 434033 the first drop has 30 percent: prop 4160, 20 of goods 2503, part 1001 and
            // prop 1007. Its last three have percent 0 and ids of 0. The order of the four things
            // matters, as getAllDropThings picks them by index.
            drops.push_back({row.percents[i],
                             {{NPCDrop::prop, row.maps[i], 1},
                              {NPCDrop::goods, row.goods[i].id, row.goods[i].count},
                              {NPCDrop::part, row.parts[i], 1},
                              {NPCDrop::prop, row.plans[i], 1}}});
        }
    }
    return drops;
}
