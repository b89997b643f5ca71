#include <gtest/gtest.h>

#include "foundation/SoundManager.h"
#include "platform/engine/Audio.h"
#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

using engine::Audio;
using Names = std::vector<std::string>;

namespace {

// Without a sound device, as on a build machine.
struct Sounds : testing::Test {
    Sounds() {
        setenv("SDL_AUDIODRIVER", "none", 1);
        for (const char* file : {"bell.wav", "sea.wav", "shanty.mp3"}) folder.write(file, "sound");
        engine::Files::setPackagePath(folder.path);
    }

    const TemporaryFolder folder;
    SoundManager& sound = *SoundManager::singleton();
};

} // namespace

TEST_F(Sounds, MusicFollowsThePlayersSwitch) {
    sound.MusicPlay("shanty.mp3", true);
    const struct {
        const char* step;
        std::function<void()> act;
        bool plays;
    } evening[] = {
        {"switched off", [&] { sound.MusicSetEnabled(false); }, false},
        {"a quiet scene ends", [&] { sound.MusicContinuePlaying(); }, false},
        {"a new track begins", [&] { sound.MusicPlay("shanty.mp3", true); }, false},
        {"switched on", [&] { sound.MusicSetEnabled(true); }, true},
        {"stopped", [&] { sound.MusicStopAll(); }, false},
        {"continued", [&] { sound.MusicContinuePlaying(); }, true},
    };
    for (const auto& moment : evening) {
        moment.act();
        EXPECT_EQ(Audio::isMusicPlaying(), moment.plays) << moment.step;
        EXPECT_EQ(Audio::musicTrack(), "shanty.mp3") << moment.step;
    }
}

TEST_F(Sounds, EffectsStopByName) {
    EXPECT_TRUE(sound.SoundPlay("sea.wav", true));
    EXPECT_TRUE(sound.SoundPlay("bell.wav"));
    EXPECT_FALSE(sound.SoundPlay("no-such.wav"));
    EXPECT_EQ(Audio::loopingEffects(), Names{"sea.wav"});
    sound.SoundSetEnabled(false);
    EXPECT_FALSE(sound.SoundPlay("bell.wav"));
    EXPECT_EQ(Audio::takePlayed(), (Names{"sea.wav", "bell.wav"}));
    EXPECT_EQ(Audio::loopingEffects(), Names{"sea.wav"}) << "what sounds goes on";
    sound.SoundStop("sea.wav");
    EXPECT_EQ(Audio::loopingEffects(), Names{});
    sound.SoundSetEnabled(true);
}
