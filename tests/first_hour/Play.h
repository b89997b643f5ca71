#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/engine/Value.h"

// What a script says or asks.
struct Speech {
    // As a play names them: "Maudlin". Empty for a plain box.
    std::string who;
    std::string text;
    // The captions of its buttons; none when it only tells something.
    std::string yes, no;
    // The portrait's file, where there is one.
    std::string picture;
};

// The captain has lost the game while he played: its launch screen stands there.
struct ThrownOut {};

// The real game with its scripts, played without a window, a server or a Java part: whoever holds this is its screens.
class Play {
public:
    // Whether he agrees; when he says nothing, he is thrown out.
    using Answer = std::function<std::optional<bool>(const Speech&)>;
    explicit Play(Answer answer);
    ~Play();
    Play(const Play&) = delete;
    Play& operator=(const Play&) = delete;

    // A new game, or the one that was saved; true for the latter. It begins in port, or at sea where he was.
    bool enterGame();
    // Frames pass. In each one the scripts run until they have nothing more to say. Throws him out.
    void pass(float seconds = frame);
    void passUntil(const std::function<bool()>& isSo, const std::string& what);
    // What the game has told since the last time: things that he got, pages of the guide, what shall be pressed.
    std::vector<std::string> takeNews();

    static constexpr float frame = 1.0f / 15;

private:
    void hear(uint32_t message, const std::function<bool(const engine::Value&)>& handle);
    void listenToScripts();
    bool onSpeech(const engine::Value& content);

    const Answer answer;
    std::vector<std::string> news;
    bool isPlaying = false;
};
