// The private conversation with one player. Until the server has told of it, it stays empty.
#pragma once

#include <string>

#include "package/people/email/view/EmailPage.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct MailChange;
struct PersonMsgListVo;

class EmailPersonMsgView : public EmailPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_personmsg.ui";

    void active(Id64 player);
    void deactive() override;
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    const PersonMsgListVo* conversation() const;
    void markRead() const;
    void refresh();
    void onUpdateMail(const MailChange& change);
    void onClickSend();
    void giveBackUnsent();

    Id64 _player;
    std::size_t _shown = 0;  // messages
    std::string _unsent;     // until the server sends it back
};

}  // namespace corvanth
