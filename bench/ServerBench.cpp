/*
 * Fills a database in a temporary folder with captains, then times one kind of message after
 * another, all sent by the same captain. Evening owns the database and the visitor, and its
 * constructor registers the captains through the same say() that is timed later. The table in main
 * gives each message its name, class, command and body, and each row becomes a benchmark. The rows
 * share one database and are registered in the table's order, so each works on what the ones
 * before it have left.
 */
#include <benchmark/benchmark.h>

#include <string>

#include "foundation/FrameCutter.h"
#include "platform/engine/Clock.h"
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
    // Sixteen different letters carry four bits in each byte of eight, so packing can save about
    // half and hardly more. A random number of 18 gives 18 % 16 = 2, the letter C.
    std::string letters(length, ' ');
    for (char& letter : letters) letter = char('A' + engine::random32() % 16);
    return letters;
}

// The record of a long game, 200 KB, most of it the markets of its cities.
JsonText record(int32_t role) {
    // Both begin as empty lists, so that add() appends to them.
    JsonText ships = std::vector<JsonText>(), cities = std::vector<JsonText>();
    // The first three ships get the places 0 to 2, the other five get -1.
    for (int32_t i = 0; i < 8; ++i)
        ships.add({{"ID", 114010},
                   {"IndexInFleet", i < 3 ? i : -1},
                   {"ForgeLevel", 5},
                   {"AppendAttrib", {{"Attack", 90}}}});
    // This is where the size comes from: 95 cities with 1,812 letters each make 172,140 letters,
    // and the statistics below add 10,000.
    for (int32_t i = 0; i < 95; ++i)
        cities.add({{"ID", 1001 + i}, {"Boom", 25000}, {"TotalInvestment", "0"}, {"GoodsData", lettersOf(1812)}});
    // PlayerInfo, PlayerShip and City are JSON texts inside the JSON, not nested objects, so they
    // are written out first and then packed as strings. The riches contain the role, so no two
    // captains have the same.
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
        // A fixed start, so that the clock does not depend on when the program runs.
        engine::Clock::set(1'700'049'600'000'000);
        // Counts down from 49 to 0, so that captain 0 is registered last and the visitor is still
        // him when the constructor ends. main relies on this when it reads the role.
        for (int32_t i = captains; i-- > 0;) {
            // Forgets the captain before, so that the next login starts without a role. The record
            // further down needs the role that this login gives, so it can only be built after it.
            visitor.role = 0;
            const std::string name = "captain " + std::to_string(i);
            say(1, 1, {{"deviceid", name}, {"UDID", name}, {"playdeckUserID", name}});
            say(1, 6, {{"platform_id", name}});
            say(10, 6, record(int32_t(visitor.role)));
            // One transaction for the 500 letters of a captain; otherwise SQLite would commit each
            // letter by itself, 25,000 times in all.
            Database::Transaction transaction(room.database);
            for (int32_t mail = 0; mail < 500; ++mail)
                mailTo(room.database, visitor.role, "The herring is late again.");
            transaction.keep();
        }
    }
    // Enough time passes that nobody speaks too soon, and that the calendar is looked at.
    void say(int32_t messageClass, int32_t command, const JsonText& body) {
        // The clock is moved by hand, so nothing waits. It moves in the timed rounds too, and
        // later benchmarks therefore run at a later time than earlier ones.
        engine::Clock::advance(10'000'000);
        // The message is packed and cut out again like bytes from a connection, so writing the
        // JSON and both these steps count in the time. The whole frame has been appended before
        // next() is asked, which is why its result is used without a check.
        FrameCutter sent;
        sent.append(MessageFrame::pack(messageClass, command, body.text()));
        benchmark::DoNotOptimize(answerMessage(visitor, *sent.next()));
    }

private:
    // The order of these members matters: they are built from top to bottom and destroyed in
    // reverse. The folder must exist before the database opens a file in it, and must outlast it;
    // the visitor refers to the room and so comes last.
    const TemporaryFolder folder;
    Backroom room{Database(folder.path + "server.sqlite"), ServerTables(built("server-tables.plist"))};

public:
    Visitor visitor{room};
};

} // namespace

int main(int count, char** arguments) {
    Evening evening;
    const int32_t role = int32_t(evening.visitor.role);
    // Some messages carry the role as text and others as a number, so both forms are kept at hand.
    const std::string R = std::to_string(role), ownID = "captain 0";
    // The order of the rows counts: a treasure is offered before an offer is taken or withdrawn,
    // and an island is fought for before it is won, lost or left.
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
        // --- Chat, news, boards ---
        {"line to all", 40, 1, {{"role_id", R}, {"content", "Ahoy, all!"}}},
        {"lines of all", 40, 3, {{"role_id", R}}},
        {"line to one", 40, 2, {{"role_id1", R}, {"role_id2", role + 1}, {"content", "Ahoy, you!"}}},
        {"private lines", 40, 4, {{"role_id", R}}},
        {"news", 11, 1, {{"role_id", R}, {"format_key", "STRING_0033"}, {"things_key", "SHIP_NAME_334024"}}},
        {"news of others", 11, 2, {{"role_id", R}}},
        {"board", 12, 1, {{"type", 2}, {"RoleID", role}}},
        // --- Treasures ---
        {"offer a treasure", 3, 1, {{"roleid", R}, {"treasureid", 1}, {"swapedid", 2}}},
        {"offers of a treasure", 3, 2, {{"treasureid", 1}, {"roleid", R}}},
        {"take an offer", 3, 3, {{"id", "1"}, {"roleid", R}, {"myroleid", R}}},
        {"withdraw an offer", 3, 4, {{"id", "1"}, {"roleid", R}}},
        {"treasures on offer", 3, 5, {{"roleid", R}}},
        {"own offers", 3, 6, {{"roleid", R}}},
        {"storage", 4, 1, {{"roleid", R}, {"goodstype", 1}}},
        {"take a treasure out", 4, 3, {{"roleid", R}, {"id", "1"}}},
        // --- Mine islands ---
        {"islands", 15, 2, {{"minetype", 1}}},
        {"fight for an island", 15, 3, {{"minetype", 1}, {"mineid", 7}, {"challengeroleid", R}}},
        {"island won", 15, 4, {{"minetype", 1}, {"mineid", 7}, {"playership", R"([{"id":121002}])"}}},
        {"island lost", 15, 5, {{"minetype", 1}, {"mineid", 7}}},
        {"one island", 15, 7, {{"minetype", 1}, {"mineid", 7}}},
        {"island left", 15, 6, {{"minetype", 1}, {"mineid", 7}}},
        {"island settled", 15, 8, {{"roleid", R}}},
        {"own state", 15, 9, {{"roleid", R}}},
        {"time on islands", 15, 11, {{"roleid", R}, {"RFOccupyTotalTime", 60}}},
        {"island begun again", 15, 12, {{"roleid", R}, {"RFBeginOccupyTime", 60}}},
        {"rob an island", 15, 13, {{"minetype", 1}, {"mineid", 7}, {"grabberroleid", R}}},
        {"island not robbed", 15, 14, {{"minetype", 1}, {"mineid", 7}}},
        {"island robbed", 15, 15, {{"minetype", 1}, {"mineid", 7}}},
        // --- Boxes, shops, activities ---
        {"challenge awards", 6, 2, {{"challengeID", 7}}},
        {"treasure box", 14, 1, {}},
        {"box opened", 14, 2, {{"RoleID", role}}},
        {"award boxes", 14, 3, {}},
        {"login awards", 16, 1, {}},
        {"recharge awards", 16, 2, {{"roleid", R}}},
        {"recharge award due", 16, 3, {{"roleid", R}, {"activityid", "5"}}},
        {"recharge award taken", 16, 4, {{"roleid", R}, {"activityid", "5"}}},
        {"purchases", 16, 5, {{"role_id", R}, {"begin_time", "0"}, {"end_time", "2000000000"}}},
        {"login award taken", 16, 6, {{"role_id", role}}},
        {"exchange", 16, 7, {}},
        {"activities", 16, 8, {}},
        {"login award taken?", 16, 9, {{"role_id", role}}},
        {"shop", 18, 1, {}},
        {"sale", 18, 2, {}},
        {"achievements", 19, 1, {}},
        {"top players", 19, 2, {}},
        {"buffs", 20, 1, {}},
        {"fund bought", 30, 2, {{"role_id", role}, {"fund_type", 1}}},
        {"lucky number", 31, 1, {{"role_id", role}, {"buy_type", 1}, {"buy_num", 7}}},
        {"lucky numbers", 31, 2, {{"role_id", role}}},
        // --- The defence ---
        {"defence", 21, 1, {}},
        {"damage", 21, 2, {{"role_id", role}, {"damage", 900}}},
        {"defence state", 21, 3, {}},
        {"cheer", 21, 4, {{"role_id", role}}},
        {"heroes", 21, 5, {{"role_id", role}}},
        {"boss", 21, 6, {}},
    };
    // The functions run only later, in RunSpecifiedBenchmarks. They refer to the table's rows and
    // to the evening, which both live until main ends.
    for (const auto& message : messages) {
        benchmark::RegisterBenchmark(message.name, [&](benchmark::State& state) {
            for (auto _ : state) evening.say(message.messageClass, message.command, message.body);
        })->Unit(benchmark::kMicrosecond);
    }
    // Takes the library's own options from the command line. With a filter only the matching rows
    // run, and then nothing of what the other rows would have left is there.
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
