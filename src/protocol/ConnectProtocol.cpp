// The codecs of the messages of ConnectProtocol.h.
#include "protocol/ConnectProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(ConnectProtocol, SC_DISCONNECT, SC_DELAY, CS_CONNECT, SC_CONNECT)
