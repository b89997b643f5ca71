#pragma once

#include <string>

// Short notices that tell the player what has just happened. They float up in the middle of the screen and fade
// after four seconds. Any room shows one, from any thread; it comes up with the next frame, and may be marked up as
// in a RichLabel:
//
//     FloatMessage::showContent(BWLocalizedString("STRING_07100"));
class FloatMessage {
public:
    static void showContent(const std::string& text);
    // For whoever replaces the screen.
    static void clearAllMessageBox();
};
