// What the next level of a science needs, line by line, and what would mend a lack.
#pragma once

#include <string>
#include <vector>

namespace corvanth {

class ScienceVo;

struct ResearchCondition {
    enum Kind { IDLE_ACADEMY, ACADEMY_LEVEL, SCIENCE, RESOURCE };
    Kind kind;
    int subject;  // the science, or the MoneyType
    std::string icon, title;
    bool isMet;
};

// The cut is the server's, in ten-thousandths.
std::vector<ResearchCondition> getResearchConditions(const ScienceVo& science, int costCut);

}  // namespace corvanth
