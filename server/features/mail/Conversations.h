// A player's private conversations. Each side has its own copy, so that one may delete what the other keeps.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "protocol/MailProtocol.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

namespace Deed {
struct Wrote {
    Player &player, &reader;
};
}  // namespace Deed

class Conversations {
public:
    explicit Conversations(Player& player) : _player(player) {}

    // What the player asks for; all of them may refuse.
    int openWith(Player& other);  // gives its id
    void write(int chat, const std::string& words);
    void read(const std::vector<int32>& chats);
    void remove(const std::vector<int32>& chats);

    void tellNextPage();
    void forgetPages() { _told.clear(); }
    pt_mail_list_data status() const;

private:
    pt_conversation_data& with(const Player& other);
    void add(pt_conversation_data& chat, const pt_msg_chat_data& message);
    std::vector<pt_conversation_data> handOut(const std::vector<int32>& chats);
    void tellChanged(const std::vector<int32>& chats);

    Player& _player;
    std::map<int, pt_conversation_data> _chats;  // by id
    std::set<int> _told;
    SAVED(_chats, _told)
};

}  // namespace corvanth
