/*
 * Passes effects and music on to the engine's Audio and applies a separate switch to each. The
 * effects' switch is tested when an effect starts; the music's switch pauses and resumes the
 * current track. The one instance opens Audio when singleton() is first called and closes it when
 * it is destroyed.
 */
#include "foundation/SoundManager.h"

#include "foundation/JavaCalls.h"
#include "platform/engine/Audio.h"
#include "platform/engine/Log.h"

using engine::Audio;

SoundManager* SoundManager::singleton() {
    static SoundManager manager;
    return &manager;
}

SoundManager::SoundManager() {
    Audio::open();
    Audio::setEffectsVolume(0.99f);
    Audio::setMusicVolume(0.99f);
}

SoundManager::~SoundManager() { Audio::close(); }

bool SoundManager::SoundPlay(std::string_view file, bool loop, int32_t) {
    // With the switch off Audio is not asked at all; with it on, a 0 from Audio counts as not
    // playing.
    return soundEnabled && Audio::playEffect(file, loop) != 0;
}

void SoundManager::SoundStop(std::string_view file) { Audio::stopEffect(file); }
void SoundManager::SoundStopAll() { Audio::stopAllEffects(); }
void SoundManager::SoundUnload(std::string_view file) { Audio::unloadEffect(file); }

void SoundManager::SoundSetEnabled(bool on) {
    setSoundEnableJNI(on);
    soundEnabled = on;
}

bool SoundManager::MusicPlay(std::string_view file, bool loop) {
    engine::log("SoundManager::MusicPlay name is %.*s", int(file.size()), file.data());
    return MusicPlayImmediately(file, loop);
}

bool SoundManager::MusicPlayImmediately(std::string_view file, bool loop) {
    Audio::playMusic(file, loop);
    // The track is started first and paused after that, so MusicSetEnabled(true) has something to
    // resume.
    if (!musicEnabled) Audio::pauseMusic();
    // True also for a track that is only waiting.
    return true;
}

void SoundManager::MusicStopAll() { Audio::stopMusic(); }
void SoundManager::MusicPauseAll() { Audio::pauseMusic(); }

void SoundManager::MusicContinuePlaying() {
    // Screens ask for this after every scene that was silent, also when the player wants no music at all.
    if (musicEnabled) Audio::resumeMusic();
}

void SoundManager::MusicSetEnabled(bool on) {
    setMusicEnableJNI(on);
    musicEnabled = on;
    if (on) Audio::resumeMusic();
    else Audio::pauseMusic();
}
