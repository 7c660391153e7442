// Draws heroes and skills, buys the tickets that are missing, and shows what came of it.
//
//     ctrl<RecruitController>().openRecruitHeroView(RecruitController::SKILL_TAB);
#pragma once

#include <functional>

#include "core/mvc/BaseController.h"
#include "package/goods/recruit/model/RecruitModel.h"

namespace corvanth {

class RecruitController : public ControllerOf<RecruitModel> {
public:
    enum Tab : int { HERO_TAB = 1, SKILL_TAB };
    void openRecruitHeroView(int tab = HERO_TAB) const;
    void openFreeDraw() const;  // on the tab that has one now, if any
    void openRecruitAwardPreviewView() const;
    void openRecruitSkillPreview() const;
    // The splash of a new hero; `closed` runs when the player has seen it.
    void openRecruitHeroSuccView(int hero, std::function<void()> closed = {}) const;
    void closeRecruitAwardView(bool wasSkillDraw) const;

    // By RECRUIT_TYPE and RECRUIT_EXTRACT_TYPE of RecruitDefine.
    void recruitHero(int type, int extractType) const;
    void recruitSkill(int extractType) const;

    // The hero controller hands these on.
    void onSCRecruitInfo(std::span<const pt_recruit_info> records) const;
    void onSCRecruitItem(int type, std::span<const pt_recruit_data> results) const;

    bool onBackKey() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    void openRecruitAwardView(const RecruitAward& award);
};

}  // namespace corvanth
