#pragma once

// Switches for the makers of the game.
class GameConfig {
public:
    static GameConfig* singleton() {
        static GameConfig config;
        return &config;
    }

    // The pub keeps its pictures when the player leaves it.
    bool keepsPubTextures = false;
};
