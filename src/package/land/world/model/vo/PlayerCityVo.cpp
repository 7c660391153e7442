/*
 * Keeps a city in step with the server: each message is compared with the stored fields, and
 * listeners hear of differences by event. The buff list feeds the set of shown states, and one
 * timer wakes the object when the next buff ends. Messages, buff changes and that timer all finish
 * in refreshState.
 */
#include "package/land/world/model/vo/PlayerCityVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/Utility.h"
#include "package/common/global/model/GameData.h"
#include "package/land/world/model/Relations.h"
#include "package/land/world/model/SceneModel.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int TEXT_SIGN_CHANGED = 10316, TEXT_MAY_HAVE_SIGN = 10014;
constexpr int SLOW_DOWN_FAMILY = 14;
constexpr int VIP_FOR_SIGN = 1;
constexpr float BUFF_GRACE = 0.4f;  // the server's clock has surely passed the end by then

const BuffRow* findBuff(int id) { return Game->Config.getConfig<BuffRow>().find(id); }

}  // namespace

void PlayerCityVo::updateVo(const pt_map_player_main_info& info) {
    place(info.id, {info.x, info.y});
    // Read before the owner is stored below; afterwards a first message could not be told from a
    // later one.
    const bool first = !_playerId;
    _playerId = info.owner_id;
    _playerName = info.owner_name;
    // The first level is stored directly, so setLevel finds no difference and sends no level
    // event: 0 to 12 is silent, 12 to 13 is not.
    if (_cityLv == 0) _cityLv = info.level;
    setLevel(info.level);
    setDress(info.dress);
    setGuildName(info.guild_title);
    _buffList.clear();
    for (const pt_map_buff_data& buff : info.buffs) _buffList.emplace(buff.id, buff.end_time.value());
    change(_flagWord, info.flag_name, EVENT::FLAG_WORD_CHANGE);
    // Must stand before the new signature is stored, or the two would always be equal. The first
    // message gives no tip, since it merely loads the signature.
    if (_sign != info.special_sign && isSelf() && !first) showTips(lang(TEXT_SIGN_CHANGED));
    change(_sign, info.special_sign, EVENT::MODIFY_SIGN);
    updateSoldierAid();
    refreshState();
}

int PlayerCityVo::getDress() const {
    const CityDressRow* skin = _cityDress ? Game->Config.getConfig<CityDressRow>().find(_cityDress) : nullptr;
    return skin ? static_cast<int>(skin->outside_show) : 0;
}

PlayerCityVo::Caption PlayerCityVo::getSign() const {
    return hasSign() ? Caption{{}, _sign} : Caption{lang(Texts::VIP_LEVEL, VIP_FOR_SIGN), lang(TEXT_MAY_HAVE_SIGN)};
}

std::string PlayerCityVo::getTag() const {
    return _guildName.empty() ? "" : guildTag(utility::GetMaxLenString(_guildName, GUILD_TAG_LENGTH));
}
PlayerCityVo::Caption PlayerCityVo::getCityShowName() const {
    return {getTag(), isSelf() ? std::string(lang(Texts::MY_CITY)) : _playerName};
}
std::string PlayerCityVo::getCollectName() const { return getTag() + _playerName; }

void PlayerCityVo::addBuff(const pt_map_buff_data& buff) {
    _buffList.emplace(buff.id, buff.end_time.value());
    refreshState();
}

void PlayerCityVo::removeBuff(int buffId) {
    _buffList.erase(buffId);
    refreshState();
}

std::optional<double> PlayerCityVo::checkInSlowDown() const {
    // Runs in ascending buff id, and the first match wins. An empty result means no such buff,
    // which differs from one whose param is 0.
    for (const auto& [id, end] : _buffList)
        if (const BuffRow* row = findBuff(id); row && row->fid == SLOW_DOWN_FAMILY) return row->param;
    return std::nullopt;
}

void PlayerCityVo::refreshState() {
    refreshBuffs();
    // checkWarState sends this event itself when the war state changes. Otherwise it is sent here,
    // because the buffs may have changed the shown states.
    if (!checkWarState()) dispatchEvent(EVENT::ChANGE_STATE);
}

void PlayerCityVo::refreshBuffs() {
    const std::int64_t now = gameData().getServerTime();
    // Ended buffs go first, so every end left lies after now and the delay below is positive.
    std::erase_if(_buffList, [now](const auto& buff) { return buff.second <= now; });
    _state.clear();
    _buffTimer.stop();
    if (_buffList.empty()) return;
    std::int64_t nextEnd = _buffList.begin()->second;
    for (const auto& [id, end] : _buffList) {
        if (const BuffRow* row = findBuff(id); row && row->show_type) _state.insert(row->show_type);
        nextEnd = std::min(nextEnd, end);
    }
    // With now at 1000 and ends at 1030 and 1090 the delay is 30.4; that refresh drops the first
    // buff and sets the timer for the second.
    _buffTimer.after(static_cast<float>(nextEnd - now) + BUFF_GRACE, [this] { refreshState(); });
}

int PlayerCityVo::findWarState() const {
    return isAlliance() ? Relations::getAllyState(_playerId) : Relations::getEnemyState(_playerId);
}

void PlayerCityVo::updateSoldierAid() {
    _isAiding = model<SceneModel>().checkSoldierAiding(_id);
    dispatchEvent(EVENT::SOLDIER_AID_CHANGE);
}

}  // namespace corvanth
