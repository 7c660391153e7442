// The codecs of the messages of EquipProtocol.h.
#include "protocol/EquipProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(EquipProtocol, SC_PLAYER_EQUIP_LIST, SC_UPDATE_PLAYER_EQUIP_LIST, CS_EQUIP_OPERATION,
                  CS_EQUIP_ATTR_INHERIT, CS_EQUIP_BATCH_SPLIT, CS_EQUIP_ONE_KEY_LOCK)
