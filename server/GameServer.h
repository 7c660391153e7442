// The local game server: one world in memory, spoken to over the real protocol.
#pragma once
