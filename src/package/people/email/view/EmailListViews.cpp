/*
 * Supplies the rows and the opening action for the mail lists that hold letters and conversations.
 * Each getLines builds its rows afresh from the EmailModel, and openMail passes a row's id on to
 * the mailbox. The gift and conversation lists also decide for themselves which ids reading all
 * takes in.
 */
#include "package/people/email/view/EmailListViews.h"

#include "package/people/email/EmailController.h"

namespace corvanth {

std::vector<MailLine> GiftMailListPage::getLines() const {
    std::vector<MailLine> lines;
    for (const MsgListVo& row : model<EmailModel>().getMailList(_kind)) lines.push_back(MailLine::ofMail(_kind, row));
    return lines;
}

void GiftMailListPage::openMail(int id) {
    // Any kind but MSG_SYS takes the activity way, which holds while the subclasses pass only
    // MSG_SYS and MSG_ACTIVITY.
    _kind == EmailDefine::MSG_SYS ? mailbox().openSysMsg(id) : mailbox().openActivityMsg(id);
}

bool GiftMailListPage::offersReadAll() const {
    // A reward count above 0 is enough, even where the base page would offer nothing.
    return EmailListPage::offersReadAll() || mailbox().getRewardNum(_kind) > 0;
}

std::vector<int> GiftMailListPage::getIdsToRead() const {
    // A mail already read still counts while it has a gift, or reading all would pass over its
    // attachments.
    return idsOf([](const MailLine& line) { return line.isUnread || line.hasGift; });
}

// The mailbox asks again for what it holds, and an empty list is only asked for when it opens.
void EmailActivityListView::catchUp() {
    if (getLines().empty()) mailbox().CSRequestMailList(_kind);
}

std::vector<MailLine> EmailUnionListView::getLines() const {
    std::vector<MailLine> lines;
    for (const UnionMsgListVo& row : model<EmailModel>().getMailList(_kind))
        lines.push_back(MailLine::ofUnionMail(row));
    return lines;
}

void EmailUnionListView::openMail(int id) { mailbox().openUnionMsg(id); }

std::vector<MailLine> EmailPersonMsgListView::getLines() const {
    std::vector<MailLine> lines;
    for (const PersonMsgListVo& chat : model<EmailModel>().getConversations())
        lines.push_back(MailLine::ofConversation(chat));
    return lines;
}

void EmailPersonMsgListView::openMail(int id) {
    // The row is known by chat_id but the mailbox opens by player_id, hence the search. An id that
    // is no longer held opens nothing.
    for (const PersonMsgListVo& chat : model<EmailModel>().getConversations())
        if (chat.chat_id == id) return mailbox().openPersonMsg(chat.player_id);
}

std::vector<int> EmailPersonMsgListView::getIdsToRead() const {
    // Every listed conversation is taken, whether unread or not.
    return idsOf([](const MailLine&) { return true; });
}

}  // namespace corvanth
