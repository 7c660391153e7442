/*
 * Copies one troop record from the server into a form that the views can show, and works out from
 * it whose troop it is, how many soldiers survive and what its state is called. Ownership is
 * checked against the player's own data and the alliance's member list at each call, so the
 * answers can change while the record stays the same.
 */
#include "package/wars/guildbuildlook/model/vo/GuildBuildTroopVo.h"

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/model/GuildModel.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {
namespace {

using namespace SceneDefine::MARCH_STATE;

constexpr int TEXT_ON_THE_WAY = 25242, TEXT_RETURNING = 25243;
// A state without an entry here gets an empty text from getStateStr.
constexpr std::pair<int, int> GUILD_BUILD_TROOP_STATE_STR[] = {
    {START, TEXT_ON_THE_WAY},        {BACK, TEXT_RETURNING},           {DEFEND, Texts::GARRISONED},
    {BUILDING, Texts::WORKING},      {COLLECTING, Texts::GATHERING},   {WAIT_TEAM, Texts::MARCHING},
    {DESTROY_CASTLE, Texts::RAZING}, {REPAIR_CASTLE, Texts::REPAIRING}};

}  // namespace

GuildBuildTroopVo::GuildBuildTroopVo(const pt_guild_build_troop_data& data)
    : marchID(data.march_id),
      ownerID(data.owner_id),
      masterID(data.master_id),
      ownerName(data.owner_name),
      guildTitle(data.guild_name),
      ownerHead(data.owner_head),
      state(data.state),
      troops(data.troops_list.begin(), data.troops_list.end()) {}

bool GuildBuildTroopVo::isSelf() const { return ownerID == kingData().kingId; }

// True when the member list has an entry for the owner; the alliance name in the record plays no
// part.
bool GuildBuildTroopVo::isSameGuildMember() const { return model<GuildModel>().getGuildMemberVoByID(ownerID); }

int GuildBuildTroopVo::getArmyTotalNum() const {
    int sum = 0;
    // Counts the survivors of all the armies in the march, and gives 0 when it has none.
    for (const TroopVo& troop : troops) sum += troop.getSurviveNum();
    return sum;
}

Markup GuildBuildTroopVo::getGuildTitleStr() const {
    return guildTitle.empty() ? Markup() : lang(Texts::GUILD_TAG, guildTitle);
}

Markup GuildBuildTroopVo::getStateStr() const {
    for (const auto& [known, text] : GUILD_BUILD_TROOP_STATE_STR)
        if (known == state) return ColorUtil::getOrangeTxt(lang(text));
    return {};
}

}  // namespace corvanth
