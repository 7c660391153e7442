// A chapter of the story, or one of its tasks.
#pragma once

#include "package/top/task/model/vo/TaskRecord.h"

namespace corvanth {

class StoryTaskVo : public TaskRecord {
public:
    using Row = StoryTaskRow;
    StoryTaskVo() = default;  // before the first chapter
    explicit StoryTaskVo(const Row& row) : TaskRecord(row, row.value), _row(row) {}

    Markup getName() const { return _row.name ? lang(_row.name) : Markup(); }
    Markup getDesStr() const { return _row.des ? lang(_row.des) : Markup(); }
    std::vector<AwardLine> getAwardList() const { return awardsOfTask(_row); }
    bool getIsChapter() const { return _row.type == TaskDefine::CHAPTER; }
    bool getIsLocked() const { return getState() == TaskDefine::TASK_STATE::Locked; }
    int getChapterNum() const { return _row.chapter; }
    int getUnlockLv() const { return _row.limit; }

private:
    Row _row;
};

}  // namespace corvanth
