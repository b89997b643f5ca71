#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <thread>

#include "foundation/BSDAsyncSocket.h"
#include "foundation/EngineExtension.h"
#include "foundation/JsonObject.h"
#include "tests/ServerProgram.h"
#include "tests/TemporaryFolder.h"
#include "tests/Wire.h"

// 10,000 messages of 200 bytes travel to the real server and back while the game draws its frames: nothing may get
// lost or overtake, and no frame may wait for the wire.

namespace {

using Time = std::chrono::steady_clock;

constexpr int messages = 10'000;
constexpr size_t messageLength = 200;

double milliseconds(Time::duration passed) { return std::chrono::duration<double, std::milli>(passed).count(); }

// The time question; the answer repeats its number.
std::string question(int number) {
    std::string text = R"({"client_time":")" + std::to_string(number) + R"(","note":")";
    while (text.size() < messageLength - 2) text += char('a' + (text.size() * 7 + size_t(number)) % 26);
    return text + "\"}";
}

struct Answers {
    bool onTime(int32_t, engine::Object* answer) {
        if (static_cast<JsonObject*>(answer)->parsedDict["client_time"].toInt() != count) inOrder = false;
        ++count;
        return true;
    }
    int count = 0;
    bool inOrder = true;
};

// The argument is how many messages the game queues in one frame.
void thereAndBack(benchmark::State& state) {
    double longestFrame = 0;
    for (auto _ : state) {
        Answers answers;
        BWRegisterConsumerForMsg(&answers, &Answers::onTime, 17 + 256);
        int asked = 0;
        const auto start = Time::now();
        while (answers.count < messages && Time::now() - start < std::chrono::seconds(30)) {
            const auto frame = Time::now();
            EngineExtension::singleton()->handleMsg();
            for (int i = 0; i < state.range(0) && asked < messages; ++i)
                BSDAsyncSocket::singleton()->writeData(question(asked++), 17, 1);
            longestFrame = std::max(longestFrame, milliseconds(Time::now() - frame));
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        BWRemoveConsumer(&answers);
        if (answers.count != messages || !answers.inOrder) state.SkipWithError("messages got lost or overtook");
    }
    state.SetItemsProcessed(state.iterations() * messages);
    state.counters["longest frame, ms"] = longestFrame;
}
BENCHMARK(thereAndBack)->Arg(100)->Arg(messages)->Unit(benchmark::kMillisecond)->UseRealTime();

// How long one question waits for its answer when nobody else speaks.
void oneQuestion(benchmark::State& state) {
    Answers answers;
    BWRegisterConsumerForMsg(&answers, &Answers::onTime, 17 + 256);
    for (auto _ : state) {
        const int before = answers.count;
        BSDAsyncSocket::singleton()->writeData(question(before), 17, 1);
        while (answers.count == before) EngineExtension::singleton()->handleMsg();
    }
    BWRemoveConsumer(&answers);
}
BENCHMARK(oneQuestion)->Unit(benchmark::kMicrosecond)->UseRealTime();

} // namespace

int main(int count, char** arguments) {
    // The transport logs every message.
    if (!std::freopen("/dev/null", "w", stderr)) return 1;
    const TemporaryFolder folder;
    const ServerProgram server(folder.path);
    useServerAt(server.loginPort);
    BSDAsyncSocket::singleton()->startSendRecvThread();

    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
    BSDAsyncSocket::singleton()->onDisconnect();
}
