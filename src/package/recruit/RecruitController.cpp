/*
 * Passes the server's recruiting data to the model and opens the screens for it. When an award
 * event arrives, openRecruitAwardView shows either the results at once or the new hero first and
 * the results after.
 */
#include "package/recruit/RecruitController.h"

#include "core/GameMode.h"
#include "core/events/HeroEvents.h"
#include "core/managers/UIManager.h"

namespace corvanth {

void RecruitController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::RECRUIT_OpenAward, &RecruitController::openRecruitAwardView);
}

void RecruitController::onSCRecruitInfo(std::span<const pt_recruit_info> records) const {
    getModel().parseRecruitServerData(records);
}

void RecruitController::onSCRecruitItem(int type, std::span<const pt_recruit_data> results) const {
    getModel().parseRecruitAwardServerData(type, results);
}

void RecruitController::openRecruitHeroView(int tab) const { Game->UI.openUI("RecruitView", nullptr, ScreenArgs(tab)); }

void RecruitController::openRecruitHeroSuccView(int hero, std::function<void()> closed) const {
    Game->UI.openUI("RecruitHeroSuccView", nullptr, ScreenArgs(hero, std::move(closed)));
}

void RecruitController::openRecruitAwardView(const RecruitAward& award) {
    // Closed first, so that a repeated draw opens the screen anew with its own results.
    Game->UI.closeUI("RecruitAwardView");
    // The award is copied, because this may run long after the event that brought it, when the
    // hero screen closes.
    auto showResults = [award] { Game->UI.openUI("RecruitAwardView", nullptr, ScreenArgs(award)); };
    // Only the first result with an id above 0 gets the hero screen. Without one, or for a recruit
    // type above Hight, the results come straight away.
    const auto hero = std::ranges::find_if(award.dataList, [](const auto& result) { return result.id > 0; });
    if (hero == award.dataList.end() || award.recruit > RecruitDefine::RECRUIT_TYPE::Hight) return showResults();
    openRecruitHeroSuccView(hero->id, showResults);
}

void RecruitController::closeRecruitAwardView(bool wasSkillDraw) const {
    Game->UI.closeUI("RecruitAwardView");
    // Only a skill draw announces the closing.
    if (wasSkillDraw) fireGlobalEvent(Event::RECRUIT_SKILL_AWARD_CLOSE);
}

}  // namespace corvanth
