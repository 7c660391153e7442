// The codecs of the messages of SysProtocol.h.
#include "protocol/SysProtocol.h"

#include "protocol/MessageCodec.h"

// Lists the messages by ascending id, 10000 to 10007 and then 10101 to 10107, requests and server
// messages mixed.
CORVANTH_PROTOCOL(SysProtocol, CS_SYS_PING, SC_SYS_PING, CS_SYS_DATE, SC_SYS_DATE, SC_SYS_KICK, SC_LOGIN_LOST,
                  CS_CHECK_VERSION, SC_CHECK_VERSION, CS_GM_COMMAND, SC_GM_COMMAND, CS_GM_LIST, SC_GM_LIST,
                  SC_SYS_ERROR, CS_UPDATE_BULLETIN, SC_UPDATE_BULLETIN)
