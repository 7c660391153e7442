/*
 * Checks what Audio makes of the game's wishes: which music and background a scene gets, how
 * voices lower the music, and how the switches and a film silence things. The tests give orders to
 * audio, let time pass with run, and then ask the player beneath it what really sounds. Most of it
 * depends on waiting times, so the seconds between the orders are part of each case.
 */
#include "core/managers/Audio.h"

#include "core/managers/TimerManager.h"
#include "platform/audio/AudioPlayerManager.h"
#include "platform/device/Clock.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

class AudioTest : public TestGame {
protected:
    static constexpr int VOICE = 2;

    void SetUp() override {
        engine->clock().hold(1'700'000'000);
        // A small table of its own in place of the shipped one. Sounds 1 and 3 share a file and
        // differ only in the type, 2 is a voice, and the looping entries serve as music and
        // background of the two scenes.
        engine->files().write("package/config/audio.json", R"({
            "1": {"res": ["click"]}, "3": {"res": ["click"], "type": 7}, "2": {"res": ["march_order"], "type": 2},
            "1002": {"res": ["world_music"], "type": 0, "loop": 1}, "1003": {"res": ["city_theme"], "type": 0, "loop": 1},
            "2223": {"res": ["city_amb"], "loop": 1}, "2224": {"res": ["world_amb"], "loop": 1}})");
    }
    // Handles are given out from 1 in the order of starting, which is how the tests know which
    // sound is meant.
    bool sounds(std::uint32_t handle) const { return player.isEffectPlaying(handle); }

    // Each of the three is built on the one before it, so this order must stay.
    nx::AudioManager manager{engine->files(), engine->gameThread(), nullptr};
    nx::AudioPlayerManager player{manager, engine->clock(), nullptr};
    Audio audio{player};
    static constexpr int CITY = 0, WORLD = 1;
};

TEST_F(AudioTest, AVoiceLowersTheMusicUntilFiveSecondsAfterTheLatest) {
    audio.setMusicVolume(0.8f);
    audio.play(VOICE);
    // The player gets half of 0.8, while audio goes on reporting the volume that was set.
    EXPECT_FLOAT_EQ(player.getBackgroundMusicVolume(), 0.4f);
    EXPECT_FLOAT_EQ(audio.getMusicVolume(), 0.8f);
    run(3);
    audio.play(VOICE);
    run(4);
    // Seven seconds after the first voice but only four after the second: the first one's time
    // running out must not raise the music.
    EXPECT_FLOAT_EQ(player.getBackgroundMusicVolume(), 0.4f);
    audio.setMusicVolume(0.6f);  // the player's latest word counts
    run(1.5f);
    // 5.5 seconds after the second voice the music is back, at the volume set in the meantime and
    // not at the old 0.8.
    EXPECT_FLOAT_EQ(player.getBackgroundMusicVolume(), 0.6f);

    audio.setEffectSwitch(false);
    // With effects switched off no voice starts, so there is no handle and no reason to lower the
    // music.
    EXPECT_EQ(audio.play(VOICE), 0u);
    EXPECT_FLOAT_EQ(player.getBackgroundMusicVolume(), 0.6f);
}

TEST_F(AudioTest, TheLatestSceneDecidesMusicAndBackground) {
    audio.changeSceneMusicAndEffect(WORLD);
    run(1);
    audio.changeSceneMusicAndEffect(CITY);
    run(1.5f);
    // The music starts some time after the change of scene. It is 2.5 seconds since WORLD but only
    // 1.5 since CITY, and the later change counts; one more second is enough.
    EXPECT_FALSE(player.isBackgroundMusicPlaying());
    run(1);
    EXPECT_TRUE(player.isBackgroundMusicPlaying());
    EXPECT_TRUE(sounds(2));  // the city's, after the world's
    EXPECT_FALSE(sounds(1));

    audio.stopAllEffects();
    audio.changeSceneMusicAndEffect(WORLD);
    audio.stopMusic();  // back at the login screen nothing starts late
    run(3);
    EXPECT_FALSE(player.isBackgroundMusicPlaying());
}

TEST_F(AudioTest, WhatIsSwitchedOnAgainGoesOn) {
    audio.setMusicSwitch(false);
    audio.setEffectSwitch(false);
    audio.changeSceneMusicAndEffect(CITY);
    run(3);
    audio.resumeMusic();  // as after a stay in the background
    audio.resumeAllEffects();
    // The scene's music would be due by now, and resuming does not override a switch that is off.
    EXPECT_FALSE(player.isBackgroundMusicPlaying());
    audio.setMusicSwitch(true);
    EXPECT_TRUE(player.isBackgroundMusicPlaying());
    audio.setEffectSwitch(true);
    EXPECT_TRUE(sounds(2)) << "the background of the city";  // the music was the first
}

TEST_F(AudioTest, AFilmIsHeardAlone) {
    audio.changeSceneMusicAndEffect(CITY);
    audio.setFilmPlays(true);
    run(3);  // the city's music would have begun
    audio.resumeMusic();
    // Neither the start that was due nor the resume may break into the film.
    EXPECT_FALSE(player.isBackgroundMusicPlaying());
    EXPECT_FALSE(sounds(1));
    audio.setFilmPlays(false);
    EXPECT_TRUE(player.isBackgroundMusicPlaying());
    // Handle 1 is the city's background, which started with the scene and goes on after the film.
    EXPECT_TRUE(sounds(1));
    audio.setMusicSwitch(false);
    // The film follows the music switch.
    EXPECT_EQ(audio.getFilmVolume(), 0);
}

TEST_F(AudioTest, AnUnknownSoundIsOnlyLogged) {
    // 0 stands for no sound and leaves no error, unlike an id that the table does not have.
    EXPECT_EQ(audio.play(0), 0u);
    EXPECT_EQ(errors, "");
    EXPECT_EQ(audio.play(77), 0u);
    claimError("has no the audio config : 77");
}

TEST_F(AudioTest, ASoundOfAnUnknownTypeIsSilent) {
    EXPECT_NE(audio.play(1), 0u);
    // The same file plays as sound 1, so it is the type 7 that keeps this one silent.
    EXPECT_EQ(audio.play(3), 0u);
}

}  // namespace
}  // namespace corvanth
