#pragma once

#include <string>

// The mine islands, and the fight for them.
class MineCommands {
public:
    void onResourceFightFM(const std::string& text);
};
