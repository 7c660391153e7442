// The master fills an office, from those who asked for it or from everybody.
#pragma once

#include <optional>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/people/guild/model/vo/GuildMemberVo.h"

namespace corvanth {

class GuildAppointView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildAppoint.ui";
    void active(int position);

private:
    void search();
    void refresh();
    void showTabs();
    void showCandidate(Cell card, const GuildMemberVo& member);

    int _position = 0;
    std::string _words;                         // of the search
    std::vector<GuildMemberVo> _candidates[2];  // by tab
    std::optional<int> _openTab;
};

}  // namespace corvanth
