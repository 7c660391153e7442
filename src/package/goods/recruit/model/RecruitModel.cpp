/*
 * Keeps the draws per type as the server reports them, and turns the results of a draw into
 * events. New records restart the watch for free draws and then tell the views. Ticket counts come
 * from the bag and previews from the tables, so neither is stored here.
 */
#include "package/goods/recruit/model/RecruitModel.h"

#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "config/rows/ItemRows.h"
#include "config/rules/HeroTables.h"
#include "core/GameMode.h"
#include "core/events/HeroEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/FindIn.h"
#include "package/goods/bag/model/InBag.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// A declaration is enough to ask whether the view is open, so the model does not include its
// header.
class RecruitAwardView;

using namespace RecruitDefine;

void RecruitModel::parseRecruitServerData(std::span<const pt_recruit_info> records) {
    // Types that are not among the records keep what they had.
    for (const pt_recruit_info& record : records) _recruitDic[record.type].parseServerData(record);
    watchFreeDraws();
    fireGlobalEvent(Event::RECRUIT_DATA_UPDATE);
}

// The server says nothing when a pause is over, yet the inn's mark has to come back.
void RecruitModel::watchFreeDraws() {
    // The old watch is stopped first, as the new records may already hold a free draw.
    _watch.stop();
    if (getHaveFreeRecruit()) return;
    _watch.every(1, [this] {
        if (!getHaveFreeRecruit()) return;
        // Stopped before the event, which is thus sent once per watch; the next records start a
        // new one.
        _watch.stop();
        fireGlobalEvent(Event::FREE_DRAW_READY);
    });
}

void RecruitModel::parseRecruitAwardServerData(int type, std::span<const pt_recruit_data> results) {
    RecruitAward award{.recruit = type};
    for (const pt_recruit_data& result : results) award.dataList.push_back({result.id, result.tid, result.num});
    if (!award.isSkillDraw())
        fireGlobalEvent(Event::RECRUIT_OpenAward, award);
    else if (Game->UI.getIsOpenUI<RecruitAwardView>())
        fireGlobalEvent(Event::RECRUIT_AWARD_UPDATE, award);
    else
        fireGlobalEvent(Event::RECRUIT_SKILL_AWARD, award);
}

const RecruitVo* RecruitModel::getRecruitVoByType(int type) const { return findIn(_recruitDic, type); }

int RecruitModel::getCanRecruitType() const {
    // The order of the list decides which type wins when several have a free draw.
    for (int type : FREE_RECRUIT_TYPE)
        if (const RecruitVo* draws = getRecruitVoByType(type); draws && draws->getIsCanRecruit()) return type;
    return 0;
}

int RecruitModel::getTicketNum(int type) const { return inBag(HeroTables::ticketOf(Game->Config, type)); }

RecruitModel::Pool RecruitModel::getPreviewDataByType(int type) {
    const ConfigManager& config = Game->Config;
    const bool isSkills = type == RECRUIT_TYPE::Skill;
    Pool pool;
    for (const RecruitEntry& entry : config.getConfig<RecruitRow>(type).preview) {
        // An entry counts as a prize if its id is not 0, else as an item; one with neither is left
        // out.
        if (const int prize = isSkills ? entry.skill.id : entry.hero.id)
            pool.prizes.push_back(prize);
        else if (entry.tid)
            pool.items.push_back(entry.tid);
    }
    // Highest first, with ties kept in table order: qualities 3, 5, 3 become 5, 3, 3. Items below
    // go the other way, lowest sort first.
    std::ranges::stable_sort(pool.prizes, std::ranges::greater(), [&](int id) {
        return isSkills ? config.getConfig<HeroSkillRow>(id).sort : config.getConfig<HeroRow>(id).quality;
    });
    std::ranges::stable_sort(pool.items, {}, [&](int tid) { return config.getConfig<ItemRow>(tid).sort; });
    return pool;
}

}  // namespace corvanth
