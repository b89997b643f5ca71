#pragma once

namespace engine {

// The game, as the engine sees it. All calls come on the main thread.
class Application {
public:
    virtual ~Application() = default;

    // Before the window is used, and when it stands. False ends the start.
    virtual bool setUpInstance() = 0;
    virtual bool finishLaunching() = 0;
    // The window was minimised or is about to close, and came back.
    virtual void enterBackground() = 0;
    virtual void enterForeground() = 0;
    // The player closed the window; the app is in the background by now.
    virtual void quit() = 0;

    // Around the part of a frame that may change the game: from its input to the end of its updates.
    virtual void beginFrame() {}
    virtual void endFrame() {}
    // After the input and before the actions: delivers the message bus. Not called while paused.
    virtual void deliverMessages() {}
    // A button was pressed that has a click sound.
    virtual void playClickSound(const char* file) { (void)file; }
};

} // namespace engine
