/*
 * Joins three ChatLists, for Country, Union and Union_Sys, to a pager of two pages; the second
 * page switches between the alliance's talk and its notices. initUI() builds the lists, active()
 * fills them and places the pager, and deactive() empties the widgets again. New messages arrive
 * as an event, go to the list of their channel, and raise the wt_more bar when they land out of
 * sight. Page numbers here start at 1, while the pager counts from 0.
 */
#include "package/people/chat/view/ChatView.h"

#include "config/Sounds.h"
#include "config/defines/GameDefine.h"
#include "config/rows/ChatRows.h"
#include "core/GameMode.h"
#include "core/events/ChatEvents.h"
#include "core/events/GuildEvents.h"
#include "core/managers/Audio.h"
#include "package/common/global/model/KingData.h"
#include "package/people/chat/ChatController.h"
#include "package/people/chat/widgets/Speech.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

using namespace ChatDefine;

}  // namespace

Cell ChatView::pageOf(int channel) const {
    return cell(channel == Country ? "page_country" : channel == Union ? "page_union" : "wt_union_sys");
}

void ChatView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    // Union_Sys is left out: its page gets neither the input line nor the wt_more bar.
    for (const int channel : {Country, Union}) bindPage(channel);
    bindClick("wt_tips", [this] { showFeed(true); });
    bindClick("wt_arrow", [this] { showFeed(false); });
    bindClick("btn_open", [this] {
        closeUI();
        ctrl<GuildController>().clickedMainGuildBtn();
    });
}

void ChatView::bindPage(int channel) {
    const Cell page = pageOf(channel);
    auto& list = page.get<nx::ListView>("item_lv");
    const auto hideBar = [page] { page.setVisible("wt_more", false); };
    // Reaching the end by scrolling takes the bar down just as a tap on it does.
    bindEvent(&list, &nx::ListView::ReachedEnd, hideBar);
    page.bindClick("wt_more/img6", hideBar);
    page.bindClick("wt_more", [&list, hideBar] {
        list.jumpToBottom();
        hideBar();
    });
    page.bindClick("btn_send", [page, channel] {
        // The input is cleared only when sendContent() accepts it, so a refused text stays there
        // to be edited.
        if (ctrl<ChatController>().sendContent(channel, page.getText("hedit_input"))) page.setText("hedit_input", "");
        page.get<nx::EditBox>("hedit_input").startEditing();  // for the next line
    });
}

void ChatView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::ChatNewMsg, &ChatView::onChatNewMsg);
    addGlobalEventHandler(Event::GuildJoinSuccess, &ChatView::onGuildChange);
    addGlobalEventHandler(Event::GuildQuitSuccess, &ChatView::onGuildChange);
}

void ChatView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_chat_pictxt.png");
    setText("btn_tab1", Game->Config.getConfig<ChatRow>(Country).name);
    setText("btn_tab2", Game->Config.getConfig<ChatRow>(Union).name);
    for (const char* tab : {"btn_tab1/btn_up", "btn_tab2/btn_up"}) Audio::setBtnAudioId(&get(tab), 0);
    // Built in place because ChatList cannot be copied. Its callbacks also capture its address, so
    // it must not move; a map's nodes keep theirs.
    for (const int channel : {Country, Union, Union_Sys}) _lists.try_emplace(channel, *this, pageOf(channel), channel);
}

void ChatView::active(int page) {
    _page = page;
    fillPages();
    get<nx::PageView>("pgv1").jumpToPage(page - 1);
    showPagedTabs(
        "pgv1", {"btn_tab1", "btn_tab2"},
        {.onPage = [this](int shown) { onPagerMoved(shown + 1); }, .onTap = [this](int tab) { turnTo(tab + 1); }});
}

void ChatView::deactive() {
    for (auto& [channel, list] : _lists) pageOf(channel).get<nx::ListView>("item_lv").setItemCount(0);
    // Page 2 is remembered as Union even while the notices are showing. It is set before the
    // event, so that handlers can read the new channel.
    model<ChatModel>().curChannel = _page == 1 ? Country : Union;
    fireGlobalEvent(Event::ChatFreshMainUI);
}

void ChatView::turnTo(int page) {
    // Going to the country page puts the talk back in place of the notices for the next visit to
    // the alliance page. _page itself changes in onPagerMoved().
    if (page == 1) showFeed(false);
    get<nx::PageView>("pgv1").scrollToPage(page - 1);
}

void ChatView::onPagerMoved(int page) {
    // The exchange stores the page and compares the old one, so a report of the page already
    // current makes no sound. active() sets _page beforehand for that reason.
    if (std::exchange(_page, page) != page) Game->Audio.play(Sounds::TAB);
    hideCopyTip(*this);
}

void ChatView::fillPages() {
    pageOf(Country).setVisible("wt_more", false);
    _lists.at(Country).fill();
    onGuildChange();
}

void ChatView::onGuildChange() {
    pageOf(Union).setVisible("wt_more", false);
    // Joining or leaving changes whose messages these are, so both alliance lists are rebuilt
    // before the talk is shown again.
    for (const int channel : {Union, Union_Sys}) _lists.at(channel).fill();
    showFeed(false);
}

void ChatView::showFeed(bool shown) {
    _showsFeed = shown;
    showGuildPage();
    // Filled after its page is made visible; the refill also puts the list at its newest notice.
    if (shown) _lists.at(Union_Sys).fill();
}

void ChatView::showGuildPage() {
    const bool isMember = kingData().getHasGuild();
    const ChatVo* notice = model<ChatModel>().getNewestMsg(Union_Sys);
    // Just one of the three panels shows: wt_empty without an alliance, otherwise wt_talk or
    // wt_union_sys according to _showsFeed.
    setVisible("wt_empty", !isMember);
    setVisible("wt_talk", isMember && !_showsFeed);
    setVisible("wt_union_sys", isMember && _showsFeed);
    setVisible("wt_tips", notice);
    if (!notice) return;
    setText("wt_tips/rlab_name", notice->toStringName(Union_Sys));
    setText("wt_tips/rlab_content", ChatUtil::GetShortName(notice->content, 50));
}

void ChatView::onChatNewMsg(const ChatNews& news) {
    const auto list = _lists.find(news.channel);
    // Channels without a list on this screen are ignored.
    if (list == _lists.end()) return;
    const bool isInSight = list->second.add(news.idlist);
    // A new notice refreshes the wt_tips line instead of raising a bar, whether or not the list
    // followed it.
    if (news.channel == Union_Sys) return showGuildPage();
    if (!isInSight) pageOf(news.channel).setVisible("wt_more", true);
}

}  // namespace corvanth
