#pragma once

#include <sys/types.h>

#include <chrono>
#include <string>

#include "tests/ServerProgram.h"
#include "tests/TemporaryFolder.h"
#include "tests/evening/Deed.h"

// A captain's game: the library with the app's Java part, in a process and a folder of its own. It plays without a
// window, and does what it is told.
class GameProgram {
public:
    // Only while this program has no threads: the game begins as a copy of it.
    GameProgram(const std::string& captain, const ServerProgram& server);
    ~GameProgram();
    GameProgram(const GameProgram&) = delete;
    GameProgram& operator=(const GameProgram&) = delete;

    // The captain has lost his game, and kept nothing but his account: it begins as on a new device.
    void beginAnew(const ServerProgram& server);

    // It is killed that long after it has begun with this, and started again.
    void killDuring(const Deed& deed, std::chrono::milliseconds time, const ServerProgram& server);

    // What came of it; throws its failure.
    std::string let(const Deed& deed) const;
    std::string logFile() const { return folder.path + "log"; }
    // The last lines of its log.
    std::string lastWords() const;

private:
    void start(const ServerProgram& server);
    void end();
    [[noreturn]] void run(int orders, const ServerProgram& server) const;

    const TemporaryFolder folder;
    int line = -1;
    pid_t process = 0;
};
