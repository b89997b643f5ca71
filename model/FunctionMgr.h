#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

// clang-format off
// What the story opens step by step, in the order in which the player's record keeps it: don't change the order.
enum class Function {
    Pub, Enlist, Government, Trade, Shipyard, FindCity, SeaEvent, Pirate, GoDock, EnterCity, NpcShip, AutoTrade,
    PopupCity, AdjutantSalary,
    // What the city store sells, tier by tier.
    MerchantShip1, BattleShip1, ExplorationShip1, MerchantShip2, BattleShip2, ExplorationShip2,
    MerchantShip3, BattleShip3, ExplorationShip3, MerchantShip4, BattleShip4, ExplorationShip4,
    MerchantPaper1, BattlePaper1, ExplorationPaper1, MerchantPaper2, BattlePaper2, ExplorationPaper2,
    MerchantPaper3, BattlePaper3, ExplorationPaper3, MerchantPaper4, BattlePaper4, ExplorationPaper4,
    Figurehead, SpecialPart, Keel, Armour, Cannon,
    // The shipyard's own.
    BuildShip, Fleet, Ship, Part, ShipStore, BuyShip, BuyPaper, BuyPart,
    Social, Challenge, Quotation, CustomRoute, DelegateAdjutant, Invest, FireAdjutant, Shopping, AutoSailCities,
    Strengthen, Remake,
    // The seas that the area map shows.
    CheckCaribbean, CheckAtlantic, CheckSouthAtlantic, CheckSouthPacific, CheckNorthPacific, CheckEastAsia,
    CheckMediterranean,
    ActiveIcon, Lottery, DefendActive, Achieve, Vip,
    // The record leaves it out: it is open in every game.
    Bosses,
    count
};
// clang-format on

// Which functions of the game are open. Scripts open them by name as the story goes on; screens and rules ask.
class FunctionMgr {
public:
    static FunctionMgr* singleton();
    FunctionMgr();

    bool isOpen(Function function) const { return open[size_t(function)]; }
    void setOpen(Function function, bool on = true) { open[size_t(function)] = on; }
    // By the name that scripts use. "buff-1" and "buff-all" raise the buffs, "mining area 1" to 3 show a mine
    // port. The city store follows, and the screens are told. False for an unknown name.
    bool switchByName(std::string_view name, bool on = true);

    // As a new game begins.
    void initState();
    // What is open in every game that is being played.
    void openStanding();

    // The player's record keeps them as one row of numbers.
    std::vector<int32_t> toRecord() const;
    void fromRecord(const std::vector<int32_t>& numbers);

    // 0 none, 1 the first buffs, 2 all.
    int32_t getBuffLevel() const { return buffLevel; }

private:
    void openAll(int when);

    std::array<bool, size_t(Function::count)> open{};
    int32_t buffLevel = 0;
};
