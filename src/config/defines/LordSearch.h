// The search by which tasks lead to a first foe. The search screen does not offer it.
#pragma once

#include "config/defines/WorldDefine.h"

namespace corvanth::SceneDefine::Search_Type {

inline constexpr int WEAK_LORD = ALL_MONSTER + 1;

}  // namespace corvanth::SceneDefine::Search_Type
