// One class of an alliance's members.
#pragma once

#include <string>

#include "package/people/guild/model/GuildDefine.h"

namespace corvanth {

struct GuildMemberClassVo {
    Markup getClassName() const { return GuildDefine::getGuildMemberClass(memberClass); }

    int memberClass = 0;
    std::string positionName;  // the title that the alliance has given it
    int lineNum = 0, totalNum = 0;
};

}  // namespace corvanth
