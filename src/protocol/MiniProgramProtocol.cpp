// The codecs of the messages of MiniProgramProtocol.h.
#include "protocol/MiniProgramProtocol.h"

#include "protocol/MessageCodec.h"

// Hands the header's fourteen message structs, requests and replies alike, to a single macro, in
// the ascending order of their packet numbers.
CORVANTH_PROTOCOL(MiniProgramProtocol, CS_FAVORITE_INFO, SC_FAVORITE, CS_FAVORITE, CS_UPDATE_FAVORITE,
                  CS_DELETE_FAVORITE, CS_BATCH_DELETE_FAVORITE, SC_FAVORITE_RESULT, CS_SHARE_FAVORITE, CS_GET_FORMATION,
                  SC_GET_FORMATION, CS_SAVE_FORMATION, SC_SAVE_FORMATION, CS_GAME_SETTING, SC_GAME_SETTING)
