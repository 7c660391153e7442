/*
 * Shows the mail about a boss fight. The facts of the fight come as pairs of key and string in the
 * mail's extra list, and two helpers read them as text or as a number. The page is first tied to
 * the mail's row, and then the boss, the result and the reward are filled in. It can be opened
 * again for another mail, so each step also clears what the last one left.
 */
#include "package/people/email/view/EmailActivityBossView.h"

#include "config/ConfigManager.h"
#include "config/rows/MailRows.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/people/email/model/MapLink.h"
#include "package/people/email/view/reports/ReportWidgets.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// The health that fills the bar completely; 2'500 fills a quarter of it.
constexpr int FULL_HEALTH = 10'000;
constexpr float FIGURE_FOOT = -60;

// The first entry with the key counts, and a missing key gives an empty text.
std::string extraText(const SysMsgVo& mail, BossExtra key) {
    for (const pt_string_attr& extra : mail.extra_list)
        if (extra.type == key) return extra.value;
    return {};
}

// Of several numbers the first is taken, so "7|9" gives 7. A missing key or a text that is not
// made of numbers gives 0, which refreshTitle and showBoss work with like any other value.
int extraNumber(const SysMsgVo& mail, BossExtra key) {
    const std::vector<int> numbers = MapLink::numbersOf(extraText(mail, key));
    return numbers.empty() ? 0 : numbers.front();
}

void showSpoil(Cell cell, const ItemGain& item) {
    showReward(cell, item);
    Game->UIUtil.bagItemNameToMinFontSize(&cell.get<nx::Label>("lab_rewardName"), cell.getText("lab_rewardName"));
}

}  // namespace

void EmailActivityBossView::active(const SysMsgVo& mail) {
    followMail(MSG_ACTIVITY, mail.id, !mail.attach_list.empty());
    setText("lab_title", Game->Config.getConfig<MailRow>(mail.tid).content_title);
    setText("lab_time", TimeUtil::getTimeDescToMail(mail.send_time));
    showBoss(extraNumber(mail, BOSS_ID));
    refreshTitle(mail);

    const bool isBounty = mail.tid == MAIL::BOSS_BOUNTY;
    // A bounty shows its items as attachments, any other mail as spoils. Both lists are filled
    // each time, one of them from this empty list, so that no items of an earlier mail stay
    // behind.
    const std::vector<pt_item> none;
    setVisible("wt_result", !isBounty);
    showAttachments(isBounty ? mail.attach_list : none);
    setVisible("wt_spoils", !isBounty && !mail.attach_list.empty());
    showList("lv_spoils", toItemGains(isBounty ? none : mail.attach_list), showSpoil);
}

void EmailActivityBossView::showBoss(int monster) {
    // An id without a row in the monster table is allowed for: the name is then empty and no
    // figure appears.
    const MonsterRow* row = Game->Config.getConfig<MonsterRow>().find(monster);
    setText("lab_boss", row ? lang(row->name) : Markup());
    // The old figure must go before _figure is overwritten, since that field alone remembers which
    // effect hangs on the picture. A value of 0 means that there is none.
    if (_figure) Game->UIUtil.removeEffect(&get("img_boss"), _figure);
    _figure = row ? row->monster_stand.id : 0;
    if (_figure) Game->UIUtil.addEffectRo(&get("img_boss"), _figure, {.offsetX = 0, .offsetY = FIGURE_FOOT});
}

void EmailActivityBossView::refreshTitle(const SysMsgVo& mail) {
    // Without this entry the number is 0, and the boss counts as still standing.
    const bool isDown = extraNumber(mail, BOSS_IS_DOWN) == 1;
    setVisible("img_flag", isDown);
    setVisible("img_title", isDown);
    setVisible("lab_state", !isDown);
    setImage("img11", isDown ? "guildScience_barBg1.png" : "guildScience_barBg2.png");

    const int health = extraNumber(mail, BOSS_HEALTH);
    setText("lab_health", percentText(health));
    setProgress("pb_health", health, FULL_HEALTH);
    showMapLinks(*this, "rlab_pos", MapLink::to({extraNumber(mail, BOSS_X), extraNumber(mail, BOSS_Y)}));

    setText("lab_name", extraText(mail, BOSS_HITTER));
    setText("lab_num_damage", percentText(extraNumber(mail, BOSS_DAMAGE)));
    setText("lab4", extraNumber(mail, BOSS_LOSSES));
}

}  // namespace corvanth
