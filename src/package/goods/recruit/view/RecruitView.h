// The inn: two draws for heroes on one tab, the draw for skills on the other.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/recruit/view/SkillRing.h"

namespace corvanth {

struct RecruitAward;

class RecruitView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/recruitHero.ui";

    void active(int tab = 1);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;
    // Meant for the skill tab alone: selectTab switches the updates on and off.
    void onUpdate(float seconds) override { _ring.update(seconds); }

private:
    Cell panelOf(int type) const;
    void selectTab(bool isSkillTab);
    void showFreeDraws();
    void showFreeDraw(int type, Name tab);
    void showAllTickets();
    void decorateHeroTab();
    void decorateSkillTab();

    void onSkillAward(const RecruitAward& award);
    void playDraw(const RecruitAward& award);
    // Brings back the state before a draw: ring at rest, cover hidden, lasting effects removed,
    // white layer transparent.
    void resetDraw();

    SkillRing _ring;
    // Set at the first decoration and not cleared on reopening, as the effects stay on their
    // widgets.
    bool _isHeroTabDecorated = false, _isSkillTabDecorated = false;
};

}  // namespace corvanth
