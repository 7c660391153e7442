// How many of an item the player holds.
#pragma once

#include "core/GameMode.h"
#include "package/goods/bag/model/BagModel.h"

namespace corvanth {

inline int inBag(int tid) { return model<BagModel>().getBagItemNumByTID(tid).num; }

}  // namespace corvanth
