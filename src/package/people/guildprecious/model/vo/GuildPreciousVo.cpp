/*
 * Turns one treasure record from the server into a value joined to its two config rows, which it
 * borrows by pointer, so neither it nor its copies may outlive them.
 */
#include "package/people/guildprecious/model/vo/GuildPreciousVo.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "core/GameMode.h"
#include "package/common/global/model/GameData.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

using namespace GuildPreciousDefine;

GuildPreciousVo::GuildPreciousVo(const pt_guild_precious_data& data)
    : type(data.type),
      id(data.id),
      quality(data.quality),
      buildLv(data.build_lv),
      state(data.state),
      selfReceiveTime(data.end_time),
      helpReceiveTime(data.help_end_time),
      vanishTime(data.vanish_time),
      openerName(data.opener_name),
      helperName(data.helper_name),
      openerHead(data.opener_head),
      awardCfg(&Game->Config.getConfig<TreasureRow>(data.precious_id)),
      qualityCfg(&Game->Config.getConfig<TreasureQualityRow>(data.quality)) {}

std::vector<AwardLine> GuildPreciousVo::getPreciousAwardList() const {
    return awardCfg->awards(buildLv, *qualityCfg, type == HELP_PRECIOUS);
}

int GuildPreciousVo::getPreciousOpenNeedMoney() const {
    return Game->Config.getSystemParam(Params::TREASURE_OPEN_PRICE);
}

int GuildPreciousVo::getPreciousHelpNeedMoney() const {
    // The price rests on the seconds left at this call, so ask for it when it is needed instead of
    // keeping it.
    return getSpeedUpPrice(Game->Config, helpReceiveTime - gameData().getServerTime());
}

// State alone is not enough: an OPENED treasure whose end time is still ahead is refused, while
// one that ends this very second passes.
bool GuildPreciousVo::isCanReceiveAward() const {
    return state == OPENED && selfReceiveTime <= gameData().getServerTime();
}

}  // namespace corvanth
