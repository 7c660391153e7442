// The codecs of the messages of VipProtocol.h.
#include "protocol/VipProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(VipProtocol, CS_VIP_INFO, SC_VIP_INFO, CS_VIP_GIFT_BUY, SC_VIP_GIFT_BUY)
