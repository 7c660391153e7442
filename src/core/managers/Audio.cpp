#include "core/managers/Audio.h"

#include <cstdlib>
#include <string>

#include "config/ConfigManager.h"
#include "config/TextRows.h"
#include "core/GameMode.h"
#include "core/utils/LogUtil.h"
#include "platform/audio/AudioPlayerManager.h"
#include "platform/widget/Widget.h"

namespace corvanth {
namespace {

enum Channel { EffectChannel = 1, SoundChannel = 2 };
enum AudioType { MUSIC = 0, EFFECT = 1, VOICE = 2 };

const AudioRow* findAudio(int id) {
    if (id == 0) return nullptr;
    const AudioRow* row = Game->Config.getAudio().find(id);
    if (row && !row->res.empty()) return row;
    logError("has no the audio config : " + std::to_string(id));
    return nullptr;
}

std::string toAudioPath(const AudioRow& row) {
    return "sound/" + row.res[static_cast<std::size_t>(std::rand()) % row.res.size()] + ".ogg";
}

}  // namespace

Audio::Audio(nx::AudioPlayerManager& player) : _player(player) {
    _player.setChannelMaxAudioCount(EffectChannel, 5);
    _player.setChannelMaxAudioCount(SoundChannel, 1);
}

std::uint32_t Audio::play(int id) {
    const AudioRow* row = findAudio(id);
    if (!row || !(row->type == MUSIC ? _musicOn : _effectsOn)) return 0;
    if (row->type == MUSIC) {
        _player.playBackgroundMusic(toAudioPath(*row), row->loop, row->loopdelay);
        return 0;
    }
    const Channel channel = row->type == VOICE ? SoundChannel : EffectChannel;
    return _player.playEffect(channel, toAudioPath(*row), row->loop, row->priority, row->addable);
}

void Audio::preloadEffect(int id) {
    if (const AudioRow* row = findAudio(id)) _player.preloadEffect(toAudioPath(*row));
}

void Audio::pauseAllEffects() {
    for (Channel channel : {EffectChannel, SoundChannel}) _player.pauseAllEffectsInChannel(channel);
}
void Audio::resumeAllEffects() {
    if (!_effectsOn) return;
    for (Channel channel : {EffectChannel, SoundChannel}) _player.resumeAllEffectsInChannel(channel);
}
void Audio::stopAllEffects() {
    for (Channel channel : {EffectChannel, SoundChannel}) _player.stopAllEffectsInChannel(channel);
}

void Audio::pauseMusic() { _player.pauseBackgroundMusic(); }
void Audio::resumeMusic() {
    if (_musicOn) _player.resumeBackgroundMusic();
}
void Audio::stopMusic() { _player.stopBackgroundMusic(); }

void Audio::setBtnAudioId(nx::Widget* widget, int id) {
    if (widget) widget->setParam("audio_id", static_cast<std::int64_t>(id));
}

}  // namespace corvanth
