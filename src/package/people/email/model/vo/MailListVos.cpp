/*
 * Answers what the list rows cannot tell from their own record, using the monster table and the
 * player's id, and merges the server's conversation records into the conversation already held.
 */
#include "package/people/email/model/vo/MailListVos.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {

bool BattleReportListVo::isAttack() const { return target_id != kingData().kingId; }

Markup MonsterReportVo::getName() const { return lang(Game->Config.getConfig<MonsterRow>(monster_tid).name); }

int MonsterReportVo::getMonsterLevel() const { return Game->Config.getConfig<MonsterRow>(monster_tid).level; }

void PersonMsgListVo::parseServerData(const pt_conversation_data& record) {
    chat_id = record.chat_id;
    player_id = record.player_id;
    player_name = record.player_name;
    guild_title = record.guild_title;
    unread_num = record.unread_num;
    create_time = record.create_time;
    for (const pt_msg_chat_data& message : record.chat_list) {
        // A message whose id is known is refilled in its place, and a new one goes to the end.
        // Records may thus overlap without doubling messages, and getLastTime can rely on the last
        // element.
        const auto known = std::ranges::find(chat_list, int{message.id}, &PersonMsgVo::id);
        (known == chat_list.end() ? chat_list.emplace_back() : *known).parseServerData(message);
    }
}

}  // namespace corvanth
