// The members of the player's alliance, ranked by seventeen measures in five categories.
#pragma once

#include <string>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct SC_GUILD_MEMBER_RANK_LIST;

class GuildRankListView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildRankList.ui";
    void active(int category);  // from 1
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void selectCategory(int category);
    void selectTab(int tab);
    void onRankList(const SC_GUILD_MEMBER_RANK_LIST& ranking);

    int _category = 0, _selectTab = 0;  // from 0
};

}  // namespace corvanth
