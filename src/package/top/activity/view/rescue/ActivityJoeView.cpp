/*
 * Runs a page with three tabs: boxes earned by kills, a ranking of players and a ranking of
 * guilds. Opening it first draws everything empty, then chooseTab() asks the server for the
 * ranking whose tab is chosen. Answers come as events, and those with another activity's id are
 * dropped. The last box data is kept in _data, since a later click on a box is judged by it, while
 * rankings are drawn straight from the answer and not stored.
 */
#include "package/top/activity/view/rescue/ActivityJoeView.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/people/rank/widgets/RankRow.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/ActivityWidgets.h"
#include "package/top/activity/view/rescue/ActivityJoeAwardPreView.h"
#include "package/top/activity/view/rescue/ActivityJoeRankAwardView.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr int TEXT_KILLS = 60285, TEXT_OWN_GUILD = 60312;
constexpr int GUILD_FLAG = 1005, BOX_BUTTONS = 4;
// The values double as tab indices and as states of sc_content, so their order must match the
// layout.
enum Tab { BOXES, PLAYERS, GUILDS };

using Ranks = std::vector<pt_rescue_rank_info>;

// Puts the list in order and gives the own entry, which is not listed while it has no rank.
pt_rescue_rank_info sortAndFindOwn(Ranks& ranks, Id64 own) {
    // Rank 0 means unranked and sorts to the front. Taking the own entry out in that case matters
    // because entryOf() numbers rows by position: with own rank 0 and others at 2 and 1, the rest
    // end up as places 1 and 2.
    std::ranges::stable_sort(ranks, {}, &pt_rescue_rank_info::rank);
    // An own id of 0 is not searched for, and the caller gets a default entry.
    const auto found = own ? std::ranges::find(ranks, own, &pt_rescue_rank_info::id) : ranks.end();
    if (found == ranks.end()) return {};
    // Copied before the erase, which makes the iterator invalid.
    const pt_rescue_rank_info entry = *found;
    if (entry.rank == 0) ranks.erase(found);
    return entry;
}

RankEntry entryOf(const pt_rescue_rank_info& info, int index) {
    return {.place = index + 1,
            .name = taggedName(info.title, info.guild_name, info.name),
            .value = std::to_string(info.value)};
}

void showPlayer(Cell row, const pt_rescue_rank_info& info, int index) { showRankRow(row, entryOf(info, index)); }

void showGuild(Cell row, const pt_rescue_rank_info& info, int index) {
    RankEntry entry = entryOf(info, index);
    entry.flag = GUILD_FLAG;
    showRankRow(row, entry);
}

void showBox(Cell button, const ActivityJoeTaskVo& box, int index) {
    button.setText("lab_need", box.num > 0 ? std::to_string(box.num) : "");
    // Index 0 gives task_daily_box1.png, or task_daily_box1_1.png once the box is claimed.
    button.setImage("img_box",
                    "task_daily_box" + std::to_string(index + 1) + (box.state == CLAIMED ? "_1.png" : ".png"));
    // The same buttons are redrawn with each update, so the effect has to be taken off again when
    // a box is no longer claimable.
    if (box.state == CLAIMABLE)
        Game->UIUtil.addEffect(&button.get("img_box"), Effects::CHOSEN, {.scale = 0.75f});
    else
        Game->UIUtil.removeEffect(&button.get("img_box"), Effects::CHOSEN);
}

}  // namespace

void ActivityJoeView::bindAllEvents() {
    ActivityTopMasterView::bindAllEvents();
    bindClick("btn_battle", [] { ctrl<ActivityController>().goToBattle(); });
    for (const auto& [panel, tab] : {std::pair("wt_players", PLAYERS), std::pair("wt_guilds", GUILDS)})
        cell(panel).bindClick("btn_rankAward", [this, tab = tab] {
            Game->UI.openUI<ActivityJoeRankAwardView>(nullptr, _activityId, tab == GUILDS);
        });
    // These buttons call chooseTab() directly, so each click on them also sends a new request for
    // that ranking.
    bindClick("sc_tab2/btn_down", [this] { chooseTab(PLAYERS); });
    bindClick("sc_tab3/btn_down", [this] { chooseTab(GUILDS); });
}

void ActivityJoeView::addAllGlobalEventHandler() {
    ActivityTopMasterView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::JoeDataUpdate, &ActivityJoeView::onBoxes);
    addGlobalEventHandler(Event::JoeRankListUpdate, &ActivityJoeView::onPlayers);
    addGlobalEventHandler(Event::JoeGuildRankListUpdate, &ActivityJoeView::onGuilds);
}

void ActivityJoeView::active(const ActivityPage& page) {
    ActivityTopMasterView::active(page);
    // Empty data replaces whatever an earlier activity left on the page. The two calls below pass
    // the page's own id, as their handlers would otherwise ignore them. They also set the empty
    // text and the own row, so the loop that clears both has to come after them.
    showBoxes({});
    onPlayers({_activityId});
    onGuilds({_activityId});
    for (const Name panel : {"wt_players", "wt_guilds"}) {  // nobody is missed before the answer has come
        cell(panel).setEmptyText("lv_ranks", {});
        cell(panel).setVisible("wt_own", false);
    }
    showTabs({"sc_tab1", "sc_tab2", "sc_tab3"}, BOXES, [this](int tab) { chooseTab(tab); });
}

void ActivityJoeView::chooseTab(int tab) {
    _tab = tab;
    setState("sc_content", tab);
    catchUp();
}

void ActivityJoeView::catchUp() {
    // The boxes tab sends nothing from here; only the two rankings are asked for.
    if (_tab == PLAYERS) ctrl<ActivityController>().reqRescuePlayerRank(_activityId);
    if (_tab == GUILDS) ctrl<ActivityController>().reqRescueGuildRank(_activityId);
}

// Boxes

// A monster may count for two rescue events at once: the other one's boxes are not this page's.
void ActivityJoeView::onBoxes(const JoeData& data) {
    if (data.id == _activityId) showBoxes(data);
}

void ActivityJoeView::showBoxes(const JoeData& data) {
    // A copy is kept because the click handlers run after the event's data is gone.
    _data = data;
    // There are four buttons, so of six boxes the last two are dropped. With fewer than four, the
    // spare buttons are drawn from a default box.
    if (std::ssize(_data.list) > BOX_BUTTONS) _data.list.resize(BOX_BUTTONS);
    setText("rlab_kills", lang(TEXT_KILLS, ColorUtil::getYellowTxt(_data.count)));
    setProgress("pb_boxes", _data.getBarPercent(), 100);
    setText("lab_percent", std::to_string(_data.getKillPercent()) + lang(Texts::PERCENT));
    showCells("wt_boxes", BOX_BUTTONS, [this](Cell button, int index) {
        showBox(button, index < std::ssize(_data.list) ? _data.list[index] : ActivityJoeTaskVo(), index);
        // Buttons count from 0, while onBoxClick(), the claim request and the preview window take
        // box numbers from 1.
        button.bindClick([this, index] { onBoxClick(index + 1); });
    });
}

void ActivityJoeView::onBoxClick(int id) {
    // A button without a box does nothing: with three boxes in the list, number 4 stops here,
    // before at() could throw.
    if (id > std::ssize(_data.list)) return;
    const ActivityJoeTaskVo& box = _data.list.at(id - 1);
    // The click goes by the kill count, not by the CLAIMABLE state that lights up the box. For a
    // box that needs 50 kills, 50 sends the claim; 49, or a box already claimed, opens the
    // preview.
    if (_data.count >= box.num && box.state != CLAIMED)
        ctrl<ActivityController>().reqRescueGainReward(_activityId, id);
    else
        Game->UI.openUI<ActivityJoeAwardPreView>(nullptr, _activityId, id);
}

// Ranks

void ActivityJoeView::onPlayers(const SC_RESCUE_PLAYER_RANK& ranks) {
    if (ranks.id != _activityId) return;
    // The answer is const, and sortAndFindOwn() reorders the list and may remove an entry, so it
    // works on a copy.
    Ranks list = ranks.rank_list;
    const pt_rescue_rank_info own = sortAndFindOwn(list, kingData().kingId);
    showList("wt_players/lv_ranks", list, showPlayer);
    setEmptyText("wt_players/lv_ranks", lang(Texts::NOBODY_RANKED));
    setVisible("wt_players/wt_own", true);
    // The name comes from the player's own data, as the entry is a default one when the answer
    // does not hold the player.
    showOwnRankRow(cell("wt_players/wt_own"),
                   {.place = own.rank, .name = ownTaggedName(), .value = std::to_string(own.value)});
}

void ActivityJoeView::onGuilds(const SC_RESCUE_GUILD_RANK& ranks) {
    if (ranks.id != _activityId) return;
    const KingData& king = kingData();
    Ranks list = ranks.rank_list;
    const pt_rescue_rank_info own = sortAndFindOwn(list, king.guildId);
    showList("wt_guilds/lv_ranks", list, showGuild);
    setEmptyText("wt_guilds/lv_ranks", lang(Texts::NOBODY_RANKED));
    // A player without a guild still sees the ranking, but gets the lab_noGuild label in place of
    // the own row, and the return below skips filling that row.
    setVisible("wt_guilds/wt_own", king.getHasGuild());
    setVisible("lab_noGuild", !king.getHasGuild());
    if (!king.getHasGuild()) return;
    showOwnRankRow(cell("wt_guilds/wt_own"),
                   {.place = own.rank,
                    .name = taggedName(king.guild.guildTitle, king.guild.guildName, king.guild.guildName),
                    .value = std::to_string(own.value),
                    .flag = GUILD_FLAG},
                   TEXT_OWN_GUILD);
}

}  // namespace corvanth
