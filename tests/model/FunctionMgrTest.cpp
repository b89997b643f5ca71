/*
 * Checks which functions of the game stand open, how that is kept in a flat record of 75 numbers,
 * and how scripts switch them by name. Two tests use managers of their own; the one for scripts
 * goes through the shared manager, because a switched ship must show up in the shared store too.
 */
#include <gtest/gtest.h>

#include "model/FunctionMgr.h"
#include "model/NPCStore.h"
#include "model/ShipBase.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

TEST(FunctionMgr, TheRecordKeepsItsPlaces) {
    FunctionMgr functions;
    functions.initState();
    std::vector<int32_t> expected(75);
    for (const size_t place : {11u, 12u, 14u, 59u}) expected[place] = 1;
    EXPECT_EQ(functions.toRecord(), expected);

    for (const size_t place : {0u, 58u, 61u, 63u, 69u, 74u}) expected[place] = 1;
    // Place 62 holds a level and not a yes or no, so 2 has to survive the round trip.
    expected[62] = 2;
    functions.fromRecord(expected);
    EXPECT_EQ(functions.toRecord(), expected);
    EXPECT_EQ(functions.getBuffLevel(), 2);
    for (const Function function : {Function::Pub, Function::Shopping, Function::Remake, Function::CheckCaribbean,
                                    Function::CheckMediterranean, Function::Vip}) {
        EXPECT_TRUE(functions.isOpen(function)) << size_t(function);
    }
}

TEST(FunctionMgr, ReadsTheShorterRecordsOfOlderGames) {
    FunctionMgr functions;
    functions.initState();
    functions.fromRecord({1, 1});
    std::vector<int32_t> expected(75);
    // Places 11, 12 and 14, open a moment ago, close because the record is too short to name them.
    // Places 58 and 59 are open all the same.
    for (const size_t place : {0u, 1u, 58u, 59u}) expected[place] = 1;
    EXPECT_EQ(functions.toRecord(), expected);
}

TEST(FunctionMgr, ScriptsOpenFunctionsByName) {
    ShipBase::initWithDictionary(
        Value::Dict{{"Ship", Value::List{Value::Dict{{"ID", "111001"}}, Value::Dict{{"ID", "132006"}}}}});
    FunctionMgr* functions = FunctionMgr::singleton();
    const NPCStore* store = NPCStore::singleton();
    functions->initState();
    functions->switchByName("battle ship 2");
    ASSERT_EQ(store->numOfShipOnSale(), 2);
    EXPECT_EQ(store->getShipOnSaleAtIndex(1)->getID(), 132006u);
    EXPECT_EQ(store->getShipOnSaleAtIndex(2), nullptr);
    functions->switchByName("battle ship 2", false);
    EXPECT_EQ(store->numOfShipOnSale(), 1);

    const std::vector<int32_t> before = functions->toRecord();
    // Names must match to the letter, capitals included; an unknown one changes nothing.
    for (const char* unknown : {"", "Battle ship 2"}) functions->switchByName(unknown);
    EXPECT_EQ(functions->toRecord(), before);

    functions->switchByName("buff-all");
    functions->switchByName("buff-1");
    // The lesser buff comes second and does not pull the level down.
    EXPECT_EQ(functions->getBuffLevel(), 2);
}

} // namespace
