// All that the feature knows of the player, and its rules. It fires an event when that changes.
#pragma once

#include "core/mvc/BaseModel.h"

namespace corvanth {

class ExampleModel : public BaseModel {};

}  // namespace corvanth
