// The game's sounds by their ids, honouring the player's switches.
#pragma once

#include <cstdint>

namespace nx {
class AudioPlayerManager;
class Widget;
}  // namespace nx

namespace corvanth {

class Audio {
public:
    explicit Audio(nx::AudioPlayerManager& player);

    // Music, an effect or a voice, as the table says. The handle is 0 when nothing sounds.
    std::uint32_t play(int id);
    void preloadEffect(int id);

    void pauseAllEffects();
    void resumeAllEffects();  // what the player has switched off stays silent
    void stopAllEffects();
    void pauseMusic();
    void resumeMusic();
    void stopMusic();

    void setMusicSwitch(bool on) { _musicOn = on; }
    void setEffectSwitch(bool on) { _effectsOn = on; }

    static void setBtnAudioId(nx::Widget* widget, int id);  // what a tap on it plays; 0 is silence

private:
    nx::AudioPlayerManager& _player;
    bool _musicOn = true, _effectsOn = true;
};

}  // namespace corvanth
