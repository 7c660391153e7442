// The test screen keeps nothing.
#pragma once

#include "core/mvc/BaseModel.h"

namespace corvanth {

class TestModel : public BaseModel {};

}  // namespace corvanth
