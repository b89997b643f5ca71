#include <gtest/gtest.h>

#include <functional>

#include "foundation/SoundManager.h"
#include "platform/engine/Audio.h"
#include "platform/engine/Director.h"
#include "platform/engine/Files.h"
#include "tests/Built.h"

using engine::Audio;
using Names = std::vector<std::string>;

namespace {

struct Sounds : testing::Test {
    Sounds() {
        engine::Files::setPackagePath(built("pack/package/"));
        Audio::takePlayed();
    }

    SoundManager& sound = *SoundManager::singleton();
};

} // namespace

TEST_F(Sounds, MusicFollowsThePlayersSwitch) {
    sound.MusicPlay("bgm-00.mp3", true);
    const struct {
        const char* step;
        std::function<void()> act;
        bool plays;
    } evening[] = {
        {"switched off", [&] { sound.MusicSetEnabled(false); }, false},
        {"a quiet scene ends", [&] { sound.MusicContinuePlaying(); }, false},
        {"a new track begins", [&] { sound.MusicPlay("bgm-00.mp3", true); }, false},
        {"switched on", [&] { sound.MusicSetEnabled(true); }, true},
        {"paused", [&] { sound.MusicPauseAll(); }, false},
        {"continued", [&] { sound.MusicContinuePlaying(); }, true},
        {"the window put away", [&] { engine::Director::singleton().pause(); }, false},
        {"brought back", [&] { engine::Director::singleton().resume(); }, true},
        {"stopped", [&] { sound.MusicStopAll(); }, false},
        {"continued", [&] { sound.MusicContinuePlaying(); }, true},
    };
    for (const auto& moment : evening) {
        moment.act();
        EXPECT_EQ(Audio::isMusicPlaying(), moment.plays) << moment.step;
        EXPECT_EQ(Audio::musicTrack(), "bgm-00.mp3") << moment.step;
    }
}

TEST_F(Sounds, EffectsStopByName) {
    EXPECT_TRUE(sound.SoundPlay("sd-season-01.wav", true));
    EXPECT_TRUE(sound.SoundPlay("sd-tuchbutton-00.wav"));
    EXPECT_FALSE(sound.SoundPlay("no-such.wav"));
    EXPECT_EQ(Audio::loopingEffects(), Names{"sd-season-01.wav"});
    sound.SoundSetEnabled(false);
    EXPECT_FALSE(sound.SoundPlay("sd-tuchbutton-00.wav"));
    EXPECT_EQ(Audio::takePlayed(), (Names{"sd-season-01.wav", "sd-tuchbutton-00.wav"}));
    EXPECT_EQ(Audio::loopingEffects(), Names{"sd-season-01.wav"}) << "what sounds goes on";
    sound.SoundStop("sd-season-01.wav");
    EXPECT_EQ(Audio::loopingEffects(), Names{});
    sound.SoundSetEnabled(true);
}

TEST_F(Sounds, EffectsStopAllAtOnceAndWhenTheyAreUnloaded) {
    for (const char* effect : {"sd-season-01.wav", "sd-tuchbutton-00.wav"})
        EXPECT_TRUE(sound.SoundPlay(effect, true));
    sound.SoundUnload("sd-season-01.wav");
    EXPECT_EQ(Audio::loopingEffects(), Names{"sd-tuchbutton-00.wav"});
    sound.SoundStopAll();
    EXPECT_EQ(Audio::loopingEffects(), Names{});
    EXPECT_TRUE(sound.SoundPlay("sd-season-01.wav")) << "it is loaded again";
}
