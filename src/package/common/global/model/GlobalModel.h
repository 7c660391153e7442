// The global feature's records are `gameData()` and `kingData()`; its model has no state of its own.
#pragma once

#include "core/mvc/BaseModel.h"

namespace corvanth {

class GlobalModel : public BaseModel {};

}  // namespace corvanth
