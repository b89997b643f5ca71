#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "controller/PlayerCommands.h"
#include "foundation/Lookup.h"
#include "platform/engine/Clock.h"
#include "tests/ServerSays.h"

// The server of the poor mine islands, as the game hears it. An hour a day is all that a captain may hold one.
struct MineServer {
    static constexpr int64_t me = 1'000'001, ann = 1'000'002, bob = 1'000'003;
    static constexpr uint32_t quartz = 5004;

    // With the player's own state, if he has one. An island yields 10 coins in so many seconds.
    static void login(std::initializer_list<JsonText::Member> state = {}, int32_t coinCycle = 60) {
        serverSays(1, 4, {{"upgrade", 1}, {"systime", engine::Clock::seconds()}});
        const JsonText yield{
            {"productcoin", 10},           {"productcoincycle", coinCycle},
            {"productadjutantexp", 3},     {"productadjutantexpcycle", 100},
            {"productmaterialid", quartz}, {"productmaterialcycle", 250},
            {"pirateid", 432060},          {"occupyfailedcoin", 500},
            {"protecttime", 900},          {"ratiocoin", 25},
            {"ratiomaterial", 50},
        };
        const JsonText rules{
            {"occupyTimeLimit", 3600},  {"buyFightGoldCost", 10},          {"buyFightCount", 2},
            {"unitFightTimes", 5},      {"battleTimeUplimit", 120},        {"fightTimesLimit", 10},
            {"areaCount", 4},           {"playerCountEveryArea", 100'000}, {"mineFightExpParam", 0},
            {"mineFightGrabParam", 20}, {"mineislandactivity", 1},
        };
        JsonText reply(state);
        reply.add("role_id", std::to_string(me));
        reply.add("RFConst", rules);
        reply.add("commonres", std::vector{yield});
        // Whoever plays already is only told again who he is.
        const int32_t before = playerDesk().getGameState();
        playerDesk().setGameState(0);
        serverSays(1, 1, reply);
        playerDesk().setGameState(before);
    }

    // An island that a captain holds since then, with one sloop.
    static JsonText heldBy(int64_t captain, int64_t since, int32_t status = 5, int32_t grabbedSeconds = 0) {
        return {
            {"roleid", std::to_string(captain)},
            {"status", status},
            {"occupytime", since},
            {"oldoccupytime", since},
            {"begrabbedcount", grabbedSeconds > 0},
            {"begrabbedtotaltime", grabbedSeconds},
            {"nickname", "Captain " + std::to_string(captain % 10)},
            {"adjutant", R"({"id":1,"lv":3,"military":7,"skillid1":1001})"},
            {"playership", R"([{"id":121002,"forgeLevel":2,"appendattrib":{"attack":9,"speed":80}}])"},
        };
    }
    static void saysIsland(int32_t command, int32_t id, int32_t purpose, const JsonText& island) {
        serverSays(15, command,
                   {
                       {"mineislandactivity", 1},
                       {"systime", engine::Clock::seconds()},
                       {"minetype", 0},
                       {"mineid", id},
                       {"queryType", purpose},
                       {"mine", island},
                   });
    }
    // The others are free.
    static void saysAllIslands(const std::map<int32_t, JsonText>& held) {
        std::vector<JsonText> list;
        for (int32_t id = 0; id < 100; ++id) {
            const JsonText* island = lookUp(held, id);
            JsonText entry = island ? *island : JsonText{{"status", 0}};
            entry.add("mineid", id);
            list.push_back(entry);
        }
        serverSays(15, 2, {{"minetype", 0}, {"systime", engine::Clock::seconds()}, {"minelist", list}});
    }
};
