// The chat: sending by its rules, asking for older messages, and passing the running notices on.
#pragma once

#include <string>

#include "core/mvc/BaseController.h"
#include "package/people/chat/model/ChatModel.h"

namespace corvanth {

struct SC_CHAT_LIST;
struct SC_HEARSAY;

class ChatController : public ControllerOf<ChatModel> {
public:
    void gameStartCallback() override;

    void openEnter() const;                                  // on the page of the channel that the main screen shows
    bool sendContent(int channel, const std::string& text);  // false, with a toast, when it may not go
    void requestMore(int channel);

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onSCChatList(const SC_CHAT_LIST& msg);
    void onSCHearsay(const SC_HEARSAY& msg);
    void onEnterGame();
    void closeGap(const SC_CHAT_LIST& page);
    void onGuildChange();
};

}  // namespace corvanth
