// The codecs of the messages of TreasureMapProtocol.h.
#include "protocol/TreasureMapProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(TreasureMapProtocol, CS_TREASURE_MAP_LOOK, CS_TREASURE_MAP_OPEN, SC_TREASURE_MAP_INFO,
                  CS_LUBAN_BOX_LOOK, SC_LUBAN_BOX_LOOK, CS_LUBAN_BOX_CHOOSE, SC_LUBAN_BOX_CHOOSE)
