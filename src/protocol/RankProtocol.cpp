// The codecs of the messages of RankProtocol.h.
#include "protocol/RankProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(RankProtocol, CS_PLAYER_RANK_LIST, SC_PLAYER_RANK_LIST, CS_GUILD_RANK_LIST, SC_GUILD_RANK_LIST,
                  SC_RANK_UPDATE, CS_RANK_PANEL, SC_RANK_PANEL, CS_GUILD_MEMBER_RANK_LIST, SC_GUILD_MEMBER_RANK_LIST,
                  SC_MEMBER_RANK_UPDATE)
