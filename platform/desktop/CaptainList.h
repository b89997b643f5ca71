#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

// Everybody who is known on the game server. They stand in for the friends that a phone's social platform knows.
class CaptainList {
public:
    // Pairs of id and name.
    using Captains = std::vector<std::pair<std::string, std::string>>;

    // Asks over the game's own connection; `told` runs on the main thread when the answer comes. Without a connection
    // it runs at once, with nobody.
    static void ask(std::function<void(const Captains& captains)> told);
};
