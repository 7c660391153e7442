/*
 * Holds what is known of a gathering field, from two sources: the map message gives place, kind,
 * level and owner, while the answer about a single field adds amount, start time, owner's name and
 * speed. The sub-type picks a row of a small table that supplies the field's name and gathering
 * bonus.
 */
#include "package/land/world/model/vo/ResourceVo.h"

#include <algorithm>

#include "config/Lang.h"
#include "config/Texts.h"
#include "package/common/global/model/KingData.h"
#include "package/land/world/model/GridInfo.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

struct Kind {
    RESOURCE_TYPE::Type type;
    int name, bonus;
};
constexpr Kind KINDS[] = {{RESOURCE_TYPE::WOOD, Texts::WOOD_FIELD, KING_GATHER_WOOD},
                          {RESOURCE_TYPE::FOOD, Texts::FOOD_FIELD, KING_GATHER_FOOD},
                          {RESOURCE_TYPE::STONE, Texts::STONE_FIELD, KING_GATHER_STONE},
                          {RESOURCE_TYPE::IRON, Texts::IRON_FIELD, KING_GATHER_IRON},
                          {RESOURCE_TYPE::GOLD, Texts::COIN_FIELD, KING_GATHER_COIN}};

const Kind* findKind(int type) {
    // Searches by the type member; a sub-type outside the table gives null, which callers must
    // handle.
    const Kind* found = std::ranges::find(KINDS, type, &Kind::type);
    return found == std::end(KINDS) ? nullptr : found;
}

}  // namespace

void ResourceVo::updateVo(const pt_map_resources_info& info) {
    place(info.id, {info.x, info.y});
    // Compared before the fields are overwritten, so that an unchanged field sends no refresh
    // event.
    const bool changed = _subType != info.sub_type || _lv != info.level || _playerId != info.owner_id ||
                         _guildId != info.guild_id || _guildName != info.guild_title;
    _subType = info.sub_type;
    _lv = info.level;
    _playerId = info.owner_id;
    _guildId = info.guild_id;
    _guildName = info.guild_title;
    // Needs the new owner, from whom the war state is worked out; it runs even when no field
    // differs.
    checkWarState();
    if (changed) dispatchEvent(EVENT::REFRESH_RES);
}

void ResourceVo::updateGridInfo(const GridInfo& answer) {
    setCurResNum(answer.resNum);
    setStartTime(answer.start_time);
    setOwerName(answer.owner_name);
    setSpeed(answer.speed);
}

std::string ResourceVo::getShowTypeName() const { return lang(Texts::FIELD); }

std::string ResourceVo::getCollectName() const {
    const Kind* kind = findKind(_subType);
    return withLevel(kind ? lang(kind->name) : getShowTypeName(), _lv);
}

double ResourceVo::getCollectAttr() const {
    const Kind* kind = findKind(_subType);
    // The cast keeps the fraction: a value of 250 gives 2.5 percent. An unknown kind gives 0.
    return kind ? static_cast<double>(kingData().getAttrValue(kind->bonus)) / 100 : 0;
}

}  // namespace corvanth
