// The codecs of the messages of AccountProtocol.h.
#include "protocol/AccountProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(AccountProtocol, CS_ACCOUNT_LOGIN, SC_ACCOUNT_LOGIN, CS_ACCOUNT_PLAYER_LIST, SC_ACCOUNT_PLAYER_LIST,
                  CS_CREATE_PLAYER, SC_CREATE_PLAYER, CS_ACCOUNT_SELECT_PLAYER, SC_ENTER_GAME, CS_ACCOUNT_RELOGIN)
