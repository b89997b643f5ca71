#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Sound effects and one track of music. Without a device everything answers as if it played.
class Audio {
public:
    static void open();
    static void close();
    // Silence while the game is paused; then all goes on where it was.
    static void hold();
    static void release();

    // An id above 0; 0 and a log line when there is no such file.
    static uint32_t playEffect(std::string_view file, bool loop);
    static void stopEffect(std::string_view file);
    static void stopAllEffects();
    static void unloadEffect(std::string_view file);
    static void setEffectsVolume(float volume);

    // Replaces the track at once.
    static void playMusic(std::string_view file, bool loop);
    static void pauseMusic();
    // After a stop, the same track plays again from its start.
    static void resumeMusic();
    static void stopMusic();
    static void setMusicVolume(float volume);

    // For tests: the effects played since the last call, and what sounds now.
    static std::vector<std::string> takePlayed();
    static std::string musicTrack();
    static bool isMusicPlaying();
    static std::vector<std::string> loopingEffects();
};

} // namespace engine
