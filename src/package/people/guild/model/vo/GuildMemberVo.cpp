/*
 * Holds a member or applicant as the server sent him, and words his name of class, head icon and
 * online state. The plain state comes from getLineStr, while getGuildMemberLineStr first asks
 * GuildModel whether the player has the right to see it.
 */
#include "package/people/guild/model/vo/GuildMemberVo.h"

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_ONLINE = 25040;

Markup online() { return ColorUtil::getColorTxt(lang(TEXT_ONLINE), "#5dd459"); }

}  // namespace

GuildMemberVo::GuildMemberVo(const pt_guild_member_data& data)
    : playerID(data.player_id),
      name(data.player_name),
      fight(data.fight),
      vip(data.vip),
      headID(data.head),
      isOnline(data.status == 1),
      offlineTime(data.offline_time),
      position(data.position),
      memberClass(data.class_) {}

std::string GuildMemberVo::getPlayerHead() const { return PathUtil::getHeadIcon(headID); }
Markup GuildMemberVo::getPlayerClassName() const { return GuildDefine::getGuildMemberClass(memberClass); }
bool GuildMemberVo::getIsSelf() const { return playerID == kingData().kingId; }

// Somebody online is never away. With an offline time of 1000 and a server time of 4600, 3600
// seconds is just reached and counts.
bool GuildMemberVo::isAwayFor(std::int64_t seconds) const {
    return !isOnline && gameData().getServerTime() - offlineTime >= seconds;
}

Markup GuildMemberVo::getGuildMemberLineStr() const {
    // The player always sees himself as online, whatever his rights or the stored state.
    if (getIsSelf()) return online();
    const auto& guild = model<GuildModel>();
    // The right alone is not enough: he must also be found in the player's own alliance, as a
    // member or an applicant. Members of others show as unknown.
    const bool mayKnow =
        guild.getSelfIsAccess(GuildDefine::ACCESS_CHECK_MEMBER_LINE) && guild.getGuildMemberVoByID(playerID);
    return mayKnow ? getLineStr("#767676") : lang(Texts::STATE_UNKNOWN);
}

Markup GuildMemberVo::getLineStr(std::string_view offlineColor) const {
    // Does not check any right, so the caller decides whether the state may be shown.
    return isOnline ? online() : ColorUtil::getColorTxt(TimeUtil::getTimeDescToDate2(offlineTime), offlineColor);
}

}  // namespace corvanth
