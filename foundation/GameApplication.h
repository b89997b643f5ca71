#pragma once

#include "platform/engine/Application.h"

// The game as the engine and the device drive it: its start, its pauses and its end, each a fixed order of steps
// on which the rooms above rely.
class GameApplication : public engine::Application {
public:
    ~GameApplication() override;

    bool setUpInstance() override;
    bool finishLaunching() override;
    void enterBackground() override;
    void enterForeground() override;
    void quit() override { leave(); }

    void beginFrame() override;
    void endFrame() override;
    void deliverMessages() override;
    void playClickSound(const char* file) override;

    // The end, as the device announces it. The player's record is saved on the way to the background, not here.
    static void leave();
    // The device is short of memory.
    static void onLowMemory();
};
