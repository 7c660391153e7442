// What a page hears about its event. Only the list of its own kind is filled.
#pragma once

#include "package/top/activity/model/vo/ActivityExchangeVo.h"
#include "package/top/activity/model/vo/ActivityProgressVo.h"
#include "package/top/activity/model/vo/ActivityWeekVo.h"

namespace corvanth {

struct ActivityDataList {
    int id = 0;
    ProgressList voList = {};
    std::vector<ActivityWeekVo> cards = {};
    std::vector<ActivityExchangeVo> offers = {};
};

}  // namespace corvanth
