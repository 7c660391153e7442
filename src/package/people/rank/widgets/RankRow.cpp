/*
 * Draws one row of a ranking, for players, alliances and alliance members alike. The ids in
 * RankEntry decide what the row is: with a guild it stands for an alliance, otherwise for a
 * player, and that settles the own mark and what a click opens. showOwnRankRow draws through
 * showRankRow and then changes the result for the bottom row.
 */
#include "package/people/rank/widgets/RankRow.h"

#include "config/Effects.h"
#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "core/utils/Utility.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

namespace {

constexpr int MEDALS = 3;

// The widget may have shown another place before, so the other medals' effects are removed first.
// Place 2 removes the first and third and adds the second; place 5 removes all three.
void lightMedal(nx::Widget& medal, int place) {
    for (int other = 1; other <= MEDALS; ++other)
        if (other != place) Game->UIUtil.removeEffect(&medal, Effects::FIRST_MEDAL + other - 1);
    if (place >= 1 && place <= MEDALS) Game->UIUtil.addEffect(&medal, Effects::FIRST_MEDAL + place - 1);
}

// They differ in width.
void showBadge(Cell row, const std::string& picture) {
    auto& badge = row.get<nx::Picturebox>("img_badge");
    badge.setImage(picture);
    const nx::Size size = badge.getImageSize();
    // Keeps the height and fits the width to the picture: at height 40, a 60 by 30 picture becomes
    // 80 wide. The picture must be set first, as its size is read from the widget.
    badge.setWidth(badge.getHeight() * size.width / size.height);
}

}  // namespace

void showRankRow(Cell row, const RankEntry& entry) {
    const bool hasMedal = entry.place >= 1 && entry.place <= MEDALS;
    const bool isOwn = entry.guild ? entry.guild == kingData().guildId : entry.player == kingData().kingId;
    row.setVisible("simg_rankBg", hasMedal);
    if (hasMedal) row.setState("simg_rankBg", entry.place - 1);
    // Places 1 to 3 show a medal, higher ones the number, and 0 or less the img_noRank picture.
    row.setTextOrHide("lab_place", entry.place > MEDALS ? std::to_string(entry.place) : "");
    row.setVisible("img_noRank", entry.place <= 0);
    row.setVisible("img_me", isOwn);
    row.setVisible("img_head", entry.player || entry.flag);
    row.setImage("img_head", entry.flag ? PathUtil::getGuildFlagPath(entry.flag) : PathUtil::getHeadIcon(1));
    row.setText("lab_name", entry.name);
    row.setText("lab_note", entry.note);
    row.setVisible("img_badge", !entry.badge.empty());
    if (!entry.badge.empty()) showBadge(row, entry.badge);
    row.setVisible("wt_note", !entry.note.empty() || !entry.badge.empty());
    row.setText("lab_score", entry.value);
    // With neither id there is nobody to open, so the row gets no medal effect and no click.
    if (!entry.player && !entry.guild) return;
    lightMedal(row.get("simg_rankBg"), entry.place);
    // The ids are copied because entry is only a reference and may be gone when the click comes.
    row.bindClick([player = entry.player, guild = entry.guild] {
        if (guild) return ctrl<GuildController>().openGuildInfoView(guild);
        fireGlobalEvent(Event::OPEN_OTHER_INFO, player);
    });
}

// Takes a copy, since the label is put before the note. The last two lines must follow
// showRankRow, which sets the same widgets: here place 2 shows as a number, not as a medal.
void showOwnRankRow(Cell row, RankEntry entry, int label) {
    entry.note = lang(label) + (entry.note.empty() ? "" : "　" + entry.note);
    showRankRow(row, entry);
    row.setVisible("simg_rankBg", false);
    row.setTextOrHide("lab_place", entry.place > 0 ? std::to_string(entry.place) : "");
}

// The tag comes first, then a shortened guild name. Tag "ABC" and name "Ann" give "[ABC]Ann"; with
// neither tag nor guild it stays "Ann".
std::string taggedName(const std::string& tag, const std::string& guildName, const std::string& name) {
    const std::string shown = tag.empty() ? utility::GetMaxLenString(guildName, 3) : tag;
    return shown.empty() ? name : "[" + shown + "]" + name;
}

}  // namespace corvanth
