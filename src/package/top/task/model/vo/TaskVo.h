// A main task.
#pragma once

#include "core/utils/PathUtil.h"
#include "package/top/task/model/vo/TaskRecord.h"

namespace corvanth {

class TaskVo : public TaskRecord {
public:
    using Row = MainTaskRow;
    // The row's value is the target of the count, and getName passes the same number to the name's
    // text.
    explicit TaskVo(const Row& row) : TaskRecord(row, row.value), _row(&row) {}

    Markup getName() const { return langLoose(_row->name, _row->value); }
    std::string getIconPath() const { return PathUtil::getTaskItemIcon(_row->icon); }
    std::vector<AwardLine> getAwardList() const { return awardsOfTask(*_row); }
    bool getIsRecommend() const { return _row->type == TaskDefine::RECOMMENDED; }

private:
    // Not owned: the row must outlive this task and the copies that getNormalTaskList hands out.
    const Row* _row;
};

}  // namespace corvanth
