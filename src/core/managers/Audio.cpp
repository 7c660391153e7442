/*
 * Turns sound ids into calls on the player. The table row found for an id decides whether it
 * becomes background music, an effect or a voice, and the switches decide whether it is heard. A
 * music id that had to stay silent is kept in _missedMusic and the scene's background sound in
 * _ambientId, so switching on again can start them. Timers bring the volume back after a voice and
 * delay a scene's music, so Game must exist by then.
 */
#include "core/managers/Audio.h"

#include <algorithm>
#include <iterator>
#include <random>
#include <string>
#include <utility>

#include "config/ConfigManager.h"
#include "config/Sounds.h"
#include "config/rows/HeroRows.h"
#include "config/rows/TextRows.h"
#include "core/GameMode.h"
#include "core/managers/TimerManager.h"
#include "core/utils/LogUtil.h"
#include "platform/audio/AudioPlayerManager.h"
#include "platform/widget/Widget.h"

namespace corvanth {
namespace {

enum Channel { EffectChannel = 1, SoundChannel = 2 };
// Volume, pause, resume and stop walk this list, so a new channel must be added here to obey them.
constexpr Channel CHANNELS[] = {EffectChannel, SoundChannel};
enum AudioType { MUSIC = 0, EFFECT = 1, VOICE = 2 };

constexpr float LOWERED_SECONDS = 5, SCENE_MUSIC_DELAY = 2;
constexpr struct SceneSounds {
    int music, ambient;
} SCENE_SOUNDS[] = {{Sounds::CITY_MUSIC, Sounds::CITY_AIR},
                    {Sounds::WORLD_MUSIC, Sounds::WORLD_AIR}};  // by scene type: the city, the world

// Id 0 means silence and gives null without a log entry. A row that is returned has at least one
// file, which toAudioPath needs for its modulo.
const AudioRow* findAudio(int id) {
    if (id == 0) return nullptr;
    const AudioRow* row = Game->Config.getConfig<AudioRow>().find(id);
    if (row && !row->res.empty()) return row;
    logError("has no the audio config : " + std::to_string(id));
    return nullptr;
}

// Picks one of the row's files at random: with 3 files the index is 0 to 2. The generator is
// seeded once, on the first call.
std::string toAudioPath(const AudioRow& row) {
    static std::minstd_rand random(std::random_device{}());
    return "sound/" + row.res[random() % row.res.size()] + ".ogg";
}

}  // namespace

Audio::Audio(nx::AudioPlayerManager& player) : _player(player) {
    _player.setChannelMaxAudioCount(EffectChannel, 5);
    _player.setChannelMaxAudioCount(SoundChannel, 1);
}

std::uint32_t Audio::play(int id) {
    const AudioRow* row = findAudio(id);
    if (!row) return 0;
    // Music comes before the check of _effectsOn, so the effect switch does not silence it. It
    // returns 0 because it has no number that the effect calls could use.
    if (row->type == MUSIC) {
        playMusic(*row);
        return 0;
    }
    if (!_effectsOn) return 0;
    if (row->type == VOICE) return playVoice(*row);
    if (row->type != EFFECT) return 0;
    return _player.playEffect(EffectChannel, toAudioPath(*row), row->loop, row->priority, row->addable);
}

void Audio::playHeroSound(int hero) {
    if (hero != 0) play(Game->Config.getConfig<HeroRow>(hero).audio);
}

void Audio::playMusic(const AudioRow& row) {
    const bool isHeard = _musicOn && !_filmPlays;
    // Music that is heard clears the older missed id, otherwise resumeMusic would later start the
    // wrong piece.
    _missedMusic = isHeard ? 0 : row.key;
    if (isHeard)
        _player.playBackgroundMusic(toAudioPath(row), row.loop, row.loopdelay);
    else
        _player.stopBackgroundMusic();  // what was paused belongs to another place
}

std::uint32_t Audio::playVoice(const AudioRow& row) {
    const auto sound = _player.playEffect(SoundChannel, toAudioPath(row), row.loop, row.priority, row.addable);
    // A voice that did not start must not lower the music.
    if (sound == 0) return 0;
    lowerMusic(true);
    // A further voice restarts the wait: with voices at 0 and 3 seconds the volume returns at 8,
    // not at 5.
    Game->TimerManager.removeTimer(_restoreTimer);
    _restoreTimer = Game->TimerManager.delayToTime([this] { lowerMusic(false); }, LOWERED_SECONDS);
    return sound;
}

void Audio::lowerMusic(bool lowered) {
    _musicLowered = lowered;
    // Only the player gets the halved value. At a setting of 0.8 the music drops to 0.4, while
    // getMusicVolume still gives 0.8.
    _player.setBackgroundMusicVolume(lowered ? _musicVolume / 2 : _musicVolume);
}

void Audio::changeSceneMusicAndEffect(int sceneType) {
    if (sceneType < 0 || sceneType >= static_cast<int>(std::size(SCENE_SOUNDS))) return;
    const SceneSounds& sounds = SCENE_SOUNDS[sceneType];
    if (_musicOn) _player.stopBackgroundMusic();
    // On a second change within the delay, the first scene's music must not start in the new
    // scene.
    Game->TimerManager.removeTimer(_sceneMusicTimer);
    _sceneMusicTimer = Game->TimerManager.delayToTime([this, id = sounds.music] { play(id); }, SCENE_MUSIC_DELAY);
    stopEffect(_ambientSound);
    // Kept even if play returns 0 because effects are off, so setEffectSwitch can start the right
    // sound later.
    _ambientId = sounds.ambient;
    _ambientSound = play(_ambientId);
}

void Audio::preloadEffect(int id) {
    if (const AudioRow* row = findAudio(id)) _player.preloadEffect(toAudioPath(*row));
}

void Audio::setMusicSwitch(bool on) {
    _musicOn = on;
    if (on)
        resumeMusic();
    else
        pauseMusic();
}

void Audio::setEffectSwitch(bool on) {
    // Without this, switching on twice would start the background sound a second time and lose the
    // first one's number.
    if (on == _effectsOn) return;
    _effectsOn = on;
    if (on)
        _ambientSound = play(_ambientId);
    else
        stopChannels();
}

void Audio::setMusicVolume(float volume) {
    _musicVolume = std::clamp(volume, 0.f, 1.f);
    // Applies the new volume at once, still halved if a voice has lowered the music.
    lowerMusic(_musicLowered);
}

void Audio::setEffectVolume(float volume) {
    for (Channel channel : CHANNELS) _player.setChannelVolume(channel, volume);
}
float Audio::getEffectVolume() const { return _player.getChannelVolume(EffectChannel); }

void Audio::pauseEffect(std::uint32_t sound) { _player.pauseEffect(sound); }
void Audio::resumeEffect(std::uint32_t sound) {
    if (_effectsOn) _player.resumeEffect(sound);
}
void Audio::stopEffect(std::uint32_t sound) { _player.stopEffect(sound); }

void Audio::pauseAllEffects() {
    for (Channel channel : CHANNELS) _player.pauseAllEffectsInChannel(channel);
}
void Audio::resumeAllEffects() {
    if (!_effectsOn) return;
    for (Channel channel : CHANNELS) _player.resumeAllEffectsInChannel(channel);
}
void Audio::stopAllEffects() {
    // Forgotten here but not in setEffectSwitch, so after this call switching effects on does not
    // bring the background sound back.
    _ambientId = 0;
    stopChannels();
}
void Audio::stopChannels() {
    for (Channel channel : CHANNELS) _player.stopAllEffectsInChannel(channel);
}

void Audio::pauseMusic() { _player.pauseBackgroundMusic(); }
void Audio::resumeMusic() {
    if (!_musicOn || _filmPlays) return;
    // A missed piece was asked for later than whatever is paused, so it goes first.
    if (_missedMusic)
        play(_missedMusic);
    else
        _player.resumeBackgroundMusic();
}
void Audio::stopMusic() {
    _missedMusic = 0;
    // Scene music still waiting for its delay would otherwise start after the stop.
    Game->TimerManager.removeTimer(_sceneMusicTimer);
    _player.stopBackgroundMusic();
}

void Audio::setFilmPlays(bool plays) {
    // The flag changes before the calls below because resumeMusic checks it. Repeating the same
    // value does nothing.
    if (std::exchange(_filmPlays, plays) == plays) return;
    if (plays) {
        pauseMusic();
        pauseAllEffects();
    } else {
        resumeMusic();
        resumeAllEffects();
    }
}

void Audio::setBtnAudioId(nx::Widget* widget, int id) {
    if (widget) widget->setParam("audio_id", static_cast<std::int64_t>(id));
}

}  // namespace corvanth
