#include "package/people/rank/view/GuildRankListView.h"

#include "config/Lang.h"
#include "config/defines/GuildDefine.h"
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

constexpr int TEXT_FIRST_CATEGORY = 27113, TEXT_MINUTES = 516002;
constexpr int MOST_TABS = 4;

struct TabInfo {
    GUILD_RANK_REQ_TYPE reqType;
    int title, secondTitle = title;  // of the tab, and of the column
};
const std::vector<TabInfo> GUILD_RANK_TAB_INFO[] = {
    {{TODAY_KILL_ENEMY, 27118}, {TODAY_FIGHT_LOSS, 27119}, {TODAY_RESOURCE_GET, 27120}, {TODAY_RESOURCE_LOSS, 27121}},
    {{TODAY_ONLINE, 27122, 27133}, {ENTER_TIME, 27123, 27133}, {AVERAGE_ONLINE, 27124, 27133}},
    {{SCIENCE_DONATE_DAY, 27125, 27134}, {SCIENCE_DONATE_WEEK, 27126, 27134}, {SCIENCE_DONATE_TOTAL, 27127, 27134}},
    {{REWARD, 27128, 27135}, {GET_AWARD, 27129, 27136}, {FIGHT_BACK, 27130, 27137}},
    {{KILL_ENEMY, 27118}, {FIGHT_LOSS, 27119}, {RESOURCE_GET, 27120}, {RESOURCE_LOSS, 27121}}};

std::string valueText(int type, int value) {
    if (type == ENTER_TIME) return TimeUtil::getRemainTime5(value);
    if (type == TODAY_ONLINE || type == AVERAGE_ONLINE) return std::to_string(value) + lang(TEXT_MINUTES);
    return Common::getMoneyUnit2(value);
}

RankEntry entryOf(const pt_rank_guild_member& member, int type) {
    const bool hasOffice = member.position != GuildDefine::FARMER;
    return {.place = member.index,
            .name = member.name,
            .note = hasOffice ? lang(GuildDefine::getPositionText(member.position)) : Markup(),
            .value = valueText(type, member.rank_value),
            .player = member.id,
            .badge = PathUtil::getGuildClassIcon(member.class_)};
}

// For a list that lacks the player.
pt_rank_guild_member ownRowWithoutPlace() {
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
}

void GuildRankListView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("kingRank_title3_pictxt.png");
    for (int i = 0; i < std::ssize(GUILD_RANK_TAB_INFO); ++i)
        setText("sc_typeTab" + std::to_string(i + 1), lang(TEXT_FIRST_CATEGORY + i));
}

void GuildRankListView::active(int category) {
    showCells("pgv1", 0, {});
    setVisible("wt_bottom", false);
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
    showTabs({"wt_tab1", "wt_tab2", "wt_tab3", "wt_tab4"}, 0, [this](int tab) { selectTab(tab); });
}

void GuildRankListView::selectTab(int tab) {
    _selectTab = tab;
    setText("lab3", lang(GUILD_RANK_TAB_INFO[_category][tab].secondTitle));
    get<nx::ListView>("pgv1").jumpToTop();
    catchUp();
}

void GuildRankListView::catchUp() {
    ctrl<RankController>().reqGuildMemberRankList(GUILD_RANK_TAB_INFO[_category][_selectTab].reqType);
}

void GuildRankListView::onRankList(const SC_GUILD_MEMBER_RANK_LIST& ranking) {
    if (ranking.type != GUILD_RANK_TAB_INFO[_category][_selectTab].reqType) return;
    std::vector<RankEntry> entries;
    for (const pt_rank_guild_member& member : ranking.list) entries.push_back(entryOf(member, ranking.type));
    const auto own = std::ranges::find(entries, kingData().kingId, &RankEntry::player);
    setVisible("wt_bottom", true);
    showRankRow(cell("wt_bottom"), own != entries.end() ? *own : entryOf(ownRowWithoutPlace(), ranking.type));
    showList("pgv1", entries, showRankRow);
}

}  // namespace corvanth
