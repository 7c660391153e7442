/*
 * Shows two foldable groups of candidates for one office, at most one of them open. A search
 * stores its words and refresh fetches both groups from GuildModel; showTabs then builds the rows
 * from the stored groups. Member updates come in through refresh too, so they keep the words of
 * the last search. A click on a card asks for confirmation before the request goes out.
 */
#include "package/people/guild/view/members/GuildAppointView.h"

#include <algorithm>

#include "core/events/GuildEvents.h"
#include "core/managers/Audio.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_APPLICANTS = 25117, TEXT_CANDIDATES = 25118;
constexpr std::size_t COLUMNS = 3;
// SEEKERS and EVERYBODY index both _candidates and MEMBER_APPOINT_TAB, so the order of that table
// must follow these two values.
constexpr int TEXT_SURE = 25116, SEEKERS = 0, EVERYBODY = 1;

struct AppointTab {
    std::string_view tabIcon;
    int tabName;
};
constexpr AppointTab MEMBER_APPOINT_TAB[] = {{"btn_guildNumber_icon_4.png", TEXT_APPLICANTS},
                                             {"btn_guildNumber_icon_3.png", TEXT_CANDIDATES}};

}  // namespace

void GuildAppointView::active(int position) {
    _position = position;
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildAppointView::closeUI);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildAppointView::refresh);
    setTitle("com_titleName_guildAppoint_" + std::to_string(position) + "_pictxt.png");
    bindClick("btn_search", &GuildAppointView::search);
    setText("hedit_input", "");
    search();
}

void GuildAppointView::search() {
    _words = getText("hedit_input");
    // Each search starts from the seekers, even if the player had folded both groups. It must come
    // before refresh, which may move on to the other group.
    _openTab = SEEKERS;
    refresh();
    get<nx::ListView>("pgv1").jumpToTop();
}

void GuildAppointView::refresh() {
    _candidates[SEEKERS] = model<GuildModel>().getPositionApplyList(_position, _words);
    _candidates[EVERYBODY] = model<GuildModel>().getAllGuildMemberList(_words);
    // If nobody seeks the office but the second group has 5 members, that group opens instead.
    // With both empty the seekers stay open, and a fully folded list stays folded because an empty
    // optional equals neither tab.
    if (_openTab == SEEKERS && _candidates[SEEKERS].empty() && !_candidates[EVERYBODY].empty()) _openTab = EVERYBODY;
    showTabs();
}

void GuildAppointView::showTabs() {
    std::vector<ListRow> rows;
    for (const int tab : {SEEKERS, EVERYBODY}) {
        const auto showTitle = [this, tab](Cell c) {
            const auto online = std::ranges::count_if(_candidates[tab], &GuildMemberVo::isOnline);
            c.setImage("img_icon", MEMBER_APPOINT_TAB[tab].tabIcon);
            c.setText("rlab_title", lang(MEMBER_APPOINT_TAB[tab].tabName, online, _candidates[tab].size()));
            showFold(c, tab == _openTab);
            c.bindClick("btn_title", [this, tab] {
                // A click on the open title folds it, and a click on the other title swaps the
                // groups. Calling showTabs rather than refresh keeps the choice from being
                // overruled by the fallback there.
                _openTab = tab == _openTab ? std::nullopt : std::optional(tab);
                showTabs();
                get<nx::ListView>("pgv1").jumpToTop();
            });
            Audio::setBtnAudioId(&c.get("btn_title"), 0);
        };
        rows.push_back({"wt_titleItem", showTitle});
        if (tab == _openTab)
            addMemberRows(rows, "wt_memberItem", _candidates[tab], COLUMNS,
                          [this](Cell card, const GuildMemberVo& member) { showCandidate(card, member); });
    }
    showRows(*this, "pgv1", rows);
}

void GuildAppointView::showCandidate(Cell card, const GuildMemberVo& member) {
    showMember(card, member, member.getLineStr("#aaaaaa"));
    card.setVisible("imgVipBg", false);
    // The card keeps its own copy of the member, since refresh replaces the vectors while a card
    // or its question may still be on screen.
    card.bindClick([this, member] {
        confirm(lang(TEXT_SURE, member.name, GuildDefine::getPositionTitle(_position)),
                [this, player = member.playerID] { ctrl<GuildController>().reqMemberPosition(player, _position); });
    });
}

}  // namespace corvanth
