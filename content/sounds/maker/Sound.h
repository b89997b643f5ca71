#pragma once

#include <cstdint>
#include <string>
#include <vector>

// What is heard on one channel, 44,100 values a second.
using Samples = std::vector<float>;
constexpr int sampleRate = 44100;

inline size_t samplesIn(double seconds) { return size_t(seconds * sampleRate); }

// Two channels that sounds are laid into, each at its time, its loudness and its place between left (-1) and
// right (1).
class Stage {
public:
    // On a stage that loops, what rings on past the end goes on at the beginning.
    Stage(double seconds, bool loops);

    void add(const Samples& sound, double atSecond, double loudness, double place = 0);
    // The room around the players: how much of it is heard, and how long it answers (0 to 1).
    void addRoom(double share, double length);
    void fadeOut(double seconds);
    // Brings the loudest moment to this height (0 to 1).
    void level(double height);

    void writeWav(const std::string& path) const;
    void writeMp3(const std::string& path) const;

private:
    std::vector<int16_t> interleaved() const;

    bool loops;
    Samples left, right;
};

// The same noise in every build.
float noise();
