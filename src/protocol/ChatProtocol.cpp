// The codecs of the messages of ChatProtocol.h.
#include "protocol/ChatProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(ChatProtocol, SC_CHAT_LIST, CS_CHAT_SEND, CS_CHAT_REQUEST, SC_HEARSAY)
