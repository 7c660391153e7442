/*
 * Shows monster reports in steps of up to five and ends the list with an extra cell for as long as
 * unshown reports remain. _shown holds the ids brought in so far; nextPage finds the following
 * ones by skipping these in the model's list, so no page number has to be kept. A tap on the extra
 * cell appends the next ids and draws the panel again.
 */
#include "package/people/email/view/reports/EmailFightMonsterView.h"

#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "core/utils/TimeUtil.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/people/email/model/EmailModel.h"
#include "package/people/email/model/MapLink.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr std::size_t PAGE = 5;
constexpr int TEXT_FIRST_WIN = 10203, TEXT_LAST_FIRST_WIN = 514016;

// Below the highest level the text gets the level and the one after it, 7 and 8 for level 7. At
// the highest there is no next level to name, so another text gets the level alone.
Markup firstWinText(int level) {
    const int highest = getMaxMonsterLv(Game->Config, std::numeric_limits<int>::max());  // that ever comes
    return level >= highest ? lang(TEXT_LAST_FIRST_WIN, level) : lang(TEXT_FIRST_WIN, level, level + 1);
}

void showSpoils(Cell entry, const MonsterReportVo& report) {
    std::vector<ItemGain> items = toItemGains(report.first_item_list);
    // Counted before the ordinary items are appended, since the count marks where the first-win
    // items end. With two of them and three others, cells 0 and 1 of five show img_first.
    const int firstWins = static_cast<int>(items.size());
    std::ranges::copy(toItemGains(report.item_list), std::back_inserter(items));

    entry.setVisible("wt_spoils", !items.empty());
    entry.showList("lv_spoils", items, [firstWins](Cell cell, const ItemGain& item, int index) {
        showReward(cell, item);
        cell.setVisible("img_first", index < firstWins);
    });
    entry.setTextOrHide("rlab_first", firstWins ? firstWinText(report.getMonsterLevel()) : Markup());
}

}  // namespace

void EmailFightMonsterView::initUI() {
    EmailReportsPage::initUI();
    // The index just past _shown is the extra cell. The callback reads _shown at each call, so the
    // same cell turns into a report once the list has grown.
    get<nx::ListView>("lv1").setItemKinds(
        [this](int index) { return index < std::ssize(_shown) ? "item_report" : "item_more"; });
}

// Takes the first ids in the model's order that are not in shown. An empty result means that none
// are left, which also ends the loop in firstShown and removes the extra cell.
std::vector<int> EmailFightMonsterView::nextPage(const std::vector<int>& shown) {
    std::vector<int> page;
    for (const MonsterReportVo& report : model<EmailModel>().getMonsterReports())
        if (page.size() < PAGE && std::ranges::count(shown, +report.id) == 0) page.push_back(report.id);
    return page;
}

std::vector<int> EmailFightMonsterView::firstShown(std::size_t least) const {
    std::vector<int> shown;
    std::vector<int> page = nextPage(shown);
    // The first page goes in even when least is 0. Only whole pages are added, so a least of 7
    // gives 10 ids if there are that many.
    do {
        shown.insert(shown.end(), page.begin(), page.end());
        page = nextPage(shown);
    } while (shown.size() < least && !page.empty());
    return shown;
}

void EmailFightMonsterView::refreshPanel() {
    const int entries = static_cast<int>(_shown.size());
    // With seven reports and five shown there are six cells. After a tap all seven are shown,
    // nextPage is empty and no extra cell follows.
    showCells("lv1", entries + !nextPage(_shown).empty(), [this](Cell item, int index) {
        if (index >= std::ssize(_shown))
            return item.bindClick([this] {
                addNew(nextPage(_shown));
                refreshPanel();
            });
        // An id whose report is no longer in the model leaves its cell unfilled.
        if (const MonsterReportVo* report = model<EmailModel>().findMonsterReport(_shown[index]))
            showEntry(item, *report);
    });
}

void EmailFightMonsterView::showEntry(Cell entry, const MonsterReportVo& report) {
    const MonsterRow& monster = Game->Config.getConfig<MonsterRow>(report.monster_tid);
    entry.setImage("item_banner", report.isWin() ? "email_wildmonster_bg2.png" : "email_wildmonster_bg1.png");
    entry.setText("lab_time", TimeUtil::getTimeDescToMail(report.send_time));
    entry.setImage("img_monster", "icons/monster/monster_" + monster.head + ".png");
    entry.setText("lab_name", report.getName());
    entry.setText("lab_lv", lang(Texts::LEVEL) + " " + std::to_string(monster.level));
    showMapLinks(entry, "rlab_pos", MapLink::to(report.getPosition()));

    const pt_monster_army_data& troops = report.army_info;
    entry.setText("wt_power/lab_value", -troops.fight.value());
    entry.setText("wt_army/lab_value", troops.army_num.value());
    entry.setText("wt_wound/lab_value", troops.wound_num.value());
    entry.setText("wt_live/lab_value", troops.live_num.value());
    showSpoils(entry, report);
}

}  // namespace corvanth
