#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include <gtest/gtest.h>

#include "tests/Built.h"
#include "tests/TemporaryFolder.h"

namespace {

// The real game, without a window. What it logs can be read.
pid_t startGame(const std::string& folder, int log) {
    const pid_t game = ::fork();
    if (game != 0) return game;
    ::dup2(log, STDERR_FILENO);
    ::setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ::setenv("BRINEWAKE_DATA", folder.c_str(), 1);
    const std::string program = built("brinewake");
    ::execl(program.c_str(), program.c_str(), nullptr);
    ::_exit(127);
}

} // namespace

// It would be killed on the spot, with all since the last port.
TEST(GameProgram, EndsInOrderWithItsTerminal) {
    const TemporaryFolder folder;
    int ends[2];
    ASSERT_EQ(::pipe(ends), 0);
    const pid_t game = startGame(folder.path, ends[1]);
    ::close(ends[1]);
    FILE* log = ::fdopen(ends[0], "r");
    char line[4096];
    while (std::fgets(line, sizeof line, log))
        if (std::strstr(line, "MusicPlay")) ::kill(game, SIGHUP);
    std::fclose(log);
    int status = 0;
    ::waitpid(game, &status, 0);
    EXPECT_TRUE(WIFEXITED(status)) << "killed by signal " << WTERMSIG(status);
    EXPECT_EQ(WEXITSTATUS(status), 0);
}
