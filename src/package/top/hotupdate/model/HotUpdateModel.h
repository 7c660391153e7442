// The update keeps no state of its own here; the installed version is the controller's.
#pragma once

#include "core/mvc/BaseModel.h"

namespace corvanth {

class HotUpdateModel : public BaseModel {};

}  // namespace corvanth
