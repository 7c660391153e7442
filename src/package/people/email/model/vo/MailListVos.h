// The rows of the mail lists: the server's records, and what can be asked of them.
#pragma once

#include <vector>

#include "config/defines/EmailDefine.h"
#include "config/rules/TilePos.h"
#include "package/people/email/model/vo/PersonMsgVo.h"
#include "protocol/MailProtocol.h"

namespace corvanth {

// Activity, system and alliance mail.
struct MsgListVo : pt_msg_data {
    bool isUnread() const { return mail_state == 0; }
    bool hasGift() const { return attach_state == 0; }
    bool isWin() const { return true; }
};
using UnionMsgListVo = MsgListVo;

struct BattleReportListVo : pt_battle_report_data {
    bool isUnread() const { return report_state == 0; }
    bool isSpyType() const { return subtype == EmailDefine::SPY_REPORT; }
    bool isBattle() const { return subtype == EmailDefine::FIGHT_REPORT; }
    bool isWin() const { return EmailDefine::isWinTemplate(tid); }
    bool isLost() const { return EmailDefine::isLossTemplate(tid); }
    bool isAttack() const;  // the player is not the target
    const std::string& getActorName() const { return actor_name; }
};

// The rows of these two are the whole report.
struct ResReportVo : pt_resource_report_data {};

struct MonsterReportVo : pt_monster_report_data {
    bool isWin() const { return res == EmailDefine::MONSTER_BEATEN; }
    Markup getName() const;
    int getMonsterLevel() const;
    TilePos getPosition() const { return {x, y}; }
};

// A conversation. It keeps every message that it has seen, in the order of their first arrival.
struct PersonMsgListVo {
    int chat_id = 0;
    Id64 player_id;
    std::string player_name, guild_title;
    int unread_num = 0;
    std::int64_t create_time = 0;
    std::vector<PersonMsgVo> chat_list;

    void parseServerData(const pt_conversation_data& record);
    std::int64_t getLastTime() const { return chat_list.empty() ? create_time : chat_list.back().send_time; }
};

}  // namespace corvanth
