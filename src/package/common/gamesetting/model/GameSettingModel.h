// The values of the settings: model<GameSettingModel>().isOn(SET::FAST_SPEEDUP)
#pragma once

#include <map>
#include <optional>

#include "config/defines/GameSettingDefine.h"
#include "core/mvc/BaseModel.h"

namespace corvanth {

// Holds one int for each setting id, switches and volumes alike. Starts from the defaults below,
// and setGameSetting changes nothing but this map: sound and server are not told from here.
class GameSettingModel : public BaseModel {
public:
    std::optional<int> getGameSetting(int id) const {
        return _values.contains(id) ? std::optional(_values.at(id)) : std::nullopt;
    }
    // An id without a value compares unequal to ON, so it counts as off.
    bool isOn(int id) const { return getGameSetting(id) == SET::ON; }
    // Here a missing value means full volume.
    int getVolume(int id) const { return getGameSetting(id).value_or(SET::FULL_VOLUME); }
    void setGameSetting(int id, int value) { _values[id] = value; }

private:
    std::map<int, int> _values{
        {SET::AUDIO_MUSIC_SWITCH, SET::ON},          {SET::AUDIO_EFFECT_SWITCH, SET::ON},
        {SET::AUDIO_MUSIC_VOLUME, SET::FULL_VOLUME}, {SET::AUDIO_EFFECT_VOLUME, SET::FULL_VOLUME},
        {SET::FIGHT_REPORT_TIPS1, SET::ON},          {SET::FIGHT_REPORT_TIPS2, SET::ON},
        {SET::FIGHT_REPORT_TIPS3, SET::ON},          {SET::FAST_SPEEDUP, SET::OFF}};
};

}  // namespace corvanth
