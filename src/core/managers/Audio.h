// The game's sounds by their ids, honouring the player's settings.
#pragma once

#include <cstdint>

namespace nx {
class AudioPlayerManager;
class Widget;
}  // namespace nx

namespace corvanth {

struct AudioRow;

class Audio {
public:
    explicit Audio(nx::AudioPlayerManager& player);

    // Music, an effect or a voice, as the table says; a voice lowers the music for a while. The result names an effect
    // or voice for the calls below; 0 is none.
    std::uint32_t play(int id);
    void playHeroSound(int hero);  // his voice; nothing for 0
    void preloadEffect(int id);
    // The music and the background sound of the city or the world.
    void changeSceneMusicAndEffect(int sceneType);

    // The player's settings, whatever sounds now. What is switched on again goes on with what belongs there by then.
    void setMusicSwitch(bool on);
    void setEffectSwitch(bool on);
    void setMusicVolume(float volume);  // 0 to 1
    float getMusicVolume() const { return _musicVolume; }
    void setEffectVolume(float volume);
    float getEffectVolume() const;

    // What the player has switched off stays silent.
    void pauseEffect(std::uint32_t sound);
    void resumeEffect(std::uint32_t sound);
    void stopEffect(std::uint32_t sound);
    void pauseAllEffects();
    void resumeAllEffects();
    void stopAllEffects();
    void pauseMusic();
    void resumeMusic();
    void stopMusic();

    // A film has a sound of its own, as loud as the music: all others wait until it is over.
    void setFilmPlays(bool plays);
    float getFilmVolume() const { return _musicOn ? _musicVolume : 0; }

    static void setBtnAudioId(nx::Widget* widget, int id);  // what a tap on it plays; 0 is silence

private:
    void playMusic(const AudioRow& row);
    std::uint32_t playVoice(const AudioRow& row);
    void lowerMusic(bool lowered);
    void stopChannels();

    nx::AudioPlayerManager& _player;
    bool _musicOn = true, _effectsOn = true, _musicLowered = false, _filmPlays = false;
    float _musicVolume = 1;
    int _missedMusic = 0;  // asked for while the music was off, or a film played
    int _ambientId = 0;
    std::uint32_t _ambientSound = 0;
    unsigned _restoreTimer = 0, _sceneMusicTimer = 0;
};

}  // namespace corvanth
