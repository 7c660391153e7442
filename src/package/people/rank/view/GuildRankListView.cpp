/*
 * Ranks the members of the player's alliance by a measure chosen in two steps, a category and a
 * tab within it. The two indexes pick an entry of GUILD_RANK_TAB_INFO, whose reqType goes out in
 * catchUp and is compared with the answer in onRankList. selectCategory has to store its index
 * before a tab is chosen, because selectTab and catchUp look the tab up in that category. Answers
 * and refresh notices arrive as events from RankController.
 */
#include "package/people/rank/view/GuildRankListView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "config/defines/GuildDefine.h"
#include "core/events/GuildEvents.h"
#include "core/events/RankEvents.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/rank/RankController.h"
#include "package/people/rank/widgets/RankRow.h"
#include "platform/widget/ListView.h"
#include "protocol/RankProtocol.h"

namespace corvanth {
namespace {

using namespace RankDefine;

constexpr int TEXT_KILLED = 27118, TEXT_LOST_TROOPS = 27119, TEXT_PLUNDERED = 27120, TEXT_LOST_RESOURCES = 27121,
              TEXT_ONLINE_TODAY = 27122, TEXT_TIME = 27133, TEXT_JOINED = 27123, TEXT_ONLINE_AVERAGE = 27124,
              TEXT_DONATED_TODAY = 27125, TEXT_DONATIONS = 27134, TEXT_DONATED_IN_WEEK = 27126, TEXT_DONATED = 27127,
              TEXT_BOUNTIES_SET = 27128, TEXT_BOUNTY = 27135, TEXT_BOUNTIES_TAKEN = 27129, TEXT_BOUNTY_MONEY = 27136,
              TEXT_COUNTERATTACKS = 27130, TEXT_TIMES = 27137;
// The category names must have consecutive ids, as initUI adds the index: the five run from 27113
// to 27117.
constexpr int TEXT_FIRST_CATEGORY = 27113, TEXT_MINUTES = 516002;
// The size of the largest category. selectCategory runs to this number to hide the spare tabs, so
// a fifth tab would need a higher number and another widget name.
constexpr int MOST_TABS = 4;

struct TabInfo {
    GUILD_RANK_REQ_TYPE reqType;
    // An entry with two values, such as TODAY_KILL_ENEMY, uses its title for the column as well.
    int title, secondTitle = title;  // of the tab, and of the column
};
// The outer index is the category and the inner one the tab, both from 0. The order has to match
// the category texts, and a further category needs its own sc_typeTab widget in active.
const std::vector<TabInfo> GUILD_RANK_TAB_INFO[] = {{{TODAY_KILL_ENEMY, TEXT_KILLED},
                                                     {TODAY_FIGHT_LOSS, TEXT_LOST_TROOPS},
                                                     {TODAY_RESOURCE_GET, TEXT_PLUNDERED},
                                                     {TODAY_RESOURCE_LOSS, TEXT_LOST_RESOURCES}},
                                                    {{TODAY_ONLINE, TEXT_ONLINE_TODAY, TEXT_TIME},
                                                     {ENTER_TIME, TEXT_JOINED, TEXT_TIME},
                                                     {AVERAGE_ONLINE, TEXT_ONLINE_AVERAGE, TEXT_TIME}},
                                                    {{SCIENCE_DONATE_DAY, TEXT_DONATED_TODAY, TEXT_DONATIONS},
                                                     {SCIENCE_DONATE_WEEK, TEXT_DONATED_IN_WEEK, TEXT_DONATIONS},
                                                     {SCIENCE_DONATE_TOTAL, TEXT_DONATED, TEXT_DONATIONS}},
                                                    {{REWARD, TEXT_BOUNTIES_SET, TEXT_BOUNTY},
                                                     {GET_AWARD, TEXT_BOUNTIES_TAKEN, TEXT_BOUNTY_MONEY},
                                                     {FIGHT_BACK, TEXT_COUNTERATTACKS, TEXT_TIMES}},
                                                    {{KILL_ENEMY, TEXT_KILLED},
                                                     {FIGHT_LOSS, TEXT_LOST_TROOPS},
                                                     {RESOURCE_GET, TEXT_PLUNDERED},
                                                     {RESOURCE_LOSS, TEXT_LOST_RESOURCES}}};

// The same number means different things by type. ENTER_TIME goes through a time format, the two
// online measures get the minutes text after the plain number, and the others are shortened like
// money.
std::string valueText(int type, int value) {
    if (type == ENTER_TIME) return TimeUtil::getRemainTime5(value);
    if (type == TODAY_ONLINE || type == AVERAGE_ONLINE) return std::to_string(value) + lang(TEXT_MINUTES);
    return Common::getMoneyUnit2(value);
}

// Members with an office get the icon of their position, a FARMER that of his class. guild stays
// unset, so a click on the row opens the player.
RankEntry entryOf(const pt_rank_guild_member& member, int type) {
    const bool hasOffice = member.position != GuildDefine::FARMER;
    return {
        .place = member.index,
        .name = member.name,
        .value = valueText(type, member.rank_value),
        .player = member.id,
        .badge = hasOffice ? PathUtil::getGuildPosIcon(member.position) : PathUtil::getGuildClassIcon(member.class_)};
}

// For a list that lacks the player.
pt_rank_guild_member ownRowWithoutPlace() {
    // May be null, and then the row falls back to FARMER and MEMBER_CLASS_NEW. index and
    // rank_value are not given here and keep their defaults.
    const GuildMemberVo* self = model<GuildModel>().getSelfGuildMemberVo();
    return {.id = kingData().kingId,
            .name = kingData().kingName,
            .position = self ? self->position : int{GuildDefine::FARMER},
            .class_ = self ? self->memberClass : int{GuildDefine::MEMBER_CLASS_NEW}};
}

}  // namespace

void GuildRankListView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Update_GuildMemberRank, &GuildRankListView::onRankList);
    addGlobalEventHandler(Event::Refresh_GuildMemberRank, &GuildRankListView::catchUp);
    // Without an alliance there are no members to rank, so the view closes.
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildRankListView::closeUI);
}

void GuildRankListView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("kingRank_title3_pictxt.png");
    for (int i = 0; i < std::ssize(GUILD_RANK_TAB_INFO); ++i)
        setText("sc_typeTab" + std::to_string(i + 1), lang(TEXT_FIRST_CATEGORY + i));
}

void GuildRankListView::active(int category) {
    // Turns the category from 1 into an index from 0 and keeps it in range: 0 and 1 both give 0,
    // and 9 gives 4.
    showTabs({"sc_typeTab1", "sc_typeTab2", "sc_typeTab3", "sc_typeTab4", "sc_typeTab5"},
             std::clamp<int>(category, 1, std::size(GUILD_RANK_TAB_INFO)) - 1,
             [this](int chosen) { selectCategory(chosen); });
}

void GuildRankListView::selectCategory(int category) {
    _category = category;
    const std::vector<TabInfo>& tabs = GUILD_RANK_TAB_INFO[category];
    for (int i = 0; i < MOST_TABS; ++i) {
        const std::string name = "wt_tab" + std::to_string(i + 1);
        setVisible(name, i < std::ssize(tabs));
        if (i < std::ssize(tabs)) setText(name, lang(tabs[i].title));
    }
    // Starts at the first tab again, because the old index may not exist here: the first category
    // has a tab 3, the second ends at 2.
    showTabs({"wt_tab1", "wt_tab2", "wt_tab3", "wt_tab4"}, 0, [this](int tab) { selectTab(tab); });
}

void GuildRankListView::selectTab(int tab) {
    _selectTab = tab;
    setText("lab3", lang(GUILD_RANK_TAB_INFO[_category][tab].secondTitle));
    // Empty until the answer has come.
    get<nx::ListView>("pgv1").forgetPlace();
    showCells("pgv1", 0, {});
    // Blank as well, since only an answer can tell that nobody is ranked; onRankList then sets the
    // text.
    setEmptyText("pgv1", {});
    setVisible("wt_bottom", false);
    catchUp();
}

// Asks for the current tab without clearing it, so after a refresh notice the old rows stay until
// the new ones come.
void GuildRankListView::catchUp() {
    ctrl<RankController>().reqGuildMemberRankList(GUILD_RANK_TAB_INFO[_category][_selectTab].reqType);
}

void GuildRankListView::onRankList(const SC_GUILD_MEMBER_RANK_LIST& ranking) {
    // Drops an answer that comes late. If the player goes from TODAY_ONLINE to ENTER_TIME before
    // the first answer is in, its minutes would otherwise be shown as times.
    if (ranking.type != GUILD_RANK_TAB_INFO[_category][_selectTab].reqType) return;
    std::vector<RankEntry> entries;
    for (const pt_rank_guild_member& member : ranking.list) entries.push_back(entryOf(member, ranking.type));
    // Points into entries, so entries must not grow or shrink before the bottom row has been
    // drawn.
    const auto own = std::ranges::find(entries, kingData().kingId, &RankEntry::player);
    setVisible("wt_bottom", true);
    // The entry is passed by value, so the label added for the bottom row doesn't turn up in the
    // list. A player missing from the answer still gets a row, built from his own data.
    showOwnRankRow(cell("wt_bottom"), own != entries.end() ? *own : entryOf(ownRowWithoutPlace(), ranking.type));
    showList("pgv1", entries, showRankRow);
    setEmptyText("pgv1", lang(Texts::NOBODY_RANKED));
}

}  // namespace corvanth
