/*
 * Copies the public data of an alliance, puts lists of them in order, and works out what the
 * player can do to join one. Sorting and getGuildAddState both rest on applyState and the limits
 * on level and power, so a change to one rule usually concerns both.
 */
#include "package/people/guild/model/vo/GuildVo.h"

#include <tuple>

#include "config/Texts.h"
#include "config/defines/GuildDefine.h"
#include "core/utils/PathUtil.h"
#include "core/utils/Utility.h"
#include "package/common/global/model/KingData.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr std::size_t SHORT_TITLE = 3;

}  // namespace

// An alliance without a title gets one cut from its name by SHORT_TITLE, so getGuildTitle has
// something to show.
GuildVo::GuildVo(const pt_guild_info& data)
    : id(data.id),
      masterID(data.master_id),
      name(data.name),
      title(data.title.empty() ? utility::GetMaxLenString(data.name, SHORT_TITLE) : data.title),
      declaration(data.declaration),
      masterName(data.player_name),
      flag(data.flag),
      masterHead(data.head),
      num(data.member_num),
      maxNum(data.max_member),
      fight(data.fight),
      levelLimit(data.lvl_limit),
      fightLimit(data.fight_limit),
      labels(data.label.begin(), data.label.end()),
      applyState(data.apply_state) {}

std::vector<GuildVo> GuildVo::sorted(std::span<const pt_guild_info> list) {
    // The range constructor may call the explicit GuildVo constructor for each element.
    std::vector<GuildVo> guilds(list.begin(), list.end());
    std::ranges::stable_sort(guilds, {}, [](const GuildVo& guild) {
        // False sorts before true, so alliances that admit at once lead, even one with level limit
        // 10 before another with 5 that wants an application. Within each group lower limits come
        // first.
        return std::tuple(!guild.getGuildIsAutoJoin(), guild.levelLimit, guild.fightLimit);
    });
    return guilds;
}

Markup GuildVo::getGuildTitle() const { return lang(Texts::GUILD_TAG, title); }
std::string GuildVo::getGuildFlag() const { return PathUtil::getGuildFlagPath(flag); }
std::string GuildVo::getGuildMasterHead() const { return PathUtil::getHeadIcon(masterHead); }
bool GuildVo::getGuildIsAutoJoin() const { return applyState == GuildDefine::APPLY_STATE::JOIN_AT_ONCE; }
bool GuildVo::getIsSelf() const { return masterID == kingData().kingId; }

GuildVo::AddState GuildVo::getGuildAddState() const {
    // Comes before the limits, so an alliance that admits at once gives MAY_JOIN even to a player
    // below them.
    if (getGuildIsAutoJoin()) return MAY_JOIN;
    // Falling short of either limit is enough, and it outweighs an application already made.
    if (kingData().fight < fightLimit || kingData().mainCityLevel < levelLimit) return BELOW_LIMITS;
    return applyState == GuildDefine::APPLY_STATE::APPLIED ? HAS_APPLIED : MAY_APPLY;
}

}  // namespace corvanth
