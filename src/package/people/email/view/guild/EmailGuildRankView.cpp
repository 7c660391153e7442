/*
 * Shows the daily ranking as two lists of sections, merits and losses, with one section for each
 * field. The mail brings the members of all fields in a single list, told apart by type; showField
 * picks out those of its field and showMember draws each of them. Nothing is sorted here, so the
 * places follow the order of the mail.
 */
#include "package/people/email/view/guild/EmailGuildRankView.h"

#include "config/ConfigManager.h"
#include "config/defines/GuildDefine.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/people/email/model/MailBody.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
using Member = pt_guild_msg_player_data;

constexpr int TEXT_ONLINE = 16065, TEXT_DONATIONS = 16066;
constexpr int CLASS_ICONS = 7;  // they count from the lowest class
constexpr float OFFICE_ICON_SCALE = 0.8f;

// The sections appear in the order of these arrays.
constexpr RankField MERITS[] = {TODAY_KILL_ENEMY, TODAY_RESOURCE_GET, TODAY_ONLINE, SCIENCE_DONATE_DAY};
constexpr RankField LOSSES[] = {TODAY_FIGHT_LOSS, TODAY_RESOURCE_LOSS};

std::string figureOf(const Member& member) {
    // A member without figures gets an empty label, not a 0.
    if (member.params.empty()) return {};
    const int figure = member.params.front();
    // The same first parameter is a length of time for TODAY_ONLINE and an amount for the other
    // fields.
    return member.type == TODAY_ONLINE ? TimeUtil::getRemainTime4(figure) : Game->UIUtil.splitNumByKilo(figure);
}

void showMember(Cell row, const Member& member) {
    const bool hasOffice = member.pos != GuildDefine::FARMER;
    row.setImage("img_head", PathUtil::getHeadIcon(1));
    // An office has its own icon, and the rest show their class. Class icons are numbered the
    // other way round: class 1 gives 7 - 1 = 6, and class 5 gives 2.
    row.setImage("img_pos", hasOffice ? PathUtil::getGuildPosIcon(member.pos)
                                      : PathUtil::getGuildClassIcon(CLASS_ICONS - member.class_));
    row.get<nx::Picturebox>("img_pos").sizeToImage();
    // Set in both cases, so that a cell used again for somebody without an office would not keep
    // the 0.8.
    row.get("img_pos").setScale(hasOffice ? OFFICE_ICON_SCALE : 1);
    row.setText("lab_name", member.player_name);
    row.setText("lab_desc", figureOf(member));
}

void showField(Cell section, RankField field, const std::vector<Member>& ranked) {
    // Names the same fields as LOSSES; a loss added there needs adding here too, or it gets the
    // background of a merit.
    const bool isLoss = field == TODAY_FIGHT_LOSS || field == TODAY_RESOURCE_LOSS;
    section.setImage("img_bg", isLoss ? "email_union_bg2.png" : "email_union_bg1.png");
    // The field's number is part of the file name, so each field needs a picture of that number.
    section.setImage("img_title", "email_union_title" + std::to_string(field) + ".png");
    section.setText("lab_right", lang(field == TODAY_ONLINE ? TEXT_ONLINE : TEXT_DONATIONS));

    std::vector<Member> members;
    // Members beyond the field's places are dropped: with 3 places, a fourth of the same type is
    // left out.
    for (const Member& member : ranked)
        if (member.type == field && std::ssize(members) < ranksShown(field)) members.push_back(member);
    section.showList("lv_members", members, showMember);
    // Depends on the places a field can show, not on how many members were found.
    section.setVisible("item_subtitle", ranksShown(field) > 1);
}

}  // namespace

void EmailGuildRankView::active(const UnionMsgVo& mail) {
    const MailRow& row = Game->Config.getConfig<MailRow>(mail.tid);
    followMail(MSG_UNION, mail.id);
    showBody({Markup(row.content_title), Markup(row.sender), Markup(row.content), {}});
    // The list is copied into the closure, which therefore does not depend on the mail outliving
    // this call.
    const auto fill = [ranked = mail.player_list](Cell section, RankField field) { showField(section, field, ranked); };
    showList("lv_merits", MERITS, fill);
    showList("lv_losses", LOSSES, fill);
}

}  // namespace corvanth
