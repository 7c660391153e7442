/*
 * Builds the list of needs for a science's next level from the sciences, the academy and the
 * player's resources. The order of the list is fixed: work in progress, academy level, earlier
 * sciences, resources. Met needs are listed too, except that the line for a busy academy appears
 * just while it is true, so it is never met.
 */
#include "package/land/science/model/ResearchCondition.h"

#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/land/science/model/ScienceModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_BEING_RESEARCHED = 26018, TEXT_SCIENCE_LEVEL = 26020;

}  // namespace

std::vector<ResearchCondition> getResearchConditions(const ScienceVo& science, int costCut) {
    using enum ResearchCondition::Kind;
    const ScienceModel& sciences = model<ScienceModel>();
    const std::string academy = PathUtil::getBuildIcon(BUILD_TYPE::Academy);
    std::vector<ResearchCondition> list;

    // A null here means that no known science is under research, and the line is left out.
    if (const ScienceVo* running = sciences.getScienceVoById(sciences.getUpgradingId()))
        list.push_back(
            {IDLE_ACADEMY, running->getId(), academy, running->getName() + lang(TEXT_BEING_RESEARCHED), false});
    list.push_back({ACADEMY_LEVEL, 0, academy, lang(Texts::OPENS_AT_ACADEMY_LEVEL, science.getBuildingCondition()),
                    sciences.getAcademyLevel() >= science.getBuildingCondition()});
    for (const auto& [id, level] : science.getScienceCondition()) {
        const ScienceVo& before = sciences.requireScience(id);
        list.push_back({SCIENCE, id, before.getIconPath(), lang(TEXT_SCIENCE_LEVEL, before.getName(), level),
                        before.getLv() >= level});
    }
    // The uncut cost decides whether a resource gets a line, the cut one what the line asks for. A
    // resource whose cost is cut to 0 therefore keeps its line and counts as met.
    const WorkCost listed = researchCost(science.getCfg()), cost = researchCost(science.getCfg(), costCut);
    for (const MoneyType type : WorkCost::RESOURCES)
        if (listed[type] > 0)
            list.push_back({RESOURCE, static_cast<int>(type), PathUtil::getMoneyIcon(type),
                            kingData().getMoneyNumStr(type) + "/" + Common::getMoneyUnit(cost[type]),
                            static_cast<double>(kingData().getMoneyByType(type)) >= cost[type]});
    return list;
}

}  // namespace corvanth
