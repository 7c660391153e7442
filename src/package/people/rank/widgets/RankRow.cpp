#include "package/people/rank/widgets/RankRow.h"

#include "core/events/PlayerEvents.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/PathUtil.h"
#include "core/utils/Utility.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {

void showRankRow(Cell row, const RankEntry& entry) {
    constexpr int MEDALS = 3;
    const bool hasMedal = entry.place >= 1 && entry.place <= MEDALS;
    const bool isOwn = entry.guild ? entry.guild == kingData().guildId : entry.player == kingData().kingId;
    row.setVisible("simg_rankBg", hasMedal);
    if (hasMedal) row.setState("simg_rankBg", entry.place - 1);
    row.setTextOrHide("lab_place", entry.place > MEDALS ? std::to_string(entry.place) : "");
    row.setVisible("img_noRank", entry.place <= 0);
    row.setVisible("img_me", isOwn);
    row.setImage("img_head", entry.guild ? PathUtil::getGuildFlagPath(entry.flag) : PathUtil::getHeadIcon(1));
    row.setText("lab_name", entry.name);
    row.setText("lab_note", entry.note);
    row.setVisible("img_badge", !entry.badge.empty());
    if (!entry.badge.empty()) row.setImage("img_badge", entry.badge);
    row.setVisible("wt_note", !entry.note.empty() || !entry.badge.empty());
    row.setText("lab_score", entry.value);
    row.bindClick([player = entry.player, guild = entry.guild] {
        if (guild) return ctrl<GuildController>().openGuildInfoView(guild);
        fireGlobalEvent(Event::OPEN_OTHER_INFO, player);
    });
}

std::string taggedName(const std::string& tag, const std::string& guildName, const std::string& name) {
    const std::string shown = tag.empty() ? utility::GetMaxLenString(guildName, 3) : tag;
    return shown.empty() ? name : "[" + shown + "]" + name;
}

}  // namespace corvanth
