/*
 * Holds one switch for each function of the game and one buff level, and turns them into the
 * player's record and back. A table ties each function to its script name and to the occasions on
 * which it opens by itself. Scripts change single switches by name, which also refills the city
 * store and posts messages. The record is read and written by place, so the order of the enum is
 * part of the saved format.
 */
#include "model/FunctionMgr.h"

#include <algorithm>

#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"

namespace {

// When a function opens by itself.
enum Opening { atStart = 1, inNewGame = 2, always = 4 };

// The occasions are bits, so that one row can join several with |.
struct Row {
    Function function;
    // The scripts' name for it.
    std::string_view name;
    // 0 for a function that waits for a script or a record to open it.
    int opens = 0;
};
// The order of the rows is free, as each one carries its function. Names are compared letter by
// letter, so a spelling such as "enable shoping" must stay as it is.
constexpr Row rows[] = {
    {Function::Pub, "pub"},
    {Function::Enlist, "enlist"},
    {Function::Government, "government", always},
    {Function::Trade, "trade"},
    {Function::Shipyard, "shipyard"},
    {Function::FindCity, "find city", always},
    {Function::SeaEvent, "sea event"},
    {Function::Pirate, "pirate"},
    {Function::GoDock, "go dock"},
    {Function::EnterCity, "enter city", always},
    {Function::NpcShip, "npc ship", atStart | always},
    {Function::AutoTrade, "auto trade", atStart | inNewGame},
    {Function::PopupCity, "popup city", atStart | inNewGame | always},
    {Function::AdjutantSalary, "adjutant salary", atStart | always},
    {Function::MerchantShip1, "merchant ship 1", inNewGame},
    {Function::BattleShip1, "battle ship 1"},
    {Function::ExplorationShip1, "exploration ship 1"},
    {Function::MerchantShip2, "merchant ship 2"},
    {Function::BattleShip2, "battle ship 2"},
    {Function::ExplorationShip2, "exploration ship 2"},
    {Function::MerchantShip3, "merchant ship 3"},
    {Function::BattleShip3, "battle ship 3"},
    {Function::ExplorationShip3, "exploration ship 3"},
    {Function::MerchantShip4, "merchant ship 4"},
    {Function::BattleShip4, "battle ship 4"},
    {Function::ExplorationShip4, "exploration ship 4"},
    {Function::MerchantPaper1, "merchant ship paper 1"},
    {Function::BattlePaper1, "battle ship paper 1"},
    {Function::ExplorationPaper1, "exploration ship paper 1"},
    {Function::MerchantPaper2, "merchant ship paper 2"},
    {Function::BattlePaper2, "battle ship paper 2"},
    {Function::ExplorationPaper2, "exploration ship paper 2"},
    {Function::MerchantPaper3, "merchant ship paper 3"},
    {Function::BattlePaper3, "battle ship paper 3"},
    {Function::ExplorationPaper3, "exploration ship paper 3"},
    {Function::MerchantPaper4, "merchant ship paper 4"},
    {Function::BattlePaper4, "battle ship paper 4"},
    {Function::ExplorationPaper4, "exploration ship paper 4"},
    {Function::Figurehead, "figurehead"},
    {Function::SpecialPart, "special part"},
    {Function::Keel, "keel"},
    {Function::Armour, "armour"},
    {Function::Cannon, "cannon"},
    {Function::BuildShip, "build ship"},
    {Function::Fleet, "fleet"},
    {Function::Ship, "ship"},
    {Function::Part, "part"},
    {Function::ShipStore, "ship store"},
    {Function::BuyShip, "buy ship"},
    {Function::BuyPaper, "buy paper"},
    {Function::BuyPart, "buy part"},
    {Function::Social, "social"},
    {Function::Challenge, "challenge"},
    {Function::Quotation, "quotation"},
    {Function::CustomRoute, "custom route"},
    {Function::DelegateAdjutant, "delegate adjutant"},
    {Function::Invest, "invest"},
    {Function::FireAdjutant, "fire adjutant"},
    {Function::Shopping, "enable shoping"},
    {Function::AutoSailCities, "", atStart | inNewGame | always},
    {Function::Strengthen, "strengthen"},
    {Function::Remake, "remake"},
    {Function::CheckCaribbean, "check Caribbean"},
    {Function::CheckAtlantic, "check atlantic"},
    {Function::CheckSouthAtlantic, "check south atlantic"},
    {Function::CheckSouthPacific, "check south pacific"},
    {Function::CheckNorthPacific, "check north pacific"},
    {Function::CheckEastAsia, "check east asia"},
    {Function::CheckMediterranean, "check Mediterranean"},
    {Function::ActiveIcon, "activeicon"},
    {Function::Lottery, "lottery"},
    {Function::DefendActive, "defendactive"},
    {Function::Achieve, "achieve"},
    {Function::Vip, "fun vip"},
    {Function::Bosses, "", atStart | always},
};

// The record's row: the functions in their order, and the buffs among them. The oldest games ended theirs before
// the social functions.
constexpr size_t recordedFunctions = size_t(Function::Bosses);
// The buff level takes place 62 of the record, so the functions from CheckCaribbean on stand one
// place later there than in the enum.
constexpr size_t buffPlace = size_t(Function::CheckCaribbean);
// The 51 functions from Pub to BuyPart.
constexpr size_t shortestRecord = size_t(Function::Social);

} // namespace

FunctionMgr* FunctionMgr::singleton() {
    static FunctionMgr manager;
    return &manager;
}

FunctionMgr::FunctionMgr() { openAll(atStart); }

void FunctionMgr::openAll(int when) {
    // This opens and never closes, so it can run on a loaded game without undoing what the story
    // has opened.
    for (const Row& row : rows) {
        if (row.opens & when) setOpen(row.function);
    }
}

void FunctionMgr::initState() {
    open = {};
    buffLevel = 0;
    // Rows marked with always alone, such as Government, stay closed until openStanding runs.
    openAll(inNewGame);
}

void FunctionMgr::openStanding() { openAll(always); }

bool FunctionMgr::switchByName(std::string_view name, bool on) {
    const auto row = std::ranges::find(rows, name, &Row::name);
    bool isKnown = true;
    if (name == "buff-1" || name == "buff-all") {
        // The level only rises: "buff-1" after "buff-all" leaves it at 2. The argument on plays no
        // part here.
        buffLevel = std::max(buffLevel, name == "buff-all" ? 2 : 1);
        BWPostMessage(messageBuffStatus);
    } else if (row != std::end(rows) && !name.empty()) {
        setOpen(row->function, on);
    } else {
        // Any name that is not in the table is passed on, and only its beginning decides whether
        // it counts as known.
        CCityManager::singleton()->OpenMiningArea(name);
        isKnown = name.starts_with("mining area ");
    }
    // Sent after the change, so that whoever asks then finds the new state. An unknown name gets
    // here too.
    BWPostMessage(messageFunctionUnlocked);
    GameModel::singleton()->updateStore();
    return isKnown;
}

std::vector<int32_t> FunctionMgr::toRecord() const {
    // 74 functions, and with the buff level 75 numbers.
    std::vector<int32_t> numbers(open.begin(), open.begin() + recordedFunctions);
    numbers.insert(numbers.begin() + buffPlace, buffLevel);
    return numbers;
}

void FunctionMgr::fromRecord(const std::vector<int32_t>& numbers) {
    // The present state fills in for what a short record lacks, but only from Social on; the
    // functions before it count as closed. A record of 51 numbers thus leaves the later switches
    // and the buff level as they are now, except that Shopping opens.
    std::vector<int32_t> known = toRecord();
    std::fill_n(known.begin(), shortestRecord, 0);
    // Their shop was always open.
    known[size_t(Function::Shopping)] = 1;
    // The smaller size guards both ends: a longer record is cut off, a shorter one keeps the
    // values prepared above.
    std::copy_n(numbers.begin(), std::min(numbers.size(), known.size()), known.begin());

    buffLevel = known[buffPlace];
    // With the level taken out, places and enum agree again. Only 74 switches are written, so
    // Bosses keeps its state.
    known.erase(known.begin() + buffPlace);
    std::ranges::transform(known, open.begin(), [](int32_t number) { return number != 0; });
}
