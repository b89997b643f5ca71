#pragma once

#include <cstdlib>
#include <ctime>
#include <string>
#include <vector>

#include "controller/GameController.h"
#include "tests/model/OnlineTest.h"
#include "world/MineIslandMgr.h"
#include "world/ResourceFight.h"

// A captain at the poor mine islands in winter, and the server at the other end of his wire. An island yields 10 coins a
// minute, and an hour a day is all that a captain may hold one.
struct MineTest : OnlineTest, GameListener {
    static constexpr int64_t me = 1'000'001, ann = 1'000'002, bob = 1'000'003;
    static constexpr uint32_t quartz = 5004;

    MineTest() {
        setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
        tzset();
        GameController::singleton()->addObserver(ObserverKind::MineIslandUpdateState, this);
        GameController::singleton()->addObserver(ObserverKind::MineOccupyChallengeResult, this);

        setClock(at(23, 0));
        login();
        fight->setAtGrade(_mineIslandPoor);
        heard();
    }

    ~MineTest() override {
        fight->setAtGrade(_mineIslandNone);
        player()->setRoleID(0);
        unsetenv("TZ");
        tzset();
    }

    // --- Time: the hours of the first day, and those from 24 on of the next ---
    static constexpr int64_t firstMidnight = 1'699'916'400;
    static constexpr int64_t at(int64_t hour, int64_t minute, int64_t second = 0) {
        return firstMidnight + hour * 3600 + minute * 60 + second;
    }
    static void setClock(int64_t time) { engine::Clock::set(time * 1'000'000); }
    // One frame a second.
    static void waitUntil(int64_t time) {
        while (engine::Clock::seconds() < time) {
            engine::Clock::advance(1'000'000);
            GameController::singleton()->updateAlways(1.0f / 60);
        }
    }

    // --- What the server says ---
    // With the player's own state, if he has one.
    static void login(const JsonText& state = {}) {
        says(1, 4, {{"upgrade", 1}, {"systime", engine::Clock::seconds()}});
        const JsonText yield{
            {"productcoin", 10},           {"productcoincycle", 60},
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
        const JsonText reply{
            {"role_id", std::to_string(me)}, {"RFConst", rules}, {"commonres", std::vector{yield}}};
        engine::Value::Dict all = parse(reply.text());
        all.merge(parse(state.text()));
        answer(1, 1, all);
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
        says(15, command,
             {
                 {"mineislandactivity", 1},
                 {"systime", engine::Clock::seconds()},
                 {"minetype", 0},
                 {"mineid", id},
                 {"queryType", purpose},
                 {"mine", island},
             });
    }

    // --- What it has heard since the last time: letters to mailboxes, and all about the islands ---
    std::vector<std::string> heard() {
        std::vector<std::string> described;
        for (const Wire::Message& message : letters()) {
            if (message.messageClass == 2 || message.messageClass == 15) described.push_back(describe(message));
        }
        return described;
    }
    static std::string describe(const Wire::Message& message) {
        const engine::Value body = message.body();
        if (message.messageClass == 2 && message.command == 18) {
            const engine::Value& present = body["present"];
            return body["role_id1"].text() + " to " + body["role_id2"].text() + ": " + body["content"].text() +
                   " [" + present["type"].text() + " " + present["number"].text() + "]";
        }
        std::string line = std::to_string(message.messageClass) + "/" + std::to_string(message.command);
        for (const char* key : {"mineid", "occupyroleid", "begrabbedtotaltime", "queryType", "fightInfoQueryType",
                                "RFOccupyTotalTime", "RFBeginOccupyTime"}) {
            if (body.has(key)) line += std::string(" ") + key + " " + body[key].text();
        }
        return line;
    }
    // How a letter reads there; 0 is the game itself.
    template <class... Arguments>
    static std::string letter(int64_t from, int64_t to, const std::string& present, std::string_view key,
                              const Arguments&... arguments) {
        return (from ? std::to_string(from) : "") + " to " + std::to_string(to) + ": " +
               StringWithFormat(BWLocalizedString(key), arguments...) + " [" + present + "]";
    }

    static MineIsland& island(int32_t id) {
        return *MineIslandMgr::singleton()->getMineIslandByGradeAndID(_mineIslandPoor, id);
    }

    // What the screens hear.
    void eventMineStateUpdate(int32_t id) override { changed.push_back(id); }
    void eventMineOccupyChallengeResult(int32_t id) override { mayFight.push_back(id); }
    void eventMineGrabResult(int32_t id) override { mayFight.push_back(id); }

    ResourceFight* fight = ResourceFight::singleton();
    std::vector<int32_t> changed, mayFight;
};
