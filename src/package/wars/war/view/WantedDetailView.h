// One wanted lord: whom he has hit, who has raised his bounty, and the way to him. It closes when he is struck off.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/wars/war/model/WarModel.h"

namespace corvanth {

class WantedDetailView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildWantedDetail.ui";

    void active(const WantedDetail& detail);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void showLord();
    void showVictims(const WantedVo& wanted);
    void showAdditions();
    int getNextPrice() const;
    void onAddReward();
    void onDetailChange(const WantedDetail& detail);

    WantedDetail _detail;
};

}  // namespace corvanth
