// What a draw has brought, one by one, and the way to draw again.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/recruit/model/RecruitModel.h"

namespace corvanth {

class RecruitAwardView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/recruitAwardView.ui";

    // Runs on opening and again for each RECRUIT_AWARD_UPDATE that reaches the view.
    void active(const RecruitAward& award);
    void onClickedOkBtn() const;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    bool isSingle() const { return _award.dataList.size() == 1; }
    void playOpening();
    void revealAll();
    void reveal(Cell place, int index);
    void fill(Cell prize, const RecruitAward::Result& result) const;
    void showTicketNum();
    void awaitFreeDraw();
    void drawAgain(int extractType) const;

    // A copy, sorted and cut to ten, because the reveal timers read it after active has returned.
    RecruitAward _award;
    bool _mayDrawAgain = false;
    // The timer that awaits the next free draw; awaitFreeDraw kills it before setting another.
    unsigned _freeTimer = 0;
};

}  // namespace corvanth
