// The part of BuildModel that knows the heroes' posts.
#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "config/rules/HeroTables.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/FindIn.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

void BuildModel::parseAppointData(const std::vector<pt_appoint_data>& posts) {
    // The index operator makes the entry when a type is named for the first time. Types that the
    // list leaves out keep their posts, and one event covers the whole list.
    for (const pt_appoint_data& entry : posts) _appointDic[entry.type].parseServerData(entry);
    fireGlobalEvent(Event::BUILD_APPOINT_HERO_UPDATE);
}

const AppointVo* BuildModel::getAppointVoByBuildType(int type) const { return findIn(_appointDic, type); }

std::vector<const AppointRow*> BuildModel::getAppointListByType(int tab) const {
    std::vector<const AppointRow*> rows;
    for (const AppointRow& row : Game->Config.getConfig<AppointRow>())
        if (row.tab == tab) rows.push_back(&row);
    return rows;
}

const AppointRow* BuildModel::getAppointCfgByType(int type) const { return HeroTables::postOf(Game->Config, type); }

bool BuildModel::getAppointPosIsLock(int type, int post) const {
    const AppointRow* row = getAppointCfgByType(type);
    // Posts count from 1 and levels from 0, hence the step down. With levels 5 and 12 and a
    // highest building of 8, post 1 is open and post 2 locked. A type without a row is locked.
    return !row || getBuildTypeHasMaxLev(HeroTables::postLevelType(type)) < row->level.at(post - 1);
}

bool BuildModel::getAppointPosIsEmpty(int type, int post) const {
    const AppointVo* posts = getAppointVoByBuildType(type);
    // A type the server has not told of counts as empty, just like hero id 0.
    return !posts || posts->getHeroIdByPosIndex(post) == 0;
}

bool BuildModel::getAppointIsBusy(int type) const {
    // One working building is enough to make the whole type busy, as the posts belong to the type
    // and not to a single building.
    return std::ranges::any_of(getBuildVosByBuildType(type), [](const CityBuildBaseVo* building) {
        return building->isCuring() || building->isTraining() || building->isStudying();
    });
}

std::vector<const HeroVo*> BuildModel::getHeroListByBuildType(int type) const {
    const AppointVo* posts = getAppointVoByBuildType(type);
    // The result is either empty or exactly two long, so test the size before taking a post by
    // index.
    if (!posts) return {};
    return {posts->getHeroVoByPosIndex(1), posts->getHeroVoByPosIndex(2)};
}

int BuildModel::getBuildTypeByAppointHeroId(int hero) const {
    // Returns the first match in order of building type.
    for (const auto& [type, posts] : _appointDic)
        if (posts.getIsHaveThisHeroId(hero)) return type;
    return NO_POST;
}

std::vector<int> BuildModel::getAllAppointHeroList() const {
    std::vector<int> heroes;
    for (const auto& [type, posts] : _appointDic)
        for (int hero : posts.getAppointHeroList()) heroes.push_back(hero);
    return heroes;
}

}  // namespace corvanth
