// Moves a member to one of the classes 3 to 6.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/people/guild/model/vo/GuildMemberVo.h"

namespace corvanth {

class GuildChangeClassView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildChangeClass.ui";
    void active(const GuildMemberVo& member);

private:
    void choose(int memberClass);

    int _chosen = 0;
};

}  // namespace corvanth
