/*
 * Plays effects and one music track through SDL_mixer and keeps a record of what should be
 * sounding. The functions share a single Mixer, made on first use. The record is kept without a
 * device too, where sounds and streams stay null, so the answers for tests don't depend on the
 * hardware. Effects stay loaded under their file names until unloadEffect() or close().
 */
#include "platform/engine/Audio.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <algorithm>
#include <map>
#include <memory>
#include <utility>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"

namespace engine {

namespace {

constexpr int channels = 32;
// How many effects are remembered for takePlayed().
constexpr size_t memory = 256;

struct Free {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};

struct Effect {
    std::unique_ptr<Mix_Chunk, Free> sound;
    bool looping = false;
};

struct Music {
    std::string file;
    bool loop = false;
    enum { Stopped, Paused, Playing } state = Stopped;
    std::unique_ptr<Mix_Music, Free> stream;
};

struct Mixer {
    bool hasDevice = false, isHeld = false;
    std::map<std::string, Effect, std::less<>> effects;
    std::vector<std::string> played;
    uint32_t lastId = 0;
    Music music;
};

Mixer& mixer() {
    static Mixer mixer;
    return mixer;
}

// Stops the channels on which one effect sounds, or any.
void haltChannels(const Mix_Chunk* sound) {
    for (int channel = 0; channel < channels; ++channel)
        if (Mix_Playing(channel) && (!sound || Mix_GetChunk(channel) == sound)) Mix_HaltChannel(channel);
}

void startTrack(Music& music) {
    // Set even when there is no stream or it fails to play. For music a count of 1 plays it once,
    // whereas Mix_PlayChannel() counts the extra rounds and takes 0 for that.
    music.state = Music::Playing;
    if (music.stream && Mix_PlayMusic(music.stream.get(), music.loop ? -1 : 1) != 0)
        log("Music %s does not play: %s", music.file.c_str(), Mix_GetError());
}

int volumeOf(float volume) { return int(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME); }

} // namespace

void Audio::open() {
    Mixer& m = mixer();
    if (m.hasDevice) return;
    m.hasDevice = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                  Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
    if (m.hasDevice) Mix_AllocateChannels(channels);
    else log("No sound: %s", SDL_GetError());
}

void Audio::close() {
    Mixer& m = mixer();
    if (m.hasDevice) {
        haltChannels(nullptr);
        Mix_HaltMusic();
    }
    // Sounds and music are freed while the mixer is still open, before Mix_CloseAudio() takes away
    // what they rely on.
    m.effects.clear();
    m.music = {};
    if (!std::exchange(m.hasDevice, false)) return;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Audio::hold() {
    Mixer& m = mixer();
    m.isHeld = true;
    if (!m.hasDevice) return;
    Mix_Pause(-1);
    Mix_PauseMusic();
}

void Audio::release() {
    Mixer& m = mixer();
    m.isHeld = false;
    if (!m.hasDevice) return;
    Mix_Resume(-1);
    // Music that was paused through pauseMusic() stays paused.
    if (m.music.state == Music::Playing) Mix_ResumeMusic();
}

uint32_t Audio::playEffect(std::string_view file, bool loop) {
    Mixer& m = mixer();
    auto known = m.effects.find(file);
    if (known == m.effects.end()) {
        const std::string path = Files::find(file);
        Effect effect;
        if (!path.empty() && m.hasDevice) effect.sound.reset(Mix_LoadWAV(path.c_str()));
        // A missing file fails with or without a device, one that can't be loaded just with it.
        // Neither is remembered, so the next call looks again.
        if (path.empty() || (m.hasDevice && !effect.sound)) {
            log("No sound effect %.*s", int(file.size()), file.data());
            return 0;
        }
        known = m.effects.emplace(file, std::move(effect)).first;
    }
    Effect& effect = known->second;
    // When all 32 channels are busy, -1 finds no free one; the call then returns 0 and is not
    // recorded.
    if (m.hasDevice && Mix_PlayChannel(-1, effect.sound.get(), loop ? -1 : 0) < 0) return 0;
    // Once looped, the effect counts as looping until it is stopped, even if it is played again
    // without a loop.
    effect.looping |= loop;
    if (m.played.size() == memory) m.played.erase(m.played.begin());
    m.played.emplace_back(file);
    // After 4294967295 the counter wraps to 0, which stands for failure, so it moves on to 1.
    return ++m.lastId ? m.lastId : ++m.lastId;
}

void Audio::stopEffect(std::string_view file) {
    const auto known = mixer().effects.find(file);
    if (known == mixer().effects.end()) return;
    if (known->second.sound) haltChannels(known->second.sound.get());
    known->second.looping = false;
}

void Audio::stopAllEffects() {
    if (mixer().hasDevice) haltChannels(nullptr);
    for (auto& [file, effect] : mixer().effects) effect.looping = false;
}

void Audio::unloadEffect(std::string_view file) {
    // Silences the channels before the erase below frees the chunk that they play from.
    stopEffect(file);
    const auto known = mixer().effects.find(file);
    if (known != mixer().effects.end()) mixer().effects.erase(known);
}

void Audio::setEffectsVolume(float volume) {
    if (mixer().hasDevice) Mix_MasterVolume(volumeOf(volume));
}

void Audio::playMusic(std::string_view file, bool loop) {
    Mixer& m = mixer();
    const std::string path = Files::find(file);
    // Drops the old stream along with its record. The new name is kept even if the file is
    // missing, so musicTrack() still tells what was asked for.
    m.music = {.file = std::string(file), .loop = loop, .stream = nullptr};
    if (path.empty()) log("No music %.*s", int(file.size()), file.data());
    else if (m.hasDevice) m.music.stream.reset(Mix_LoadMUS(path.c_str()));
    startTrack(m.music);
}

void Audio::pauseMusic() {
    Mixer& m = mixer();
    if (m.music.state != Music::Playing) return;
    m.music.state = Music::Paused;
    if (m.hasDevice) Mix_PauseMusic();
}

void Audio::resumeMusic() {
    Mixer& m = mixer();
    if (m.music.file.empty() || m.music.state == Music::Playing) return;
    if (m.music.state == Music::Stopped) return startTrack(m.music);
    m.music.state = Music::Playing;
    if (m.hasDevice) Mix_ResumeMusic();
}

void Audio::stopMusic() {
    mixer().music.state = Music::Stopped;
    if (mixer().hasDevice) Mix_HaltMusic();
}

void Audio::setMusicVolume(float volume) {
    if (mixer().hasDevice) Mix_VolumeMusic(volumeOf(volume));
}

std::vector<std::string> Audio::takePlayed() { return std::exchange(mixer().played, {}); }

std::string Audio::musicTrack() { return mixer().music.file; }

// hold() leaves the state as it is, so that release() knows whether to go on; the silence is
// therefore counted in here.
bool Audio::isMusicPlaying() { return mixer().music.state == Music::Playing && !mixer().isHeld; }

std::vector<std::string> Audio::loopingEffects() {
    std::vector<std::string> files;
    for (const auto& [file, effect] : mixer().effects)
        if (effect.looping) files.push_back(file);
    return files;
}

} // namespace engine
