/*
 * Supplies what map objects share: their tile and pixel position, relation to the player, war
 * state, selection and team count. Changes go out as events, and derived classes can replace
 * findWarState to judge the state their own way.
 */
#include "package/land/world/model/vo/SceneBaseVo.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "package/land/world/model/Relations.h"
#include "package/land/world/model/SceneModel.h"

namespace corvanth {

using namespace SceneDefine;

void SceneBaseVo::place(int id, TilePos tile) {
    _id = id;
    _pos = tile;
    _search = model<SceneModel>().isSearchSelf(tile);
    _viewPos = WorldPixels::getTileTop(tile);
    // Shifts the tile's top point by an amount that depends on the object's type.
    _viewPos.y += WorldPixels::getOffsetByBuildType(_type);
}

bool SceneBaseVo::isSelf() const { return Relations::isSelf(_playerId); }
bool SceneBaseVo::isAlliance() const { return Relations::isAlly(_playerId); }
// An object without an owner never ends the shield.
bool SceneBaseVo::endsShield() const { return _playerId && !isSelf() && !isAlliance(); }
int SceneBaseVo::findWarState() const { return Relations::getEnemyState(_playerId); }

bool SceneBaseVo::checkWarState() {
    const int before = _warState;
    change(_warState, findWarState(), EVENT::ChANGE_STATE);
    // Tells the caller whether the event has already gone out, so it need not send a second one.
    return _warState != before;
}

void SceneBaseVo::setSelect(bool select) {
    _select = select;
    dispatchEvent(EVENT::SELECT);
}

void SceneBaseVo::updateTeamNum() {
    change(_teamNum, model<SceneModel>().getTeamNumAtGid(_id), EVENT::UPDATE_TEAM_MARCH_NUM);
}

std::string SceneBaseVo::withLevel(const std::string& name, int level) {
    return name + " " + lang(Texts::NTH_LEVEL, level);
}
std::string SceneBaseVo::guildTag(const std::string& title) { return lang(Texts::GUILD_TAG, Markup(title)); }

}  // namespace corvanth
