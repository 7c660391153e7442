// The codecs of the messages of MapProtocol.h.
#include "protocol/MapProtocol.h"

#include "protocol/MessageCodec.h"

CORVANTH_PROTOCOL(MapProtocol, CS_MAP_MAINCITY, SC_MAP_MAINCITY, CS_MAP_SCREEN_POS, SC_MAP_SEECITY, SC_MAP_REMOVECITY)
