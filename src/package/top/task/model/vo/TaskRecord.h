// What main, daily and story tasks have in common: the server's state and count, and what the row says of them.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "config/Lang.h"
#include "config/defines/TaskDefine.h"
#include "config/rows/TaskRows.h"
#include "package/common/items/model/LinkDefine.h"

namespace corvanth {

struct pt_task_data;

class TaskRecord {
public:
    struct Progress {
        int count = 0, target = 0;
    };

    int getId() const { return _id; }
    int getState() const { return _state; }
    int getOrder() const { return _order; }
    Progress getCurNum() const { return {std::min(_curNum, _maxNum), _maxNum}; }
    bool getIsUndo() const { return _state == TaskDefine::TASK_STATE::UnDo; }
    bool getCanGet() const { return _state == TaskDefine::TASK_STATE::FinishNoGet; }
    bool getIsSubmited() const { return _state == TaskDefine::TASK_STATE::Submited; }

    int getLinkId() const { return _linkId; }  // 0: the task is done in no particular place
    LinkParam getLinkParam() const { return _linkParam.empty() ? LinkParam(0) : LinkParam(_linkParam); }

    void updateServerData(const pt_task_data& entry);

protected:
    TaskRecord() = default;
    TaskRecord(const auto& row, int target)
        : _id(row.key), _maxNum(target), _order(row.sort), _linkId(row.jump), _linkParam(row.parameter) {}

private:
    int _id = 0, _state = 0;
    int _curNum = 0, _maxNum = 0;
    int _order = 0;
    int _linkId = 0;
    std::vector<int> _linkParam;
};

}  // namespace corvanth
