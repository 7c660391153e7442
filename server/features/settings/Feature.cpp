// Keeps the settings that a player has changed.
#include <map>

#include "config/defines/GameSettingDefine.h"
#include "protocol/MiniProgramProtocol.h"
#include "server/GameServer.h"
#include "server/Saving.h"

namespace corvanth {
namespace {

// Holds only what he has set himself; a setting without an entry was never changed.
struct Settings {
    std::map<int, int> values;
    SAVED(values)
};

void onCSGameSetting(Player& player, const CS_GAME_SETTING& msg) {
    const int id = msg.set.type, value = msg.set.value;
    // Volumes run up to FULL_VOLUME, while the other settings are switches that end at ON.
    const bool isVolume = id == SET::AUDIO_MUSIC_VOLUME || id == SET::AUDIO_EFFECT_VOLUME;
    // Both checks stand before the write, so no unknown id and no value out of range is ever
    // stored.
    refuseUnless(id >= SET::AUDIO_MUSIC_SWITCH && id <= SET::FAST_SPEEDUP);
    refuseUnless(value >= 0 && value <= (isVolume ? SET::FULL_VOLUME : SET::ON));
    player.state<Settings>().values[id] = value;
}

void tellSettings(Player& player) {
    SC_GAME_SETTING all;
    // Settings he never touched are not sent.
    for (const auto& [id, value] : player.state<Settings>().values) all.set_list.push_back({id, value});
    player.send(all);
}

}  // namespace

void settingsFeature(GameServer& server) {
    server.world().onEnter(Entering::Data, tellSettings);
    server.on(onCSGameSetting);
}

KEPT(Player, Settings)

}  // namespace corvanth
