// Gives coins or resources to one science, until its level is full.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/people/guild/model/vo/GuildScienceVo.h"

namespace corvanth {

class GuildDonateView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildDonate.ui";
    void active(int science);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    const GuildScienceVo& science() const;
    void refreshView();
    void updateRemainTime();
    void updateCosts();
    void donateCoins();
    void donateResources();
    void onScienceUpdate();
    void onDonateCrit(int crit);

    int _scienceId = 0;
};

}  // namespace corvanth
