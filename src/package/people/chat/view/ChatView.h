// The chat: a page for the country and one for the alliance, whose notices can take its list's place.
#pragma once

#include <map>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/people/chat/view/ChatList.h"

namespace corvanth {

struct ChatNews;

class ChatView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/chat.ui";
    void active(int page);  // from 1
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    Cell pageOf(int channel) const;
    void bindPage(int channel);
    void turnTo(int page);
    void onPagerMoved(int page);
    void onChatNewMsg(const ChatNews& news);
    void fillPages();
    void onGuildChange();
    void showGuildPage();
    void showFeed(bool shown);

    std::map<int, ChatList> _lists;  // by channel
    int _page = 1;
    bool _showsFeed = false;
};

}  // namespace corvanth
