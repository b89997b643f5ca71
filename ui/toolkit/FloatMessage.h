#pragma once

#include <string>
#include <vector>

// Short notices that tell the player what has just happened. Any room shows one, from any thread:
//
//     FloatMessage::showContent(BWLocalizedString("STRING_07100"));
class FloatMessage {
public:
    static void showContent(const std::string& text);
    // Hands over the notices that no screen has shown yet, the oldest first.
    static std::vector<std::string> takeWaiting();
};
