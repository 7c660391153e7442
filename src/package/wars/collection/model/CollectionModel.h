// The bookmarks themselves are MiniProgramModel's.
#pragma once

#include "core/mvc/BaseModel.h"

namespace corvanth {

class CollectionModel : public BaseModel {};

}  // namespace corvanth
