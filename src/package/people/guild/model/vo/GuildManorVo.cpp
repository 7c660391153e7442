#include "package/people/guild/model/vo/GuildManorVo.h"

#include "config/ConfigManager.h"
#include "config/rules/WorldGeometry.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {
namespace {

using namespace MANOR_STATUS;

constexpr int TEXT_NO_GARRISON = 25198, TEXT_NOT_GATHERED = 25264, TEXT_NOTHING_STORED = 25265;
constexpr int TEXT_UNFINISHED = 25206, TEXT_DEFENCE = 25204, TEXT_LEFT = 25286;
constexpr std::pair<int, int> BUSY_TEXTS[] = {{GARRISONED, 25197},      {WORKING, 25201},   {GATHERED, 10082},
                                              {STORING, 25203},         {REPAIRING, 25322}, {DAMAGED, 25321},
                                              {UNDER_DEMOLITION, 25336}};

}  // namespace

GuildManorVo::GuildManorVo(const pt_guild_build_data& data)
    : buildID(data.build_id),
      name(data.build_name),
      tile{data.x, data.y},
      value(data.build_value),
      status(data.status),
      isOpen(data.is_open == 1),
      cfg(&Game->Config.getConfig<GuildBuildRow>(data.build_id)) {}

int GuildManorVo::getObjId() const { return WorldGeometry::getTileIndexByPos(tile); }

Markup GuildManorVo::getBuildStateStr() const {
    for (const auto& [busy, text] : BUSY_TEXTS)
        if (status == busy) return ColorUtil::getOrangeTxt(lang(text));
    if (status == UNFINISHED) return ColorUtil::getNormalGrayTxt(lang(TEXT_UNFINISHED));
    if (status != IDLE || isCannon() || isTower()) return {};
    return ColorUtil::getNormalGrayTxt(lang(isFortress()   ? TEXT_NO_GARRISON
                                            : isSuperOre() ? TEXT_NOT_GATHERED
                                                           : TEXT_NOTHING_STORED));
}

Markup GuildManorVo::getBuildValueStr() const {
    if (isCannon() || isTower()) return {};
    if (isSuperOre() && (status == GATHERED || status == IDLE)) return lang(TEXT_LEFT, value);
    if (isStorehouse() && (status == STORING || status == IDLE)) return Markup("已存储资源:" + std::to_string(value));
    return lang(TEXT_DEFENCE, value);
}

}  // namespace corvanth
