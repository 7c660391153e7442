/*
 * Drives the audio player with a clock moved by hand and mostly without a mixer, so that what is
 * playing follows from sound lengths and elapsed time alone. The fixture writes recipes into a
 * temporary folder and builds the file access, the sound manager and the player on top of it.
 * Tests move time with pass(), which advances the clock before it updates the player. Two tests
 * open a mixer on SDL's dummy driver to check decoded sound and real channels.
 */
#include "platform/audio/AudioPlayerManager.h"

#include <SDL_hints.h>
#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include "platform/GameThread.h"
#include "platform/audio/Mixer.h"
#include "platform/device/Clock.h"
#include "platform/io/Files.h"
#include "tests/platform/LogCatcher.h"
#include "tests/platform/PumpUntil.h"
#include "tests/platform/TemporaryFolder.h"

using namespace std::chrono_literals;

constexpr int EFFECTS = 1, VOICES = 2;

class AudioPlayerManagerTest : public testing::Test {
protected:
    void SetUp() override {
        // Stops the clock, so that only advance() moves it.
        clock.hold(0);
        player.setChannelMaxAudioCount(EFFECTS, 3);
        player.setChannelMaxAudioCount(VOICES, 1);
    }
    nx::AudioHandle play(const std::string& name, int priority = 0, bool loop = false, bool addable = true) {
        return player.playEffect(EFFECTS, "sound/" + name + ".ogg", loop, priority, addable);
    }
    void pass(double seconds) {
        clock.advance(seconds);
        player.update();
    }

    // Comes first because the members below are built from it in this order and destroyed before
    // it.
    TemporaryFolder folder;
    // One second, and half a second, with the ring of the wood.
    std::string recipes =
        folder.put("sound/recipes.txt", "[short*] step 0.38\nwood: a4\n[silent]\n[*] step 0.88\nwood: a4");
    nx::Files files{folder.path() + "home", folder.path()};
    nx::GameThread game;
    nx::Clock clock;
    nx::AudioManager sounds{files, game, nullptr};
    nx::AudioPlayerManager player{sounds, clock, nullptr};
};

TEST_F(AudioPlayerManagerTest, SoundsEndByTheClockUnlessTheyLoopOrPause) {
    const auto once = play("a"), loop = play("b", 0, true), paused = play("c");
    pass(0.9);
    // With 0.1 of its second left, the sound has to outlast the next 0.2 seconds while paused,
    // then end within the 0.2 after it resumes.
    player.pauseEffect(paused);
    pass(0.2);
    EXPECT_FALSE(player.isEffectPlaying(once));
    EXPECT_TRUE(player.isEffectPlaying(loop));
    player.resumeEffect(paused);
    EXPECT_TRUE(player.isEffectPlaying(paused));
    pass(0.2);
    EXPECT_FALSE(player.isEffectPlaying(paused));
    player.stopEffect(loop);
    // A stopped loop must not come back through its old handle.
    player.resumeEffect(loop);
    player.stopEffect(once);  // long gone
    EXPECT_FALSE(player.isEffectPlaying(loop));
}

TEST_F(AudioPlayerManagerTest, TimeInTheBackgroundDoesNotCount) {
    const auto effect = play("a");
    // The first effect has played 0.5 seconds at the pause, 0.9 after the next 0.4 and 1.1 after
    // the last 0.2, which is past its end. The second has then played only 0.6.
    pass(0.5);
    player.pauseAllEffectsInChannel(EFFECTS);
    clock.advance(3600);  // no frames there
    player.resumeAllEffectsInChannel(EFFECTS);
    const auto next = play("b");
    pass(0.4);
    EXPECT_TRUE(player.isEffectPlaying(effect));
    pass(0.2);
    EXPECT_FALSE(player.isEffectPlaying(effect));
    EXPECT_TRUE(player.isEffectPlaying(next));
}

TEST_F(AudioPlayerManagerTest, AFullChannelGivesUpTheLeastImportantSoundButNeverALoop) {
    const auto loop = play("wind", 0, true), important = play("a", 9), first = play("b", 5);
    // The channel holds three: a loop, which does not give way, and sounds of priority 9 and 5. At
    // 4 the newcomer is below both and gets handle 0.
    EXPECT_EQ(play("c", 4), 0u);
    // A tie goes to the newcomer: 5 against 5 drops the older sound.
    const auto second = play("d", 5);
    EXPECT_FALSE(player.isEffectPlaying(first));
    EXPECT_TRUE(player.isEffectPlaying(second));
    EXPECT_TRUE(player.isEffectPlaying(important));
    EXPECT_TRUE(player.isEffectPlaying(loop));
    const auto birds = play("birds", 0, true);  // less important than all, but a loop
    EXPECT_TRUE(player.isEffectPlaying(birds));
    EXPECT_TRUE(player.isEffectPlaying(loop));

    const auto voice = player.playEffect(VOICES, "sound/x.ogg", false, 0, true);
    // This channel holds one sound, so the second pushes out the first at equal priority.
    const auto next = player.playEffect(VOICES, "sound/y.ogg", false, 0, true);
    EXPECT_FALSE(player.isEffectPlaying(voice));
    EXPECT_TRUE(player.isEffectPlaying(next));
}

TEST_F(AudioPlayerManagerTest, ASoundThatIsNotAddableDoesNotSoundOverItself) {
    const auto coin = play("coin", 0, false, false);
    // While the sound plays, asking again returns the running handle instead of starting another.
    EXPECT_EQ(play("coin", 0, false, false), coin);
    EXPECT_NE(play("coin"), coin);
    // Both coins last one second, so after two the next request has to start a new one.
    pass(2);
    EXPECT_NE(play("coin", 0, false, false), coin);
}

TEST_F(AudioPlayerManagerTest, ChannelsPauseStopAndKeepTheirVolume) {
    const auto effect = play("a", 0, true), voice = player.playEffect(VOICES, "sound/x.ogg", true, 0, true);
    player.pauseAllEffectsInChannel(EFFECTS);
    EXPECT_FALSE(player.isEffectPlaying(effect));
    EXPECT_TRUE(player.isEffectPlaying(voice));
    player.resumeAllEffectsInChannel(EFFECTS);
    EXPECT_TRUE(player.isEffectPlaying(effect));
    player.stopAllEffectsInChannel(EFFECTS);
    // Resuming a channel brings back what was paused, not what was stopped.
    player.resumeAllEffectsInChannel(EFFECTS);
    EXPECT_FALSE(player.isEffectPlaying(effect));
    EXPECT_EQ(player.getChannelVolume(VOICES), 1);
    // Volumes above 1 are cut to 1.
    player.setChannelVolume(VOICES, 1.5f);
    player.setChannelVolume(EFFECTS, 0.25f);
    EXPECT_EQ(player.getChannelVolume(VOICES), 1);
    EXPECT_EQ(player.getChannelVolume(EFFECTS), 0.25f);
}

TEST_F(AudioPlayerManagerTest, MusicRepeatsAfterItsSilenceAndIsReplaced) {
    EXPECT_TRUE(player.playBackgroundMusic("sound/city.ogg", true, 10));
    // One second of sound and ten of silence make a round of 11 seconds, so at 12 seconds the
    // second round has begun.
    pass(5);
    pass(7);  // into the second round
    EXPECT_TRUE(player.isBackgroundMusicPlaying());
    EXPECT_TRUE(player.playBackgroundMusic("sound/short.ogg", false, 10));
    player.pauseBackgroundMusic();
    // The music lasts half a second and does not repeat. Paused at its start, it must still have
    // all of that after three seconds, and be over 0.6 seconds after resuming.
    pass(3);
    EXPECT_FALSE(player.isBackgroundMusicPlaying());
    player.resumeBackgroundMusic();
    EXPECT_TRUE(player.isBackgroundMusicPlaying());
    pass(0.6);
    EXPECT_FALSE(player.isBackgroundMusicPlaying());
    // Music that has ended by itself is not started again by resuming.
    player.resumeBackgroundMusic();
    EXPECT_FALSE(player.isBackgroundMusicPlaying());
}

TEST_F(AudioPlayerManagerTest, WhatHasNoSoundIsSilentWithoutAFuss) {
    LogCatcher log;
    // This name matches a recipe without any instrument, which counts as silence and not as an
    // error.
    EXPECT_FALSE(player.isEffectPlaying(play("silent")));
    EXPECT_FALSE(player.playBackgroundMusic("sound/silent.ogg", true, 0));
    EXPECT_EQ(log.text(), "");
    folder.put("sound/broken.ogg", "OggS");
    files.resetSearchPaths();
    EXPECT_FALSE(player.isEffectPlaying(play("broken")));
    play("broken");
    EXPECT_EQ(log.text(), "sound/broken.ogg is no Ogg Vorbis file\n");  // once
}

TEST_F(AudioPlayerManagerTest, ARecordingComesBeforeTheRecipe) {
    std::filesystem::copy_file(CORVANTH_SOURCE_DIR "/tests/platform/audio/beep.ogg", folder.path() + "sound/a.ogg");
    files.resetSearchPaths();
    const auto recorded = play("a"), made = play("b");
    // The recording lasts 0.25 seconds, so it still plays at 0.24 and is over at 0.26, while the
    // sound made from the recipe lasts a full second.
    pass(0.24);
    EXPECT_TRUE(player.isEffectPlaying(recorded));
    pass(0.02);
    EXPECT_FALSE(player.isEffectPlaying(recorded));
    EXPECT_TRUE(player.isEffectPlaying(made));

    // The hint only works if it is set before the mixer opens the device.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    const auto mixer = nx::Mixer::open();
    nx::AudioManager loud(files, game, mixer.get());
    nx::AudioManager::SoundPtr sound;
    loud.load("sound/a.ogg", [&](const nx::AudioManager::SoundPtr& loaded) { sound = loaded; });
    pumpUntil(game, "the sound", [&] { return sound != nullptr; });
    ASSERT_TRUE(sound->chunk);
    // The length is in bytes: 44100 frames a second with two channels of two bytes each, so a
    // quarter second is about 44100 bytes.
    EXPECT_NEAR(sound->chunk->alen / (44100.0 * 4), 0.25, 0.001);
}

// The same on a device, here the one that SDL offers where there is none.
TEST_F(AudioPlayerManagerTest, PlaysOnADevice) {
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    const auto mixer = nx::Mixer::open();
    ASSERT_TRUE(mixer);
    nx::AudioManager loud(files, game, mixer.get());
    nx::AudioPlayerManager loudPlayer(loud, clock, mixer.get());
    loudPlayer.setChannelVolume(EFFECTS, 0.5f);
    const auto effect = loudPlayer.playEffect(EFFECTS, "sound/a.ogg", true, 0, true);
    const auto dropped = loudPlayer.playEffect(EFFECTS, "sound/b.ogg", true, 0, true);
    loudPlayer.stopEffect(dropped);  // before it has loaded
    EXPECT_TRUE(loudPlayer.playBackgroundMusic("sound/city.ogg", true, 1));
    pumpUntil(game, "the effect and the music", [] { return Mix_Playing(-1) == 2; });
    while (game.wait(20ms)) game.pump();
    // Counted again once the queue has been quiet for 20 ms, since the stopped effect could
    // otherwise still start when its loading finishes.
    EXPECT_EQ(Mix_Playing(-1), 2);
    // SDL_mixer's full volume is 128, so 0.5 gives 64. The later change to 0.25 has to reach the
    // sound already playing and gives 32.
    EXPECT_EQ(Mix_GetChunk(0)->volume, MIX_MAX_VOLUME / 2);
    loudPlayer.setChannelVolume(EFFECTS, 0.25f);
    EXPECT_EQ(Mix_GetChunk(0)->volume, MIX_MAX_VOLUME / 4);
    loudPlayer.pauseEffect(effect);
    EXPECT_EQ(Mix_Paused(-1), 1);
    // Mix_Playing counts paused channels too, so both sounds must really be halted for it to reach
    // 0.
    loudPlayer.stopEffect(effect);
    loudPlayer.pauseBackgroundMusic();
    loudPlayer.stopBackgroundMusic();
    EXPECT_EQ(Mix_Playing(-1), 0);
}
