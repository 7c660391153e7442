// Mails and reports in full: the server's messages, with their troops in the order in which they are shown.
#pragma once

#include "protocol/MailProtocol.h"

namespace corvanth {

using SysMsgVo = SC_MSG;
using UnionMsgVo = SC_GUILD_MSG;
using HospitalReportVo = SC_HOSPITAL_REPORT;
using FightReportShareVo = SC_FIGHT_REPORT_SHARE;

struct FightReportVo : SC_FIGHT_REPORT {
    FightReportVo() : SC_FIGHT_REPORT{} {}
    explicit FightReportVo(SC_FIGHT_REPORT message);

    FightReportShareVo withRow(const pt_battle_report_data& row) const;  // all that its page shows
};

struct SpyReportShareVo : SC_SPY_REPORT_SHARE {
    SpyReportShareVo() : SC_SPY_REPORT_SHARE{} {}
    explicit SpyReportShareVo(SC_SPY_REPORT_SHARE message);
};

struct SpyReportVo : SC_SPY_REPORT {
    SpyReportVo() : SC_SPY_REPORT{} {}
    explicit SpyReportVo(SC_SPY_REPORT message);

    SpyReportShareVo withRow(const pt_battle_report_data& row) const;
};

}  // namespace corvanth
