/*
 * Shows one private conversation, looked up in the EmailModel by player whenever it is needed. A
 * sent line is not drawn at once: it waits in _unsent until a message of the player's own arrives
 * with UpdateMail, and returns to the input if none does in time. _shown holds how many messages
 * were last drawn, which tells an update which ones are new.
 */
#include "package/people/email/view/EmailPersonMsgView.h"

#include <algorithm>
#include <utility>

#include "package/people/chat/widgets/Speech.h"
#include "package/people/email/EmailController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

// How long a sent line may stay without its echo before it returns to the input.
constexpr float ECHO_WAIT = 2;  // seconds

}  // namespace

void EmailPersonMsgView::bindAllEvents() {
    EmailPage::bindAllEvents();
    bindClick("btn_send", &EmailPersonMsgView::onClickSend);
    get<nx::EditBox>("hedit_input").setMaxLength(EmailDefine::LONGEST_PRIVATE_MESSAGE);
}

void EmailPersonMsgView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateMail, &EmailPersonMsgView::onUpdateMail);
}

// It may not be among the first conversations, which alone come anew.
void EmailPersonMsgView::catchUp() {
    if (_player) mailbox().CSRequestChatRoom(_player);
}

void EmailPersonMsgView::active(Id64 player) {
    // The exchange stores the new player and yields the old one. Words typed for one player are
    // therefore kept on reopening him, but never carried over to another.
    if (std::exchange(_player, player) != player) {
        _unsent.clear();
        setText("hedit_input", "");
    }
    // Has to follow the clearing above, or a line meant for the former player would come back
    // here.
    giveBackUnsent();
    hideCopyTip(*this);
    refresh();
    markRead();
}

// Covers the messages that came in while the screen was open, after active had marked the earlier
// ones.
void EmailPersonMsgView::deactive() { markRead(); }

const PersonMsgListVo* EmailPersonMsgView::conversation() const {
    return model<EmailModel>().getPersonMsgByPlayerId(_player);
}

void EmailPersonMsgView::markRead() const {
    if (const PersonMsgListVo* chat = conversation()) mailbox().CSRequestMail(EmailDefine::MSG_SELF, chat->chat_id);
}

void EmailPersonMsgView::refresh() {
    const PersonMsgListVo* chat = conversation();
    setText("lab_title", chat ? EmailController::getNameFormt(chat->player_name, chat->guild_title) : Markup());
    const auto messages = chat ? std::span(chat->chat_list) : std::span<const PersonMsgVo>();
    showSpeeches(*this, "lv1", messages);
    _shown = messages.size();
}

void EmailPersonMsgView::onUpdateMail(const MailChange& change) {
    const PersonMsgListVo* chat = conversation();
    if (!chat || !change.concerns(EmailDefine::MSG_SELF, chat->chat_id)) return;

    // With 5 shown and 7 now held, the last 2 are new. The min keeps the offset in range if the
    // list has shrunk.
    const auto added = std::span(chat->chat_list).subspan(std::min(_shown, chat->chat_list.size()));
    if (!_unsent.empty() && std::ranges::any_of(added, &PersonMsgVo::isOwn)) {
        // The input is emptied only if it still holds the returned line, so anything typed since
        // then stays.
        if (getText("hedit_input") == _unsent) setText("hedit_input", "");
        _unsent.clear();
    }
    refresh();
}

void EmailPersonMsgView::onClickSend() {
    const PersonMsgListVo* chat = conversation();
    const std::string words = getText("hedit_input");
    // If the mailbox turns the message down, the input keeps its words.
    if (!chat || !mailbox().sendPersonMsg(words, chat->chat_id)) return;
    _unsent = words;
    setText("hedit_input", "");
    get<nx::EditBox>("hedit_input").startEditing();  // for the next line
    // The wait starts anew with each line, or an earlier timer could give the newer one back too
    // soon.
    clearAllTimer();
    after(ECHO_WAIT, [this] { giveBackUnsent(); });
}

void EmailPersonMsgView::giveBackUnsent() {
    // Words already being typed take precedence. _unsent stays set, so a late echo can still take
    // the line out again.
    if (getText("hedit_input").empty()) setText("hedit_input", _unsent);
}

}  // namespace corvanth
