// The codecs of the messages of BuffProtocol.h.
#include "protocol/BuffProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(BuffProtocol, SC_BUFF_LIST, SC_BUFF_UPDATE, SC_BUFF_REMOVE)
