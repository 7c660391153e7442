/*
 * Enters the city's screens and building options in the FeatureRegistry, where other code finds
 * them by link or option. A link brings only a LinkParam, so its function looks up the building
 * itself, while an option is handed the record. Both end in calls on BuildController. runOption
 * reads the same registry, so addBuildOptions must have run before an option does anything.
 */
#include "package/land/building/BuildLinks.h"

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/land/building/BuildController.h"

namespace corvanth {
namespace {

// Without a hospital the link does nothing.
void openHospital(const LinkParam&) {
    if (CityBuildBaseVo* hospital = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Hospital))
        ctrl<BuildController>().openTreatView(*hospital);
}

// The number is a land id. An unknown land, or one with no time left, opens nothing.
void openSpeedup(const LinkParam& land) {
    CityBuildBaseVo* building = model<BuildModel>().getBuildVo(land.number());
    if (building && building->getRemainderTime() > 0)
        ctrl<BuildController>().openSpeedupView(building, SPEEDUP_TYPE::Levup);
}

void openPosts(const LinkParam& type) { ctrl<BuildController>().openAppointedHeroView(type.number()); }

BuildController& city() { return ctrl<BuildController>(); }

}  // namespace

void addBuildLinks(FeatureRegistry& game) {
    game.link(LinkDefine::TREAT_VIEW, openHospital);
    game.link(LinkDefine::LEVUP_SPEEDUP, openSpeedup);
    game.link(LinkDefine::WEIREN, openPosts);
}

// An option without an entry is ignored.
void BuildController::runOption(int option, CityBuildBaseVo& record) {
    if (const auto run = Game->features().findBuildOption(option)) run(record);
}

void addBuildOptions(FeatureRegistry& game) {
    using namespace BUILD_OPT_TYPE;
    using Record = CityBuildBaseVo&;
    // The `true` here and in LevelUp sends the camera back when the screen closes.
    game.buildOption(Detail, [](Record record) { city().openDetailView(record, true); });
    game.buildOption(LevelUp, [](Record record) { city().openLevupView(&record, true); });
    game.buildOption(SetHero, [](Record record) { city().openAppointedHeroView(record.getBuildType()); });
    game.buildOption(CoinSpeedUp, [](Record record) { city().reqCoinSpeedup(record); });
    game.buildOption(ItemSpeedUp, [](Record record) { city().openSpeedupView(&record, record.getSpeedupType()); });
    game.buildOption(ResItemIncrease, [](Record record) { city().reqProduceIncrease(record); });
    game.buildOption(ResCoinIncrease, [](Record record) { city().reqProduceIncreaseByCoin(record); });
    game.buildOption(Cure, [](Record record) { city().openTreatView(record); });
    game.buildOption(KingHomeBody, [](Record) { city().openMainCityDressView(); });
    game.buildOption(ProduceDetail, [](Record) { city().openProductionDetailsView(); });
}

}  // namespace corvanth
