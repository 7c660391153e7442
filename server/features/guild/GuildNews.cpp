/*
 * Keeps an alliance's news and its message board, two lists that share one id counter and one
 * limit. New entries go through keep and are sent singly to all members, while tellNews and
 * tellBoard send a whole list to one member.
 */
#include "server/features/guild/GuildNews.h"

#include "server/Saving.h"
#include "server/Words.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/king/King.h"

namespace corvanth {
namespace {

constexpr std::size_t KEPT = 50;
constexpr int FROM_A_PLAYER = 1;

template <class Entry>
const Entry& keep(std::vector<Entry>& list, Entry entry) {
    // The 51st entry pushes out the first, so a list stays at 50. Testing for equality is enough,
    // as entries are added one at a time.
    if (list.size() == KEPT) list.erase(list.begin());
    return list.emplace_back(std::move(entry));
}

}  // namespace

void GuildNews::add(int type, const std::vector<std::string>& params) {
    // As the counter is shared, ids in one list can have gaps: news 7 may be followed by message 8
    // and news 9.
    pt_guild_dynamic_data entry{++_lastId, type, _guild.world.clock.seconds(), toParams(params)};
    _guild.sendAll(SC_GUILD_DYNAMIC{.dynamic_list = {keep(_news, std::move(entry))}});
}

// Blank or overlong texts are not caught here; the caller checks them.
void GuildNews::post(Player& sender, const std::string& text) {
    const King& king = sender.state<King>();
    _guild.sendAll(SC_UPDATE_GUILD_ALL_MSG{keep(_board, {.id = ++_lastId,
                                                         .sender_id = sender.id,
                                                         .sender_name = sender.name,
                                                         .sender_vip = king.get(KING_VIP_LEVEL),
                                                         .sender_head = king.get(KING_HEAD),
                                                         .send_time = _guild.world.clock.seconds(),
                                                         .content = text,
                                                         .source = FROM_A_PLAYER})});
    _guild.world.announce(Deed::GuildMessagePosted{sender, _guild});
}

void GuildNews::tellNews(Player& member) const { member.send(SC_GUILD_DYNAMIC{.dynamic_list = _news}); }
void GuildNews::tellBoard(Player& member) const { member.send(SC_GUILD_ALL_MSG_LIST{_board}); }

KEPT(Guild, GuildNews)

}  // namespace corvanth
