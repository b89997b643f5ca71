#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/engine/Geometry.h"
#include "platform/engine/Object.h"

namespace engine {

class Application;
class Node;
class Renderer;
class Window;
class WindowInput;

// Runs the one scene: owns the window, turns its events into touches and keys, and steps the frames. A frame
// is posted work, input, the message bus, actions, timers and updates, then drawing.
class Director {
public:
    static Director& singleton();

    struct Options {
        std::string title = "Brinewake";
        // No window on the screen; the picture is drawn all the same.
        bool headless = false;
        // Only what is saved or read as a picture is drawn.
        bool drawsOnDemand = false;
        int width = 960, height = 640;
    };
    // Opens the window and launches the application. False, with a log line, when that fails.
    bool start(Application& application, const Options& options);
    // Frames until end(), 30 a second, then closes the window.
    void loop();
    // Closes what start() opened; the nodes that still live keep working without textures.
    void close();

    void runScene(const Ref<Node>& scene);
    Node* scene() const { return stage.get(); }
    // While paused nothing runs, sounds or is drawn, but posted work of other threads still runs.
    void pause();
    void resume();
    bool isPaused() const { return paused; }
    // Leaves the loop after this frame.
    void end() { ending = true; }
    bool isEnding() const { return ending; }
    // As if the player had closed the window: with the next frame the application goes to the background, which
    // saves, and quits.
    void quit() { quitting = true; }
    Application* application() const { return game; }
    // Only between start() and close().
    Renderer& renderer() { return *painter; }
    // Nothing without a window.
    Size windowInPixels() const;

    // A box with a title and a text, until the player taps; returns at once, from any thread. Without a window on
    // the screen it is only logged.
    static void alert(const std::string& title, const std::string& text);
    // For tests: "title: text" of each so far.
    static std::vector<std::string> alerts();

    // --- One step at a time, for the loop and for tests; without start() all but the drawing works too ---
    // The first step after a start or a resume counts 1/30 s, whatever is given.
    void step(float seconds);
    // Points in node units of the screen. What these call runs before they return.
    void touchDown(int finger, Point point);
    void touchMove(int finger, Point point);
    void touchUp(int finger, Point point);
    void touchCancel(int finger);
    void turnWheel(Point mouse, float steps);
    // Typed into the open text field; a line feed closes it.
    void insertText(const std::string& text);
    void deleteBackward();
    // Closes the keyboard, else goes to the topmost visible layer that wants it.
    void pressBack();
    // The picture of the present state as a PNG, 960 x 640 in a headless window of that size.
    bool savePicture(const std::string& path);

private:
    Director();
    ~Director();
    bool openWindow(const Options& options);
    void runFrame(float seconds);
    void followWindow();
    void openAlerts();
    void draw();

    Application* game = nullptr;
    Ref<Node> stage;
    bool paused = false, fresh = false, ending = false, quitting = false, inBackground = false;
    bool onScreen = false, drawsOnDemand = false;
    size_t openedAlerts = 0;
    std::unique_ptr<Window> window;
    std::unique_ptr<WindowInput> input;
    std::unique_ptr<Renderer> painter;
};

} // namespace engine
