/*
 * Decides whether a kind of soldier can be promoted now. The checks run in a fixed order and the
 * first that fails gives both the verdict and the text to show: no higher soldier, the higher one
 * still locked, none in the city, the building at work. The later checks rely on the target that
 * the first one found.
 */
#include "package/land/army/model/Promotion.h"

#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "package/land/army/model/ArmyModel.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth {
namespace {

constexpr int TEXT_PROMOTES_AT = 4228, TEXT_TRAINING = 4266, TEXT_PROMOTING = 4338;

}  // namespace

bool isSoldierUnlocked(int soldier) {
    const ArmySoldierBaseVo record(soldier);
    // Reaching the level is enough: a soldier unlocked at 10 is available with a building of level
    // 10.
    return record.getUnlockLv() <= model<BuildModel>().getBuildTypeHasMaxLev(record.getCfg().build_type);
}

PromotionCheck checkPromotion(int soldier) {
    const ArmyModel& army = model<ArmyModel>();
    const std::optional<int> next = army.getTables().getPromotion(soldier);
    if (!next) return {PromotionCheck::NO_TARGET, lang(Texts::HIGHEST_SOLDIER)};

    const ArmySoldierBaseVo target(*next);
    const BuildModel& city = model<BuildModel>();
    const Markup buildName = city.getBuildNameByType(target.getCfg().build_type);
    if (!isSoldierUnlocked(*next))
        return {PromotionCheck::TARGET_LOCKED,
                lang(TEXT_PROMOTES_AT, buildName, target.getUnlockLv(), target.getLv(), target.getName())};
    if (army.getArmyInNum(soldier) == 0) return {PromotionCheck::NOBODY_IN_CITY, lang(Texts::NO_SUCH_SOLDIER)};

    const CityBuildBaseVo* building = city.getBuildVoByBuildType(target.getCfg().build_type);
    // The empty result means READY, since that is the default verdict, and it also covers a
    // missing building.
    if (!building || !building->isTraining()) return {};
    const bool isPromoting = building->getBuildAttrValue(BUILD_UPGRADE_ARMYID) > 0;
    return {PromotionCheck::BUILDING_BUSY, lang(isPromoting ? TEXT_PROMOTING : TEXT_TRAINING, buildName)};
}

}  // namespace corvanth
