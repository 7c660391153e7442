/*
 * Keeps the latest messages of each chat room and passes new ones on. A room is a channel, for the
 * guild channels together with the guild. Posting numbers a message, stores it and sends it to the
 * online players who share the room and have not blocked its sender. Lists of the latest and of
 * older messages are cut by one function, which also remembers where the player's page began; the
 * next request for history depends on that.
 */
#include "server/features/chat/Chat.h"

#include <algorithm>
#include <limits>

#include "config/defines/AttributeDefine.h"
#include "config/rows/ChatRows.h"
#include "protocol/ChatProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/Words.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/monarch/BlackList.h"

namespace corvanth {
namespace {

using namespace ChatDefine;

// An upper limit for `tell` that leaves no message out.
constexpr int NEWEST = std::numeric_limits<int>::max();

// Where his last page of history began. The count in a request does not tell it alone, since he misses those whom he
// has blocked.
struct OldestTold {
    // The id of the first message in the last list sent, by channel; 0 after an empty list or
    // before any.
    std::map<CHANNEL, int> ids;
    SAVED(ids)
};

bool isGuilds(CHANNEL channel) { return channel == Union || channel == Union_Sys; }

// The guild's notices pass the black list, since their sender is merely the player they are about.
bool hears(Player& player, CHANNEL channel, const pt_chat_data& message) {
    return channel == Union_Sys || !player.state<BlackList>().players.contains(message.sender_id);
}

}  // namespace

Chat::Key Chat::keyOf(Player& player, CHANNEL channel) {
    // In the other channels the guild stays empty, so that all players meet in one room.
    return {channel, isGuilds(channel) ? player.state<Allegiance>().guild : Id64{}};
}

void Chat::post(Player& sender, CHANNEL channel, const Post& post) { add(keyOf(sender, channel), sender, post); }

void Chat::share(Player& sender, const Post& post) {
    // Needs `this->`, because the parameter hides the method of the same name.
    this->post(sender, sender.state<Allegiance>().guild ? Union : Country, post);
}

// The guild is given and not read from `about`, so a notice can also reach a guild that he is no
// longer in.
void Chat::feed(Id64 guild, Player& about, const Post& post) { add({Union_Sys, guild}, about, post); }

void Chat::add(const Key& key, Player& sender, const Post& post) {
    const CHANNEL channel = key.first;
    // Without this, all players without a guild would share a room under the empty id.
    if (isGuilds(channel) && !key.second) return;
    Room& room = _rooms[key];
    const King& king = sender.state<King>();
    const Allegiance& side = sender.state<Allegiance>();
    // Ids begin at 1 in each room and go on rising when old messages are dropped, so 0 can stand
    // for "before everything".
    const pt_chat_data message{.id = ++room.lastId,
                               .type = post.type,
                               .sender_id = sender.id,
                               .sender_name = sender.name,
                               .sender_vip = king.get(KING_VIP_LEVEL),
                               .sender_head = king.get(KING_HEAD),
                               .sender_union_name = side.name,
                               .sender_union_pos = side.position,
                               .send_time = static_cast<int>(_world.clock.now()),
                               .tid = post.tid,
                               .params = toParams(post.params),
                               .content = post.content};

    room.messages.push_back(message);
    // One message comes in at a time, so dropping one is enough: with a cache_num of 50, the 51st
    // pushes out the first.
    if (std::ssize(room.messages) > content(_world).getConfig<ChatRow>(channel).cache_num) room.messages.pop_front();

    for (const auto& [id, player] : _world.players())
        if (player->isOnline() && keyOf(*player, channel) == key && hears(*player, channel, message))
            player->send(SC_CHAT_LIST{channel, NEW_MESSAGES, {message}});
}

void Chat::hearsay(int tid, const std::vector<std::string>& params, NoticeKind kind) {
    for (const auto& [id, player] : _world.players()) player->send(SC_HEARSAY{tid, kind, toParams(params), ""});
}

void Chat::tellLatest(Player& player, CHANNEL channel) { tell(player, channel, NEW_MESSAGES, NEWEST); }

void Chat::tellOlder(Player& player, CHANNEL channel, int held) {
    // A client that holds nothing gets the newest page, marked as history.
    if (held <= 0) return tell(player, channel, HISTORY, NEWEST);
    const std::deque<pt_chat_data>& messages = _rooms[keyOf(player, channel)].messages;
    // In a room with the ids 11 to 60, a player who holds 20 is taken to begin at messages[30],
    // which is id 41. If blocked senders were left out, his page really began earlier, say at 35,
    // and the smaller number wins. Holding as much as the room or more gives 0, and so an empty
    // list.
    const int behindHeld = held < std::ssize(messages) ? +messages[messages.size() - held].id : 0;
    tell(player, channel, HISTORY, std::min(behindHeld, player.state<OldestTold>().ids[channel]));
}

void Chat::tell(Player& player, CHANNEL channel, ListKind kind, int beforeId) {
    const Room& room = _rooms[keyOf(player, channel)];
    const int most = content(_world).getConfig<ChatRow>(channel).num_limit;
    SC_CHAT_LIST list{channel, kind};
    // Goes from the newest back until the page is full. Blocked messages take no place on it, and
    // the list is turned round afterwards to run from old to new.
    for (auto older = room.messages.rbegin(); older != room.messages.rend() && std::ssize(list.chat_list) < most;
         ++older)
        if (older->id < beforeId && hears(player, channel, *older)) list.chat_list.push_back(*older);
    std::ranges::reverse(list.chat_list);
    player.state<OldestTold>().ids[channel] = list.chat_list.empty() ? 0 : +list.chat_list.front().id;
    player.send(list);
}

KEPT(World, Chat)

KEPT(Player, OldestTold)

}  // namespace corvanth
