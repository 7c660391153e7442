/*
 * Covers locked land with woods. While the record is locked, refreshBody puts one body on each
 * plot whose first limit equals the land's unlock level; once it is unlocked, the next refresh
 * removes them all.
 */
#include "package/land/city/objects/CityLockLandSo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"

namespace corvanth {

void CityLockLandSo::refreshBody() {
    if (!_vo->isLocked()) return _woods.clear();
    // A refresh while the land stays locked keeps the woods that stand.
    if (!_woods.empty()) return;
    const auto* look = std::find_if(BuildDefine::LOCK_LAND_RESIDS.begin(), BuildDefine::LOCK_LAND_RESIDS.end(),
                                    [&](const auto& land) { return land.landId == _vo->getLandId(); });
    // Land without an entry in the table stays bare.
    if (look == BuildDefine::LOCK_LAND_RESIDS.end()) return;
    for (const CityLandRow& plot : Game->Config.getConfig<CityLandRow>()) {
        if (plot.key >= BUILD_TYPE::LandBlock || plot.limit_list.empty() ||
            plot.limit_list[0].value != _vo->getUnLockLv())
            continue;
        // The plot's own depth counts, so that woods on different plots sort among their
        // neighbours.
        _woods.push_back(makeBody(look->effect, plot.deep + look->order));
        _woods.back()->setPosition(static_cast<float>(plot.site_x), static_cast<float>(plot.site_y));
        _woods.back()->setFlipX(plot.key % 2 == 1);  // no two neighbours alike
    }
}

}  // namespace corvanth
