// A battle report from the side of him who received it.
#pragma once

#include <optional>
#include <vector>

#include "config/Row.h"
#include "package/people/email/model/vo/MailVos.h"

namespace corvanth {

struct FightSides {
    explicit FightSides(const FightReportShareVo& report);  // which has to live as long

    const FightReportShareVo& report;
    const bool isAttacker, hasWon;
    const pt_fight_side_data &own, &enemy;

    bool isAboutResources() const;                    // a player was the defender
    std::vector<AwardLine> getMonsterReward() const;  // none unless a monster was beaten

    // The own bonuses first, then those that only the enemy had.
    struct Bonus {
        int attribute;
        std::optional<int> own, enemy;
    };
    std::vector<Bonus> compareBonuses() const;
};

}  // namespace corvanth
