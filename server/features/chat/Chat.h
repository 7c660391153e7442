// The chat's channels with their latest messages, and the notices that run over everybody's screen.
//
//     world.state<Chat>().post(player, ChatDefine::Union, {.type = ChatDefine::UNION_TREASURE, .tid = 1, .params =
//     {...}});
#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "config/defines/ChatDefine.h"
#include "protocol/ProtocolType.h"
#include "server/Saved.h"

namespace corvanth {

class Player;
class World;

class Chat {
public:
    struct Post {
        ChatDefine::TYPE type = ChatDefine::NORMAL;
        int tid = 0;  // a text with its parameters, or 0 and the content
        std::vector<std::string> params = {};
        std::string content = {};
    };

    explicit Chat(World& world) : _world(world) {}

    void post(Player& sender, ChatDefine::CHANNEL channel, const Post& post);  // an alliance's channels need him in one
    void share(Player& sender, const Post& post);                              // with his alliance, or else with all
    void feed(Id64 guild, Player& about, const Post& post);                    // to the alliance's notices
    void hearsay(int tid, const std::vector<std::string>& params,
                 ChatDefine::NoticeKind kind = ChatDefine::EVENT_NOTICE);

    void tellLatest(Player& player, ChatDefine::CHANNEL channel);
    void tellOlder(Player& player, ChatDefine::CHANNEL channel, int held);

private:
    struct Room {
        std::deque<pt_chat_data> messages;
        int lastId = 0;
    };
    using Key = std::pair<ChatDefine::CHANNEL, Id64>;  // with the alliance, where it has one

    static Key keyOf(Player& player, ChatDefine::CHANNEL channel);
    void add(const Key& key, Player& sender, const Post& post);
    void tell(Player& player, ChatDefine::CHANNEL channel, ChatDefine::ListKind kind, int beforeId);

    World& _world;
    std::map<Key, Room> _rooms;
    SAVED(_rooms)
};

}  // namespace corvanth
