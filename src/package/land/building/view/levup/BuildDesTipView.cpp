/*
 * Fills a popup with the icon, name and description of a building's next unlock: `active` tries
 * the King home, then a soldier, then the building itself, and hands the first that applies to
 * `show`.
 */
#include "package/land/building/view/levup/BuildDesTipView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "package/land/army/model/vo/ArmySoldierBaseVo.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

void BuildDesTipView::active(const std::shared_ptr<CityBuildBaseVo>& record) {
    const BuildModel& buildings = model<BuildModel>();
    const int type = record->getBuildType(), level = std::max(record->getBuildLev(), 0);
    if (record->isKingHome()) {
        const auto next = buildings.getKingNextEffect(type, level);
        // With nothing further to open, the King home falls back to its own type and so describes
        // itself.
        const int opened = next.effect ? next.effect->effect_value : type;
        return show(PathUtil::getBuildIcon(opened), buildings.getBuildNameByType(opened),
                    lang(buildings.getBuildTypeCfg(opened)->des));
    }
    // A soldier id of 0 means that none is to come, and the building's own name and text are shown
    // below.
    if (const int soldier = buildings.getArmyBuildNextArmyId(type, level).soldierId) {
        const ArmySoldierBaseVo kind(soldier);
        return show(PathUtil::getArmyHeadIcon(), kind.getFullName(), kind.getDetailDes());
    }
    show(PathUtil::getBuildIcon(type), record->getBuildName(), record->getBuildDes());
}

void BuildDesTipView::show(const std::string& icon, const std::string& name, const std::string& des) {
    setImage("img_icon", icon);
    setText("lab_name", name);
    setText("rlab_des", des);
}

}  // namespace corvanth
