// One mail or report as the server keeps it, and the forms in which the client hears of it.
#pragma once

#include <variant>

#include "server/features/mail/Post.h"

namespace corvanth {

struct BattleReport {
    pt_battle_report_data row;
    std::variant<SC_FIGHT_REPORT, SC_SPY_REPORT, SC_HOSPITAL_REPORT> whole;
};

// Ids, times and states inside the content are left empty; they are the letter's.
struct Letter {
    std::variant<Mail, BattleReport, pt_resource_report_data, pt_monster_report_data> content;
    int id = 0, time = 0, subtype = 0;
    bool isRead = false, isLocked = false, hasGift = false, isAnswered = false;

    bool mayBeDeleted() const { return !isLocked && !hasGift; }

    pt_msg_data asMailRow() const;
    pt_battle_report_data asBattleRow() const;
    pt_resource_report_data asGatheringRow() const;
    pt_monster_report_data asMonsterRow() const;
    void tellWhole(Player& player) const;
};

}  // namespace corvanth
