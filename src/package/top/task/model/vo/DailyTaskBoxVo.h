// One of the boxes that open with the points of the day.
#pragma once

#include <string>
#include <vector>

#include "config/defines/TaskDefine.h"
#include "config/rows/TaskRows.h"

namespace corvanth {

struct pt_activeness_award;

// Joins a config row with the server's state for it. The three state tests compare against single
// values, so at most one of them is true at a time.
class DailyTaskBoxVo {
public:
    using Row = DailyActivityRow;
    explicit DailyTaskBoxVo(const Row& row) : _row(&row) {}

    int getId() const { return _row->key; }
    bool isNoFinish() const { return _state == TaskDefine::TASK_STATE::UnDo; }
    bool isCanGet() const { return _state == TaskDefine::TASK_STATE::FinishNoGet; }
    bool isGeted() const { return _state == TaskDefine::TASK_STATE::Submited; }
    int getTargetActivity() const { return _row->activity; }
    int getBoxTid() const { return _row->item; }
    const std::vector<AwardLine>& getAwardList() const;
    std::string getPicture() const;

    void updateServerData(const pt_activeness_award& entry);

private:
    // Held by pointer and not owned: the row must outlive the box and its copies.
    const Row* _row;
    // Until the server's entry arrives, the box counts as unfinished and can't be claimed.
    int _state = TaskDefine::TASK_STATE::UnDo;
};

}  // namespace corvanth
