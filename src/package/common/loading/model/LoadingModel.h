// Loading screens keep nothing.
#pragma once

#include "core/mvc/BaseModel.h"

namespace corvanth {

class LoadingModel : public BaseModel {};

}  // namespace corvanth
