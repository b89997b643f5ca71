#pragma once

#include <string>

// The Java virtual machine of this process, with the app's Java part in it. Without one the game runs on, but keeps
// no account and no settings.
class JavaHost {
public:
    // The jar and the game's library lie in the program's folder. False, with a log line, when Java does not start.
    static bool start(const std::string& programFolder);
    // The app's first call: the data folder, ending in "/".
    static void launchApp(const std::string& dataFolder);
};
