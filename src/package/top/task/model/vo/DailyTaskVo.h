// A daily task. It is never claimed: its progress earns the points that open the day's boxes.
#pragma once

#include "core/utils/PathUtil.h"
#include "package/top/task/model/vo/TaskRecord.h"

namespace corvanth {

class DailyTaskVo : public TaskRecord {
public:
    using Row = DailyTaskRow;
    explicit DailyTaskVo(const Row& row) : TaskRecord(row, row.num), _row(&row) {}

    Markup getName() const { return lang(_row->name); }
    Markup getDes() const { return lang(_row->describe); }
    std::string getIconPath() const { return PathUtil::getTaskItemIcon(_row->icon); }
    int getPerActivity() const { return _row->activity; }
    bool getIsFinished() const { return getCurNum().count == _row->num; }

private:
    const Row* _row;
};

}  // namespace corvanth
