#pragma once

#include <functional>
#include <string>
#include <vector>

// What the device says to the player: boxes and the sign that he has to wait. They are drawn over the running game,
// look the same on every desktop, and never hold it up. Any thread may call.
class Dialogs {
public:
    // A button, and what it does on the main thread.
    struct Answer {
        std::string caption;
        std::function<void()> chosen;
    };
    // One button, or two: the first one agrees, and the last one is pressed by Escape, too. A box that is open already
    // with the same texts is not opened again.
    static void showBox(const std::string& title, const std::string& text, const std::vector<Answer>& answers);
    static void showProgress(bool on);
    // As if the player had closed the window.
    static void closeWindow();
};
