/*
 * Shows a guild's message board as two tabs over one or two pages. showPages stores in
 * _access_AllMsg whether the player may use the members' page, and the page count, the lock image,
 * the tab taps and the arrival of messages all go by that stored answer. When the members change,
 * the right is worked out again and the pages are rebuilt only if it differs.
 */
#include "package/people/guild/view/hall/GuildMsgView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/chat/widgets/Speech.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int VISITORS_PAGE = 0, MEMBERS_PAGE = 1;
constexpr int TEXT_NO_RIGHT = 25209, TEXT_OTHER_GUILD = 25210;
constexpr int TEXT_NO_MESSAGES = 512021;

}  // namespace

void GuildMsgView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildAllMsg, &GuildMsgView::onNewMessage);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildMsgView::onMembers);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildMsgView::closeUI);
}

void GuildMsgView::active(Id64 guild) {
    setTitle("com_titleName_mail8_pictxt.png");
    // Must be set before showPages, because the right to the members' page depends on which guild
    // is shown.
    _guildId = guild;
    showPages();
}

bool GuildMsgView::mayTalkToAll() const {
    return model<GuildModel>().getIsSelfGuild(_guildId) &&
           model<GuildModel>().getSelfIsAccess(GuildDefine::ACCESS_SEND_ALL_MESSAGE);
}

void GuildMsgView::onMembers() {
    // A rebuild jumps back to the visitors' page, so changes that leave the right as it was are
    // ignored.
    if (_access_AllMsg != mayTalkToAll()) showPages();
}

void GuildMsgView::showPages() {
    _access_AllMsg = mayTalkToAll();
    setImage("img_tab2", _access_AllMsg ? "hero_tab_icon6.png" : "com_gold_lock.png");
    showCells("pgv1", _access_AllMsg ? 2 : 1, [this](Cell page, int index) { showPage(page, index); });
    get<nx::PageView>("pgv1").jumpToPage(VISITORS_PAGE);
    const auto onPage = [this](int shown) {
        get("img_tab1").setColor((shown == VISITORS_PAGE ? ColorUtil::GRAY2 : ColorUtil::WHITE).color());
        get("img_tab2").setColor((shown == MEMBERS_PAGE ? ColorUtil::GRAY2 : ColorUtil::WHITE).color());
    };
    showPagedTabs("pgv1", {"btn_tab1", "btn_tab2"}, {.onPage = onPage, .onTap = [this](int tab) { onTab(tab); }});
}

void GuildMsgView::showPage(Cell page, int index) {
    std::span<const PersonMsgVo> messages;
    if (index == MEMBERS_PAGE) messages = model<GuildModel>().getMsgList();
    hideCopyTip(page);
    showSpeeches(page, "item_lv", messages);
    page.setEmptyText("item_lv", index == MEMBERS_PAGE ? lang(TEXT_NO_MESSAGES) : Markup());
    page.bindClick("btn_send", [this, page, index] { send(page, index); });
}

void GuildMsgView::onTab(int tab) {
    // Without the right there is only one page, so the second tab must explain itself and not
    // scroll.
    if (tab == VISITORS_PAGE || _access_AllMsg) return get<nx::PageView>("pgv1").scrollToPage(tab);
    showTips(lang(model<GuildModel>().getIsSelfGuild(_guildId) ? TEXT_NO_RIGHT : TEXT_OTHER_GUILD));
}

void GuildMsgView::send(Cell page, int index) {
    if (index == VISITORS_PAGE) return showTips(lang(Texts::FEATURE_NOT_OPEN));
    const std::string text = page.getText("hedit_input");
    // Empty text and text of spaces alone both give npos here and are refused.
    if (text.find_first_not_of(' ') == std::string::npos) return showTips(lang(Texts::MESSAGE_IS_BLANK));
    ctrl<GuildController>().reqSendGuildAllMsg(text);
    page.setText("hedit_input", "");
}

// Who reads further up is not torn away by others' words.
void GuildMsgView::onNewMessage(const pt_msg_chat_data& message) {
    // The members' page is absent without the right, and then there is nothing to redraw.
    nx::Widget* page = _access_AllMsg ? get<nx::PageView>("pgv1").getItem(MEMBERS_PAGE) : nullptr;
    if (!page) return;
    auto& list = page->get<nx::ListView>("item_lv");
    // Position and offset have to be read before showSpeeches refills the list. A reader at the
    // bottom, or the sender himself, is left where showSpeeches puts the list; another reader gets
    // the old offset back.
    const bool stays = message.sender_id != kingData().kingId && !list.isAtBottom();
    const float offset = list.getOffset();
    showSpeeches(*page, "item_lv", model<GuildModel>().getMsgList());
    if (stays) list.setOffset(offset);
}

}  // namespace corvanth
