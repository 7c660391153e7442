/*
 * Takes a monster's place and state from server data and tells listeners by event when its fight
 * starts or ends.
 */
#include "package/land/world/model/vo/MonsterVo.h"

#include "config/Lang.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

void MonsterVo::updateVo(const pt_map_monster_info& info) {
    place(info.id, {info.x, info.y});
    _serverState = info.state;
    // Comes after place(), since the count is looked up by the id set there.
    updateTeamNum();
}

void MonsterVo::initWithVo(const MonsterVo& other) {
    _id = other._id;
    _pos = other._pos;
    _viewPos = other._viewPos;
    _serverState = other._serverState;
}

constexpr int TEXT_MONSTER = 10124;

std::string MonsterVo::getShowTypeName() const { return lang(TEXT_MONSTER); }

void MonsterVo::doAtk(bool fighting) {
    _isFighting = fighting;
    dispatchEvent(SceneDefine::EVENT::ATTACK, fighting);
}

}  // namespace corvanth
