#pragma once

#include <functional>
#include <string>

// What the device says to the player: boxes and the sign that he has to wait. They are drawn over the running game,
// look the same on every desktop, and never hold it up. Any thread may call.
class Dialogs {
public:
    // `closed` runs on the main thread, once the player has pressed the button. A box that is open already with the
    // same texts is not opened again.
    static void showBox(const std::string& title, const std::string& text, const std::string& button,
                        std::function<void()> closed);
    static void showProgress(bool on);
    // As if the player had closed the window.
    static void closeWindow();
};
