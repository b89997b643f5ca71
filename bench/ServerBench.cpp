#include <benchmark/benchmark.h>

#include <string>

#include "foundation/FrameCutter.h"
#include "platform/engine/Random.h"
#include "platform/server/Mail.h"
#include "platform/server/Messages.h"
#include "tests/Built.h"
#include "tests/TemporaryFolder.h"

// What one message costs the server, whose single thread serves everybody. A record of a long game should take no
// more than 5 ms, anything else 1 ms.

namespace {

constexpr int32_t captains = 50;

// Packs as badly as the letters of a market's goods.
std::string lettersOf(size_t length) {
    std::string letters(length, ' ');
    for (char& letter : letters) letter = char('A' + engine::random32() % 16);
    return letters;
}

// The record of a long game, 200 KB, most of it the markets of its cities.
JsonText record(int32_t role) {
    JsonText ships = std::vector<JsonText>(), cities = std::vector<JsonText>();
    for (int32_t i = 0; i < 8; ++i)
        ships.add({{"ID", 114010},
                   {"IndexInFleet", i < 3 ? i : -1},
                   {"ForgeLevel", 5},
                   {"AppendAttrib", {{"Attack", 90}}}});
    for (int32_t i = 0; i < 95; ++i)
        cities.add({{"ID", 1001 + i}, {"Boom", 25000}, {"TotalInvestment", "0"}, {"GoodsData", lettersOf(1812)}});
    return {{"RoleID", std::to_string(role)},
            {"SaveCount", 900},
            {"Gold", 120},
            {"PlayerInfo", JsonText{{"vip", 2}, {"Statistics", lettersOf(10'000)}}.text()},
            {"PlayerShip", ships.text()},
            {"City", cities.text()},
            {"riches", 500'000 + role}};
}

// Fifty captains who know each other, with full mailboxes; the first one speaks.
class Evening {
public:
    Evening() {
        for (int32_t i = captains; i-- > 0;) {
            visitor.role = 0;
            const std::string name = "captain " + std::to_string(i);
            say(1, 1, {{"deviceid", name}, {"UDID", name}, {"playdeckUserID", name}});
            say(1, 6, {{"platform_id", name}});
            say(10, 6, record(int32_t(visitor.role)));
            Database::Transaction transaction(room.database);
            for (int32_t mail = 0; mail < 500; ++mail)
                mailTo(room.database, visitor.role, "The herring is late again.");
            transaction.keep();
        }
    }
    void say(int32_t messageClass, int32_t command, const JsonText& body) {
        FrameCutter sent;
        sent.append(MessageFrame::pack(messageClass, command, body.text()));
        benchmark::DoNotOptimize(answerMessage(visitor, *sent.next()));
    }

private:
    const TemporaryFolder folder;
    Backroom room{Database(folder.path + "server.sqlite"), ServerTables(built("server-tables.plist"))};

public:
    Visitor visitor{room};
};

} // namespace

int main(int count, char** arguments) {
    Evening evening;
    const int32_t role = int32_t(evening.visitor.role);
    const std::string R = std::to_string(role), ownID = "captain 0";
    const struct {
        const char* name;
        int32_t messageClass, command;
        JsonText body;
    } messages[] = {
        {"upload", 10, 6, record(role)},
        {"download", 10, 7, {{"udid", ownID}}},
        {"login", 1, 1, {{"deviceid", ownID}, {"UDID", ownID}}},
        {"time", 17, 1, {{"client_time", "1"}}},
        {"enters the game", 17, 4, {{"roleid", role}}},
        {"captains", 2, 22, {}},
        {"visit", 2, 1, {{"role_id", R}, {"friend_id", "captain 7"}}},
        {"counts", 2, 3, {{"role_id", R}}},
        {"mails", 2, 12, {{"role_id", R}, {"read", true}}},
        {"letter", 2, 8, {{"platform_id", ownID}, {"friend_id", "captain 7"}, {"content", "Ahoy."}}},
        {"mail to himself", 2, 18, {{"role_id2", R}, {"content", "Bought."}}},
    };
    for (const auto& message : messages) {
        benchmark::RegisterBenchmark(message.name, [&](benchmark::State& state) {
            for (auto _ : state) evening.say(message.messageClass, message.command, message.body);
        })->Unit(benchmark::kMicrosecond);
    }
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
