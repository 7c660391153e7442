/*
 * Copies an alliance building from the server's data, joins it to its configuration row, and words
 * its state and value for display. Both texts depend on the status together with the row's
 * subtype, and the one value stands for different things accordingly.
 */
#include "package/people/guild/model/vo/GuildManorVo.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rules/WorldGeometry.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {
namespace {

using namespace MANOR_STATUS;

constexpr int TEXT_DEFENCE = 25204, TEXT_LEFT = 25286;
constexpr int TEXT_STORED = 513107;
constexpr std::pair<int, int> BUSY_TEXTS[] = {{GARRISONED, Texts::GARRISONED},       {WORKING, Texts::WORKING},
                                              {GATHERED, Texts::GATHERING},          {STORING, Texts::STORING},
                                              {REPAIRING, Texts::REPAIRING},         {DAMAGED, Texts::DAMAGED},
                                              {UNDER_DEMOLITION, Texts::BEING_RAZED}};

}  // namespace

// Keeps a pointer to the configuration row, not a copy, so the row must outlive this object.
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
    // These states read the same for every kind of building, so they are looked up before the
    // subtype is considered.
    for (const auto& [busy, text] : BUSY_TEXTS)
        if (status == busy) return ColorUtil::getOrangeTxt(lang(text));
    if (status == UNFINISHED) return ColorUtil::getNormalGrayTxt(lang(Texts::UNFINISHED));
    // From here on only an idle building gets a text, and cannons and towers get none even then.
    if (status != IDLE || isCannon() || isTower()) return {};
    // The last choice takes whatever is neither fortress nor super ore, so a new subtype would
    // read as an empty storehouse.
    return ColorUtil::getNormalGrayTxt(lang(isFortress()   ? Texts::NO_GARRISON
                                            : isSuperOre() ? Texts::NOT_GATHERED
                                                           : Texts::NOTHING_STORED));
}

Markup GuildManorVo::getBuildValueStr() const {
    if (isCannon() || isTower()) return {};
    // The value is what the ore still holds only while it is gathered or idle. In other states,
    // such as under repair, it falls through to the defence text.
    if (isSuperOre() && (status == GATHERED || status == IDLE)) return lang(TEXT_LEFT, value);
    if (isStorehouse() && (status == STORING || status == IDLE)) return lang(TEXT_STORED, value);
    return lang(TEXT_DEFENCE, value);
}

}  // namespace corvanth
