#pragma once

#include <functional>
#include <string>

class Album;

// What the library works for a frame: the time of its own thread, without swapping the picture. Frames come as often as
// a player sees them, so that the thread that reads pictures has its time between them.
constexpr float frameSeconds = 1.0f / 30;
double frameMilliseconds();

// The usual frame and the worst one. What happens before each belongs to it.
void measureFrames(const char* name, int frames, double allowed, const std::function<void(int)>& before = {});

// The longest frame while something opens. Its tap takes two, which count as one.
struct Opening {
    std::string name;
    double allowed;
    std::function<void(Album&)> open;
};
void measureOpening(Album& album, const Opening& opening);
