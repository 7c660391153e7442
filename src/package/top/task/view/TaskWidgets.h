// What the task screens share.
#pragma once

#include "core/mvc/Cell.h"
#include "package/common/items/widgets/ProgressRow.h"

namespace corvanth {

class DailyTaskBoxVo;
class TaskRecord;

namespace TaskTexts {
inline constexpr int MAIN = 58052, DAILY = 58053, GO = 14752, CLAIM = 27102;
}

// The count, state and go button of a task, for showProgressRow.
ProgressEntry progressOf(const TaskRecord& task, std::string title);

// The head of a detail dialog.
void showTaskHead(Cell head, const TaskRecord& task, std::string_view name, std::string_view icon);

// Glows while it can be opened.
void showBoxGlow(nx::Widget& picture, const DailyTaskBoxVo& box, float scale);

}  // namespace corvanth
