// What the ranks of players and of alliances win in a rescue event.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ActivityJoeRankAwardView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityJoeRankAward.ui";

    void active(int activity, bool ofGuilds);
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    void showRanks();

    int _activityId = 0;
    bool _ofGuilds = false;
};

}  // namespace corvanth
