#pragma once

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <iterator>
#include <stdexcept>
#include <string>

#include "tests/Built.h"

// The real game server as a program of its own, on free ports.
class ServerProgram {
public:
    // The ports of an earlier run bring it back to where its visitors knew it.
    explicit ServerProgram(const std::string& folder, int login = 0, int game = 0, const std::string& more = "") {
        int ends[2];
        if (::pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
        posix_spawn_file_actions_t actions;
        ::posix_spawn_file_actions_init(&actions);
        ::posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
        const std::string program = built("brinewake-server");
        const std::string options[] = {
            program, "--data", folder, "--login-port", std::to_string(login), "--game-port", std::to_string(game),
            more};
        char* arguments[std::size(options) + 1] = {};
        for (size_t i = 0; i < std::size(options) - more.empty(); ++i)
            arguments[i] = const_cast<char*>(options[i].c_str());
        const int failed = ::posix_spawn(&process, program.c_str(), &actions, nullptr, arguments, environ);
        ::posix_spawn_file_actions_destroy(&actions);
        ::close(ends[1]);
        FILE* output = ::fdopen(ends[0], "r");
        const bool ready =
            !failed && std::fscanf(output, "ready: login on port %d, game on port %d", &loginPort, &gamePort) == 2;
        std::fclose(output);
        if (!ready) throw std::runtime_error("the server does not start");
    }
    ~ServerProgram() { end(SIGKILL); }
    ServerProgram(const ServerProgram&) = delete;
    ServerProgram& operator=(const ServerProgram&) = delete;

    // What it reported to its parent: 0 after a clean end, -1 when it was killed.
    int end(int signal = SIGTERM) {
        if (process > 0) ::kill(process, signal);
        return wait();
    }
    // The same when it ends by itself.
    int wait() {
        if (process <= 0) return -1;
        int status = 0;
        ::waitpid(process, &status, 0);
        process = 0;
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }

    int loginPort = 0, gamePort = 0;

private:
    pid_t process = 0;
};
