// No ranking outlives the screen that asked for it.
#pragma once

#include "core/mvc/BaseModel.h"

namespace corvanth {

class RankModel : public BaseModel {};

}  // namespace corvanth
