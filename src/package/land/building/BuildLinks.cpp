#include "package/land/building/BuildLinks.h"

#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/land/building/BuildController.h"

namespace corvanth {
namespace {

void openHospital(const LinkParam&) {
    if (CityBuildBaseVo* hospital = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Hospital))
        ctrl<BuildController>().openTreatView(*hospital);
}

void openSpeedup(const LinkParam& land) {
    CityBuildBaseVo* building = model<BuildModel>().getBuildVo(land.number());
    if (building && building->getRemainderTime() > 0)
        ctrl<BuildController>().openSpeedupView(building, SPEEDUP_TYPE::Levup);
}

void openPosts(const LinkParam& type) { ctrl<BuildController>().openAppointedHeroView(type.number()); }

}  // namespace

void addBuildLinks(FeatureRegistry& game) {
    game.link(LinkDefine::TREAT_VIEW, openHospital);
    game.link(LinkDefine::LEVUP_SPEEDUP, openSpeedup);
    game.link(LinkDefine::WEIREN, openPosts);
}

}  // namespace corvanth
