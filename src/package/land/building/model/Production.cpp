/*
 * Counts resource buildings and adds up their yield, for a single building or for all of a type.
 */
#include "package/land/building/model/Production.h"

#include "config/defines/BuildDefine.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth {

Production getProduction(const CityBuildBaseVo& building) {
    const auto* kind = BuildDefine::findResBuild(building.getBuildType());
    // Other types give all zeros, so they change no sum.
    if (!kind) return {};
    // Boosted and unboosted exclude each other, and both are 0 without a boost where none is
    // possible.
    return {1, building.isAddRes() ? 1 : 0, !building.isAddRes() && building.canBoost() ? 1 : 0,
            building.getAttrLocalValue(kind->outputEffect), building.getBuildAttrValue(kind->outputEffect)};
}

Production getProduction(int buildType) {
    Production sum;
    for (const CityBuildBaseVo* building : model<BuildModel>().getBuildVosByBuildType(buildType)) {
        const Production one = getProduction(*building);
        sum = {sum.built + one.built, sum.boosted + one.boosted, sum.unboosted + one.unboosted, sum.base + one.base,
               sum.increase + one.increase};
    }
    return sum;
}

}  // namespace corvanth
