#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_messagebox.h>
#include <SDL2/SDL_stdinc.h>
#include <SDL2/SDL_syswm.h>
#include <SDL2/SDL_video.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "foundation/GameApplication.h"
#include "platform/desktop/FolderClaim.h"
#include "platform/desktop/JavaHost.h"
#include "platform/desktop/PackInstaller.h"
#include "platform/engine/Director.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/Memory.h"

namespace fs = std::filesystem;

namespace {

std::string setting(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

// Where the player's game is kept: the folder in BRINEWAKE_DATA, else the desktop's place for such data.
fs::path dataFolder() {
    if (const std::string chosen = setting("BRINEWAKE_DATA"); !chosen.empty()) return fs::absolute(chosen);
    const std::string home = setting("XDG_DATA_HOME");
    // By the desktop's conventions a relative path is no path.
    if (home.starts_with("/")) return fs::path(home) / "brinewake";
    return fs::path(setting("HOME")) / ".local/share/brinewake";
}

std::string programFolder() {
    char* path = SDL_GetBasePath();
    const std::string folder = path ? path : "./";
    SDL_free(path);
    return folder;
}

// On the screen, too: not everybody starts the game where he reads its log.
int refuse(const std::string& text) {
    engine::log("%s", text.c_str());
    // SDL shows it from a copy of the program. When the screen goes away, that would wait for threads that only we have.
    XSetIOErrorHandler([](Display*) -> int { std::_Exit(1); });
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Brinewake", text.c_str(), nullptr);
    return 1;
}

// Whoever closes the terminal in which he has started the game leaves it in order, too. "nohup" keeps it open.
void endWithTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

// Whoever logs out takes the screen away. Xlib would end the program on the spot, in the middle of a frame; instead the
// game ends as if he had closed its window.
void endWithScreen() {
    SDL_SysWMinfo desktop{};
    SDL_VERSION(&desktop.version);
    if (!SDL_GetWindowWMInfo(SDL_GL_GetCurrentWindow(), &desktop) || desktop.subsystem != SDL_SYSWM_X11) return;
    XSetIOErrorHandler([](Display*) {
        // SDL has a second line to the screen. It misses that one when it hangs up, and by then everything is saved.
        if (engine::Director::singleton().isEnding()) std::_Exit(0);
        return 0;
    });
    const auto leave = [](Display*, void*) { engine::Director::singleton().quit(); };
    XSetIOErrorExitHandler(desktop.info.x11.display, leave, nullptr);
}

} // namespace

// Starts Java with the app's part, which loads the game's library, and runs the game until the player leaves.
int main() {
    engine::keepLargeBlocks();
    endWithTerminal();
    const std::string program = programFolder();
    const fs::path data = dataFolder();
    std::error_code error;
    fs::create_directories(data, error);
    if (error) return refuse("There is no place to keep your game.\n\n" + data.string() + ": " + error.message());
    if (!claimFolder(data))
        return refuse("This game is running already, in " + data.string() +
                      ".\n\nA second captain needs a folder of his own: set BRINEWAKE_DATA to one.");
    engine::Files::setPackagePath(program + "pack/package/");
    engine::Files::setWritablePath(data.string() + "/");
    if (!installPack(program + "pack/data", data))
        return refuse("The game's data can't be written to " + data.string() + ".\n\nIs the disk full?");
    if (JavaHost::start(program)) JavaHost::launchApp(data.string() + "/");

    GameApplication game;
    if (!engine::Director::singleton().start(game, {}))
        return refuse("The game can't open its window.\n\nIt needs a screen, and a driver with OpenGL ES 1.1.");
    endWithScreen();
    engine::Director::singleton().loop();
    return 0;
}
