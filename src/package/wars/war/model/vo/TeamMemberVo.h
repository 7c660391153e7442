// One head in a war: a member of a rally, a defender, or an ally who has fought back.
#pragma once

#include <string>

#include "core/utils/PathUtil.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct TeamMemberVo {
    Id64 playerId;
    int headId = 0;
    int lv = 1;  // of one who has fought back

    std::string getIcon() const { return PathUtil::getHeadIcon(headId); }
};

}  // namespace corvanth
