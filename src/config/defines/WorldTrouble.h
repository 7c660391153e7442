// Why nobody can play in a saved world: the `code` of SC_ACCOUNT_LOGIN.
#pragma once

namespace corvanth {

enum WorldTrouble { WORLD_NEEDS_LATER_GAME = 11, WORLD_BEGINS_ANEW, WORLD_CANNOT_BE_SAVED, WORLD_HAS_NO_FOLDER };

}  // namespace corvanth
