/*
 * Takes over what the server tells of a stronghold, and tells its listeners when to redraw it. A
 * record goes through updateVo, which places the fort, copies holder and troop state, checks the
 * war mark and then sends REFRESH_MONSTER. Defenders and wording come from configuration.
 */
#include "package/land/world/model/vo/StrongHoldVo.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

using namespace SceneDefine;

void StrongHoldVo::updateVo(const pt_map_strong_hold_info& info) {
    constexpr float NEW_HOLDER_DELAY = BATTLE_ANIMATION_TIME - 2;  // the fight for it shows first
    place(info.id, {info.x, info.y});
    // Compared before _playerId is overwritten below. A fort that falls empty, or keeps its
    // holder, does not count as taken.
    const bool taken = info.owner_id && info.owner_id != _playerId;
    _playerId = info.owner_id;
    _playerName = info.owner_name;
    _guildName = info.guild_title;
    _troopState = info.state;
    checkWarState();
    // The fields are new at once; only the redraw waits.
    if (taken)
        _refreshTimer.after(NEW_HOLDER_DELAY, [this] { dispatchEvent(EVENT::REFRESH_MONSTER); });
    else
        dispatchEvent(EVENT::REFRESH_MONSTER);
}

TroopVo StrongHoldVo::getTroopInfo() const {
    const TroopsRow* row = Game->Config.getConfig<TroopsRow>().find(_cfg.key);
    return row ? TroopVo(*row) : TroopVo();
}

constexpr int TEXT_STRATEGY = 10114, TEXT_INFANTRY = 11001, TEXT_ARCHERS = 11002;

Markup StrongHoldVo::getStrategy() const { return lang(TEXT_STRATEGY, lang(TEXT_INFANTRY), lang(TEXT_ARCHERS)); }
std::string StrongHoldVo::getShowTypeName() const { return lang(Texts::STRONGHOLD); }

}  // namespace corvanth
