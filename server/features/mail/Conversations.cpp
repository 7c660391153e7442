/*
 * Keeps private conversations, a separate copy for each of the two players, with its own id and
 * unread count. Writing adds the message to both copies. All records go to the client through
 * handOut, which fills in the other player's current name and tag and notes the id in _told, so
 * that paging does not send it again.
 */
#include "server/features/mail/Conversations.h"

#include <algorithm>

#include "server/Saving.h"
#include "server/Words.h"
#include "server/World.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/monarch/BlackList.h"

namespace corvanth {
namespace {

using EmailDefine::MSG_SELF;

constexpr int TEXT_UNWELCOME = 514003, TEXT_TOO_LONG = 514004;
constexpr std::size_t MESSAGES_KEPT = 50;
constexpr int WRITTEN_BY_HAND = 1;

}  // namespace

// Finds the conversation by the other player or starts one, so there is one for each partner.
pt_conversation_data& Conversations::with(const Player& other) {
    for (auto& [id, chat] : _chats)
        if (chat.player_id == other.id) return chat;
    const int id = nextMailId(_player.world);
    pt_conversation_data& chat = _chats[id];
    chat.chat_id = id;
    chat.player_id = other.id;
    chat.create_time = _player.world.clock.seconds();
    return chat;
}

int Conversations::openWith(Player& other) {
    refuseUnless(&other != &_player);
    const int chat = with(other).chat_id;
    // Sent even if the conversation existed, since the client may not have received it yet.
    tellChanged({chat});
    return chat;
}

void Conversations::write(int chat, const std::string& words) {
    World& world = _player.world;
    // All refusals come before the first change, so a refused message appears in neither copy.
    refuseUnless(_chats.contains(chat), TEXT_MAIL_IS_GONE);
    checkNotBlank(words);
    refuseUnless(lengthOf(words) <= EmailDefine::LONGEST_PRIVATE_MESSAGE, TEXT_TOO_LONG);
    Player& reader = world.playerAsked(_chats.at(chat).player_id);
    // The reader's black list counts here, not the writer's.
    refuseUnless(!reader.state<BlackList>().players.contains(_player.id), TEXT_UNWELCOME);

    const King& king = _player.state<King>();
    const pt_msg_chat_data message{.id = nextMailId(world),
                                   .sender_id = _player.id,
                                   .sender_name = _player.name,
                                   .sender_vip = king.get(KING_VIP_LEVEL),
                                   .sender_head = king.get(KING_HEAD),
                                   .send_time = world.clock.seconds(),
                                   .content = words,
                                   .source = WRITTEN_BY_HAND};
    add(_chats.at(chat), message);
    Conversations& theirs = reader.state<Conversations>();
    // The reader's copy has another id, so it is looked up by player; with starts it anew if he
    // never had it or removed it.
    theirs.add(theirs.with(_player), message);
    world.announce(Deed::Wrote{_player, reader});
}

void Conversations::add(pt_conversation_data& chat, const pt_msg_chat_data& message) {
    // The oldest message makes room, so at most 50 remain.
    if (chat.chat_list.size() == MESSAGES_KEPT) chat.chat_list.erase(chat.chat_list.begin());
    chat.chat_list.push_back(message);
    // _player is the owner of this copy: his own message clears his unread count, the other's
    // raises it.
    chat.unread_num = message.sender_id == _player.id ? 0 : chat.unread_num + 1;
    tellChanged({chat.chat_id});
}

// The client reads once more when it closes a conversation, which may be gone by then: no reason to refuse.
void Conversations::read(const std::vector<int32>& chats) {
    std::vector<int32> changed;
    for (int id : chats)
        if (_chats.contains(id) && std::exchange(_chats.at(id).unread_num, 0) > 0) changed.push_back(id);
    if (!changed.empty()) tellChanged(changed);
}

void Conversations::remove(const std::vector<int32>& chats) {
    std::vector<int32> removed;
    for (int id : chats)
        if (_chats.erase(id)) removed.push_back(id);
    refuseUnless(!removed.empty(), TEXT_MAIL_IS_GONE);
    _player.send(SC_DELETE_MAIL{MSG_SELF, removed});
}

pt_mail_list_data Conversations::status() const {
    int unread = 0;
    for (const auto& [id, chat] : _chats) unread += chat.unread_num;
    return {MSG_SELF, !_chats.empty(), unread};
}

// Unread ones come first: the client counts the unread messages of those it holds.
void Conversations::tellNextPage() {
    std::vector<int32> page;
    for (const auto& [id, chat] : _chats)
        if (!_told.contains(id)) page.push_back(id);
    // Within the unread and the read, the higher id of the last message comes first. An empty
    // conversation uses its own id, which comes from the same nextMailId.
    std::ranges::sort(page, std::greater{}, [this](int id) {
        const pt_conversation_data& chat = _chats.at(id);
        return std::pair{chat.unread_num > 0, chat.chat_list.empty() ? id : int{chat.chat_list.back().id}};
    });
    // Cut after sorting, so the first in order fill the page. With nothing left to tell, an empty
    // page is still sent.
    page.resize(std::min(page.size(), MAIL_PAGE));
    _player.send(SC_MSG_PRIVATE_LIST{MSG_SELF, _chats.size(), handOut(page)});
}

void Conversations::tellChanged(const std::vector<int32>& chats) {
    _player.send(SC_UPDATE_PRIVATE_MSG{MSG_SELF, _chats.size(), handOut(chats)});
}

std::vector<pt_conversation_data> Conversations::handOut(const std::vector<int32>& chats) {
    std::vector<pt_conversation_data> records;
    for (int id : chats) {
        // A copy, so the name and tag filled in below are not stored with the conversation and
        // cannot go stale there.
        pt_conversation_data& record = records.emplace_back(_chats.at(id));
        Player& other = _player.world.playerAsked(record.player_id);
        record.player_name = other.name;
        record.guild_title = other.state<Allegiance>().tag;
        _told.insert(id);
    }
    return records;
}

KEPT(Player, Conversations)

}  // namespace corvanth
