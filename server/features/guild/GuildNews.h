// An alliance's news and its message board.
//
//     guild.state<GuildNews>().add(GuildDefine::NEWS_TYPE::JOINED, {player.name});
#pragma once

#include <string>
#include <vector>

#include "protocol/GuildProtocol.h"
#include "server/Saved.h"

namespace corvanth {

class Guild;
class Player;

class GuildNews {
public:
    explicit GuildNews(Guild& guild) : _guild(guild) {}

    void add(int type, const std::vector<std::string>& params = {});
    void post(Player& sender, const std::string& text);

    void tellNews(Player& member) const;
    void tellBoard(Player& member) const;

private:
    Guild& _guild;
    std::vector<pt_guild_dynamic_data> _news;
    std::vector<pt_msg_chat_data> _board;
    int _lastId = 0;
    // A new field that must outlast a restart has to be named here as well. _guild is left out
    // because the constructor binds that reference, whereas the news, the board and the counter
    // can't be had again.
    SAVED(_news, _board, _lastId)
};

}  // namespace corvanth
