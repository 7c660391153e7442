// How any feature sends a system, activity or alliance mail. It waits for a player who is away.
//
//     sendMail(player, {.tid = MAIL::EVENT_FINAL_RANK, .params = {"3"}, .attachments = row.award});
//     sendMail(player, {.kind = EmailDefine::MSG_UNION, .title = "集结令", .text = escapeMarkup(words), .sender =
//     name});
//
// Templates are rows of mail_config; config/defines/EmailDefine.h names them and their parameters.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "config/defines/EmailDefine.h"
#include "protocol/MailProtocol.h"
#include "server/features/bag/Awards.h"

namespace corvanth {

class Player;

struct Mail {
    int tid = MAIL::OWN_TEXTS;
    std::vector<std::string> params = {};
    Awards attachments = {};

    // Without a template, which would say all this. The text is markup.
    int kind = EmailDefine::MSG_SYS;
    std::string title = {}, text = {}, sender = {};

    std::map<int, std::string> extras = {};  // of a boss mail, by BossExtra

    // Of alliance mail
    std::vector<std::string> subtitleParams = {};  // where they differ from `params`
    std::vector<pt_guild_msg_player_data> players = {};
    pt_guild_msg_guild_data guild = {};
};

int sendMail(Player& player, Mail mail);  // gives its id

}  // namespace corvanth
