// The prize of a draw in the lottery of the pass.
#pragma once

#include "core/mvc/BaseView.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class ActivityHeroRiseLuckResult : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityHeroRiseLuckAward.ui";

    void active(int activity, const pt_item& prize);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void reveal(const pt_item& prize);
    void showTickets();
    void drawAgain();

    int _activityId = 0;
    bool _mayDrawAgain = false;
};

}  // namespace corvanth
