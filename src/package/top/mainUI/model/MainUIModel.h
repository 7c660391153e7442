// Which event buttons the main screen has, and their red counts. It keeps nothing itself.
#pragma once

#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/top/mainUI/model/MainUIDefine.h"

namespace corvanth {

class MainUIModel : public BaseModel {
public:
    std::vector<MAINUI_ACTIVITY_TYPE> getMainUIActivityList() const;
    int getMainUIActivityRedNumById(MAINUI_ACTIVITY_TYPE kind) const;
};

}  // namespace corvanth
