// Why an alliance refuses, and the checks that several of its requests make.
#pragma once

#include <string>
#include <vector>

#include "protocol/Protocol.h"

namespace corvanth {

class Guild;
class World;

namespace GUILD_TEXT {
enum Text : int {
    FULL = 25208,
    HAND_OVER_FIRST = 25113,
    SAME_NAME = 25128,
    RESEARCH_RUNS = 27087,
    SCIENCE_LOCKED = 27064,
    IN_RALLY = 28068,
    IS_MEMBER = 512001,
    NAME_TAKEN,
    BAD_NAME,
    DISBANDED,
    BELOW_LIMITS,
    HAS_JOINED,
    NO_MEMBER,
    NO_APPLICATION,
    NO_INVITATION,
    OFFICE_HELD,
    MASTER_NOT_ABSENT,
    NO_FUNDS,
    NO_POINTS,
    NO_NEED_TO_DONATE,
    NOT_READY_FOR_RESEARCH,
    NO_EMBASSY,
    HELP_IS_OVER,
    CLASS_TOO_HIGH
};
}

void checkName(const std::string& name, int longest);
void checkGuildName(World& world, const std::string& name);  // also that no alliance has it
std::vector<int> labelsAsked(World& world, const std::vector<int8>& labels);

}  // namespace corvanth
