/*
 * Adds a repair sign to the wall and gives that sign a tap of its own. getNeedFix decides from the
 * fire buff and the defence values, and both the picture and the tap test ask it. The picture is
 * brought up to date when the pieces refresh, when an attribute changes and when buffs change.
 */
#include "package/land/city/objects/CityWallSo.h"

#include "config/defines/AttributeDefine.h"
#include "core/SceneDefine.h"
#include "core/events/BagEvents.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/land/building/BuildController.h"

namespace corvanth {

using SceneDefine::CITY_BUILD_ZORDER::UI;

CityWallSo::CityWallSo(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view)
    : CityBuildBaseSo(std::move(record), view) {
    // Fire is a buff and not an attribute of the wall, so onBuildAttrChange alone would not tell
    // of it.
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &CityWallSo::refreshWallFixIcon);
}

CityWallSo::Hit CityWallSo::clickTest(nx::Vec2 point) const {
    constexpr float HALF_SIGN = 50;
    const Hit hit = CityBuildBaseSo::clickTest(point);
    const nx::Vec2 away = point - position();
    const bool isOnSign = getNeedFix() && std::abs(away.x) <= HALF_SIGN && std::abs(away.y) <= HALF_SIGN;
    // The sign is a square of 100 by 100 around the position, and it counts only where the base
    // class finds a hit too.
    return hit != Hit::NONE && isOnSign ? Hit::REPAIR_SIGN : hit;
}

void CityWallSo::clickCallback(Hit hit) {
    if (hit != Hit::REPAIR_SIGN) return CityBuildBaseSo::clickCallback(hit);
    ctrl<BuildController>().runOption(BUILD_OPT_TYPE::WallDefend, *_vo);
}

void CityWallSo::refreshPieces() {
    CityBuildBaseSo::refreshPieces();
    refreshWallFixIcon();
}

void CityWallSo::onBuildAttrChange(const BuildAttrChange& change) {
    CityBuildBaseSo::onBuildAttrChange(change);
    refreshWallFixIcon();
}

bool CityWallSo::getNeedFix() const {
    if (model<BuffModel>().isOnFire()) return true;
    const auto most = _vo->getAttrLocalValue(BUILD_WALL_MAX_DEFENSE) + _vo->getBuildAttrValue(BUILD_WALL_MAX_DEFENSE);
    const auto present = _vo->getBuildAttrValue(BUILD_WALL_CUR_DEFENSE);
    // With 1000 and 200 adding up to a maximum of 1200, a present value of 1199 needs repair and
    // 1200 does not; 0 needs it only when the defence is over.
    return (present > 0 || _vo->isDefenseOver()) && present < most;  // 0 and not over: the server has not told it
}

void CityWallSo::refreshWallFixIcon() {
    if (!getNeedFix()) return _wallFixIcon.reset();
    // One sign is enough, however often this is called.
    if (_wallFixIcon) return;
    _wallFixIcon = std::make_unique<SpriteRo>("maincity_opt23.png");
    _wallFixIcon->setParent(&uiLayer(), UI + 100);
    _wallFixIcon->setPosition(position().x, position().y);
}

}  // namespace corvanth
