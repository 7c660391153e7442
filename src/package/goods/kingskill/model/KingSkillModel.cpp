/*
 * Holds the talent pages and the end times of skills. The constructor makes one page per config
 * row, and server messages then fill them and fire events for the views. Queries about skills
 * start from a talent, while the times are stored by skill.
 */
#include "package/goods/kingskill/model/KingSkillModel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/events/KingEvents.h"
#include "package/common/global/model/GameData.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

KingSkillModel::KingSkillModel() {
    for (const TalentPageRow& row : Game->Config.getConfig<TalentPageRow>()) _pages.emplace_back(row);
}

void KingSkillModel::parseKingSkillServerData(const std::vector<pt_talent_page_data>& pages) {
    // Ids count from 1 and serve as positions, so the config rows must be in id order. With four
    // pages, id 4 fills index 3, while 0 and 5 are skipped.
    for (const pt_talent_page_data& page : pages)
        if (page.id >= 1 && page.id <= std::ssize(_pages)) _pages[page.id - 1].parseServerData(page);
    fireGlobalEvent(Event::UpdateKingSkillData);
    fireGlobalEvent(Event::UpdateKingSkillRed);
}

void KingSkillModel::initKingSkillCDTimeData(const std::vector<pt_king_skill_info>& times) {
    // Skills not in the message keep their earlier times.
    for (const pt_king_skill_info& skill : times) _kingSkillCDList[skill.skill_id] = {skill.skill_cd, skill.duration};
    if (!times.empty()) fireGlobalEvent(Event::UpdateKingSkillData);
}

void KingSkillModel::updateKingSkillCDTimeData(const std::vector<pt_king_skill_info>& times) {
    initKingSkillCDTimeData(times);
    if (!times.empty()) fireGlobalEvent(Event::UpdateKingSkillCD, times);
}

const KingSkillVo& KingSkillModel::getPageInUse() const {
    const auto found = std::ranges::find_if(_pages, &KingSkillVo::getPageSkillIsActivate);
    // front() needs at least one config row.
    return found == _pages.end() ? _pages.front() : *found;
}

// Returns the end time itself, not the time left: an end of 500 gives 500 at server time 400, and
// 0 from 500 on.
std::int64_t KingSkillModel::timeAhead(int talent, std::int64_t Times::*which) const {
    const auto times = _kingSkillCDList.find(getKingTalentBaseCfgVo(talent).skill_id);
    return times != _kingSkillCDList.end() && times->second.*which > gameData().getServerTime() ? times->second.*which
                                                                                                : 0;
}

std::int64_t KingSkillModel::getKingSkillCDTimeByID(int talent) const { return timeAhead(talent, &Times::cooldownEnd); }
std::int64_t KingSkillModel::getKingSkillDurationTime(int talent) const { return timeAhead(talent, &Times::effectEnd); }

int KingSkillModel::checkKingSkillIsShowRed() const {
    return getPageInUse().checkPageIsCanUpLvl() ? getPageInUse().getSkillPoint() : 0;
}

int KingSkillModel::getKingSkillState() const {
    const KingSkillVo& page = getPageInUse();
    if (!page.getPageSkillIsActivate() || page.getSubTypeTotalSkillLvl() == 0) return 1;
    const auto total = [&page](const TalentTree& tree) { return page.getSubTypePageTotalSkillLvl(tree.type); };
    // With the most levels in the tree of type 2 the result is 3; on a tie the tree listed first
    // wins.
    return 1 + std::ranges::max_element(page.getCfg().index, {}, total)->type;
}

}  // namespace corvanth
