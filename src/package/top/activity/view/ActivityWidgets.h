// What the event pages show alike.
#pragma once

#include <functional>

#include "core/mvc/Cell.h"
#include "package/top/activity/model/vo/ActivityProgressVo.h"

namespace corvanth {

// In a ProgressRow of the kit. Its go button closes the windows.
void showActivityProgress(Cell row, const ActivityProgressVo& entry, std::function<void()> claim,
                          std::string note = {});

void openActivityHelp(int activity);
std::string ownTaggedName();  // plain text

}  // namespace corvanth
