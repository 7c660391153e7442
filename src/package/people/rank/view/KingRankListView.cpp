/*
 * Lists players or alliances by one measure per tab and shows the player's own place. active fixes
 * the kind, selectTab clears the old rows and asks, and onRankList turns the answer into RankEntry
 * rows for show. Kind and tab together make the request type, which is also how a late answer is
 * recognised.
 */
#include "package/people/rank/view/KingRankListView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/events/RankEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "package/common/global/model/KingData.h"
#include "package/people/rank/RankController.h"
#include "package/people/rank/widgets/RankRow.h"
#include "platform/widget/ListView.h"
#include "protocol/RankProtocol.h"

namespace corvanth {
namespace {

using namespace RankDefine;

constexpr int TEXT_MASTER = 14813, TEXT_GUILD = 14814, TEXT_GUILDS_PLACE = 516009;
constexpr int KING_TABS = 4, GUILD_TABS = 2;

// Sets player and leaves guild unset, which makes a click on the row open the player. Without a
// guild the note is empty and the row hides it.
RankEntry entryOf(const pt_rank_player& row) {
    return {.place = row.index,
            .name = taggedName(row.guild_title, row.guild_name, row.name),
            .note = row.guild_name.empty() ? "" : lang(TEXT_GUILD) + " " + row.guild_name,
            .value = Common::getMoneyUnit2(row.rank_value),
            .player = row.id};
}

// Sets guild instead of player, so the row opens the alliance and is marked as the player's own by
// guild id.
RankEntry entryOf(const pt_rank_guild& row) {
    return {.place = row.index,
            .name = taggedName(row.guild_title, row.guild_name, row.name),
            .note = lang(TEXT_MASTER) + " " + row.master_name,
            .value = Common::getMoneyUnit2(row.rank_value),
            .guild = row.id,
            .flag = row.flag};
}

// The row type picks the entryOf overload, so both kinds of answer end as the same entries, in the
// order received.
std::vector<RankEntry> entriesOf(const auto& rows) {
    std::vector<RankEntry> entries;
    for (const auto& row : rows) entries.push_back(entryOf(row));
    return entries;
}

std::string tabName(int tab) { return "wt_tab" + std::to_string(tab + 1); }

}  // namespace

void KingRankListView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Update_RankList, &KingRankListView::onRankList);
    addGlobalEventHandler(Event::Update_Rank, &KingRankListView::catchUp);
}

void KingRankListView::active(TYPE kind, int tab) {
    // Has to be set before the tabs are shown, because selectTab and requestType read it.
    _rankType = kind;
    const int tabs = kind == King ? KING_TABS : GUILD_TABS;
    setTitle(kind == King ? "kingRank_title2_pictxt.png" : "kingRank_title3_pictxt.png");
    setText("lab_myRank", lang(kind == King ? Texts::MY_PLACE : TEXT_GUILDS_PLACE));
    // Runs over all four tabs, so that those an alliance ranking lacks are hidden and a king
    // ranking gets them back.
    for (int i = 0; i < KING_TABS; ++i) setVisible(tabName(i), i < tabs);
    for (Name room : {"wt_left", "wt_right"}) setVisible(room, kind == Guild);  // their tabs stand in the middle
    for (int i = 0; i < tabs; ++i)
        setText(tabName(i), lang((kind == King ? Texts::FIRST_KING_RANKING : Texts::FIRST_GUILD_RANKING) + i));
    // From 1 to an index from 0, kept in range: tab 5 of an alliance ranking opens index 1, the
    // last.
    showTabs({"wt_tab1", "wt_tab2", "wt_tab3", "wt_tab4"}, std::clamp(tab, 1, tabs) - 1,
             [this](int chosen) { selectTab(chosen); });
}

// Works only while the types of a kind are consecutive and in tab order: the third king tab has
// index 2 and asks for KingScore + 2.
int KingRankListView::requestType() const { return (_rankType == King ? KingScore : GuildScore) + _selectTab; }

void KingRankListView::selectTab(int tab) {
    _selectTab = tab;
    setText("lab3", lang((_rankType == King ? Texts::FIRST_KING_RANKING : Texts::FIRST_GUILD_RANKING) + tab));
    // Empty until the answer has come.
    get<nx::ListView>("pgv1").forgetPlace();
    showCells("pgv1", 0, {});
    setEmptyText("pgv1", {});
    setText("rlab_rankNum", "");
    setVisible("wt_bottom", false);
    catchUp();
}

void KingRankListView::catchUp() {
    if (_rankType == King) return ctrl<RankController>().reqPlayerRankList(requestType());
    ctrl<RankController>().reqGuildRankList(requestType());
}

// One of the pointers may be null, as the event serves both kinds. The type must also match the
// current tab, so an answer for a tab already left is ignored.
void KingRankListView::onRankList(const RankList& ranking) {
    if (ranking.players && ranking.players->type == requestType()) show(entriesOf(ranking.players->list));
    if (ranking.guilds && ranking.guilds->type == requestType()) show(entriesOf(ranking.guilds->list));
}

void KingRankListView::show(std::vector<RankEntry> entries) {
    const auto own = _rankType == King ? std::ranges::find(entries, kingData().kingId, &RankEntry::player)
                                       : std::ranges::find(entries, kingData().guildId, &RankEntry::guild);
    // 0 stands both for an absent entry and for one listed without a place; both read as not
    // ranked.
    const int place = own == entries.end() ? 0 : own->place;
    setText("rlab_rankNum", place ? lang(Texts::NTH_PLACE, ColorUtil::getOrangeTxt(place))
                                  : ColorUtil::getOrangeTxt(lang(Texts::NOT_RANKED)));
    setVisible("wt_bottom", _rankType == King && own != entries.end());
    if (own != entries.end()) {
        showOwnRankRow(cell("wt_bottom"), *own);
        // An own entry without a place belongs in the bottom row only. It is erased last because
        // erasing invalidates own, which the lines above still use.
        if (place == 0) entries.erase(own);
    }
    showList("pgv1", entries, showRankRow);
    setEmptyText("pgv1", lang(Texts::NOBODY_RANKED));
}

}  // namespace corvanth
