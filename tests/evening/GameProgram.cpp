/*
 * Runs a captain's game in a forked copy of this program and talks to it over a pair of sockets.
 * start makes the pair and the process, run is the copy's whole life, and end kills it. let sends
 * the address of a deed and blocks until the answer comes, whose first character tells success
 * from failure.
 */
#include "tests/evening/GameProgram.h"

#include <poll.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/socket.h>

#include <algorithm>
#include <array>
#include <exception>
#include <stdexcept>
#include <thread>

#include "foundation/Format.h"
#include "foundation/GameApplication.h"
#include "foundation/ServerConfig.h"
#include "platform/desktop/JavaHost.h"
#include "platform/desktop/PackInstaller.h"
#include "platform/engine/Director.h"
#include "platform/engine/Files.h"

namespace {

constexpr char done = '+', failed = '-';
// Holds for both sides: the game cuts its answer to this length, mark included, as let's buffer
// would lose the rest.
constexpr size_t longestAnswer = 4000;
constexpr const char* account = "texts.properties";

// Even an empty outcome gives the one character "+", so no answer has length 0, which let takes
// for a game that has ended.
std::string carryOut(const Deed& deed) try { return done + deed.happens(); } catch (const std::exception& error) {
    return failed + std::string(error.what());
}

} // namespace

GameProgram::GameProgram(const std::string& captain, const ServerProgram& server) {
    // Else the account platform makes a name up.
    folder.write(account, "captain = " + captain + "\n");
    start(server);
}

GameProgram::~GameProgram() { end(); }

void GameProgram::beginAnew(const ServerProgram& server) {
    // First the process, then its files: a running game could write them again.
    end();
    for (const auto& entry : std::filesystem::directory_iterator(folder.path))
        if (entry.path().filename() != account) std::filesystem::remove_all(entry.path());
    start(server);
}

void GameProgram::killDuring(const Deed& deed, std::chrono::milliseconds time, const ServerProgram& server) {
    const Deed* order = &deed;
    ::send(line, &order, sizeof order, MSG_NOSIGNAL);
    // Nobody reads the answer. It is lost with the line that end closes, so the next deed can't
    // get it instead of its own.
    std::this_thread::sleep_for(time);
    end();
    start(server);
}

void GameProgram::start(const ServerProgram& server) {
    int ends[2];
    if (::socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) throw std::runtime_error("no line");
    // Else the copy prints it again.
    std::fflush(stdout);
    process = ::fork();
    // run never returns, so only the parent gets past this. It then closes its copy of the game's
    // end; with that still open, let would wait for ever on a dead game.
    if (process == 0) run(ends[1], server);
    ::close(ends[1]);
    line = ends[0];
}

void GameProgram::end() {
    ::kill(process, SIGKILL);
    ::waitpid(process, nullptr, 0);
    ::close(line);
}

std::string GameProgram::let(const Deed& deed) const {
    // The game is a copy of this program: what it shall do lies at the same place there.
    const Deed* order = &deed;
    std::array<char, longestAnswer> answer;
    const bool sent = ::send(line, &order, sizeof order, MSG_NOSIGNAL) == sizeof order;
    const ssize_t length = sent ? ::recv(line, answer.data(), answer.size(), 0) : 0;
    if (length <= 0) throw std::runtime_error("the game has ended");
    const std::string text(answer.data() + 1, size_t(length) - 1);
    if (answer[0] == failed) throw std::runtime_error(text);
    return text;
}

std::string GameProgram::lastWords() const {
    constexpr size_t enough = 3000;
    const std::string log = engine::Files::readPath(logFile()).value_or("");
    // Of 5000 characters, it begins at 2000; a log of 100 begins at 0 and comes whole.
    return log.substr(log.size() - std::min(log.size(), enough));
}

void GameProgram::run(int orders, const ServerProgram& server) const {
    // It never outlives the evening.
    ::prctl(PR_SET_PDEATHSIG, SIGKILL);
    ::dup2(::open(logFile().c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600), STDERR_FILENO);
    engine::Files::setPackagePath(built("pack/package/"));
    if (!installPack(built("pack/data"), folder.path) || !JavaHost::start(built(""))) ::_exit(1);
    JavaHost::launchApp(folder.path);

    GameApplication game;
    if (!engine::Director::singleton().start(game, {.headless = true, .drawsOnDemand = true})) ::_exit(1);
    ServerConfig::singleton()->clearHostInfo();
    ServerConfig::singleton()->loadFromConfig(StringWithFormat(
        "IPLogin1=127.0.0.1\nPortLogin1=%d\nIPGame1=127.0.0.1\nPortGame1=%d", server.loginPort, server.gamePort));
    for (;;) {
        const Deed* order = nullptr;
        pollfd next{orders, POLLIN, 0};
        // Without an order for 30 milliseconds, the game plays on a little. During a deed this
        // loop stands still, so a deed that waits has to keep the game going itself.
        if (::poll(&next, 1, 30) == 0) {
            play(0);
            continue;
        }
        if (::recv(orders, &order, sizeof order, 0) != sizeof order) ::_exit(0);
        const std::string answer = carryOut(*order).substr(0, longestAnswer);
        ::send(orders, answer.data(), answer.size(), MSG_NOSIGNAL);
    }
}
