#pragma once

#include <cstdint>
#include <string_view>

// Plays effects and music by file name, as far as the player's two switches allow. Screens, the controller and
// the root view call it directly.
class SoundManager {
public:
    static SoundManager* singleton();
    ~SoundManager();

    // Whether it sounds. The third argument has no meaning.
    bool SoundPlay(std::string_view file, bool loop = false, int32_t = 0);
    void SoundStop(std::string_view file);
    void SoundStopAll();
    void SoundUnload(std::string_view file);
    // Effects that sound already go on.
    void SoundSetEnabled(bool on);

    // With the music off the track waits, and plays when the player switches it on.
    bool MusicPlay(std::string_view file, bool loop);
    bool MusicPlay(std::string_view file, bool loop, int32_t) { return MusicPlayImmediately(file, loop); }
    bool MusicPlayImmediately(std::string_view file, bool loop);
    void MusicStopAll();
    void MusicPauseAll();
    void MusicContinuePlaying();
    void MusicSetEnabled(bool on);

    // Called every frame.
    void update(float) {}

private:
    SoundManager();

    bool soundEnabled = true, musicEnabled = true;
};
