/*
 * Gives the tests of the mine islands a logged-in captain, a clock they set themselves and an ear
 * at the wire. A test sets the time, lets the server speak through MineServer, and compares what
 * heard() returns with lines and letters in the same short form. What the game tells its screens
 * is collected in changed and mayFight.
 */
#pragma once

#include <cstdlib>
#include <string>
#include <vector>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "tests/model/OnlineTest.h"
#include "tests/world/MineServer.h"
#include "world/MineIslandMgr.h"
#include "world/ResourceFight.h"

// A captain at the poor mine islands in winter, and the server at the other end of his wire.
struct MineTest : OnlineTest, MineServer, GameListener {
    MineTest() {
        setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
        // The C library takes over a changed TZ only here, and the midnights of the game hang on
        // it.
        tzset();
        GameController::singleton()->addObserver(ObserverKind::MineIslandUpdateState, this);
        GameController::singleton()->addObserver(ObserverKind::MineOccupyChallengeResult, this);

        // The clock comes before login(), which sends its time as the server's.
        setClock(at(23, 0));
        login();
        fight->setAtGrade(_mineIslandPoor);
        // Throws away what the login caused, so that a test begins with an empty wire.
        heard();
    }

    ~MineTest() override {
        // The singletons outlive the test, so the next one would otherwise start at these islands
        // and as this captain.
        fight->setAtGrade(_mineIslandNone);
        player()->setRoleID(0);
        unsetenv("TZ");
        tzset();
    }

    // --- Time: the hours of the first day, and those from 24 on of the next ---
    static constexpr int64_t firstMidnight = 1'699'916'400;
    // Hours may pass 24: at(24, 0, 40) is 86440 seconds after the first midnight.
    static constexpr int64_t at(int64_t hour, int64_t minute, int64_t second = 0) {
        return firstMidnight + hour * 3600 + minute * 60 + second;
    }
    static void setClock(int64_t time) { engine::Clock::set(time * 1'000'000); }
    // One frame a second.
    static void waitUntil(int64_t time) {
        while (engine::Clock::seconds() < time) {
            engine::Clock::advance(1'000'000);
            // The frame is told a sixtieth of a second while the clock moves on by a whole one.
            // What counts frame time therefore runs far slower here than what reads the clock.
            GameController::singleton()->updateAlways(1.0f / 60);
        }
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
            // letter() builds the same form, so the two have to be changed together.
            return body["role_id1"].text() + " to " + body["role_id2"].text() + ": " + body["content"].text() +
                   " [" + present["type"].text() + " " + present["number"].text() + "]";
        }
        std::string line = std::to_string(message.messageClass) + "/" + std::to_string(message.command);
        // Only keys that the message has are added, in this order, as in "15/4 mineid 34
        // occupyroleid 1000002"; one without them is just "2/3".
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
        // The manager returns null for ids outside 0 to 99, so only existing islands may be asked
        // for here.
        return *MineIslandMgr::singleton()->getMineIslandByGradeAndID(_mineIslandPoor, id);
    }

    // What the screens hear.
    void eventMineStateUpdate(int32_t id) override { changed.push_back(id); }
    void eventMineOccupyChallengeResult(int32_t id) override { mayFight.push_back(id); }
    void eventMineGrabResult(int32_t id) override { mayFight.push_back(id); }

    ResourceFight* fight = ResourceFight::singleton();
    std::vector<int32_t> changed, mayFight;
};
