/*
 * Stores the server's count as it comes; getCurNum caps it at the target.
 */
#include "package/top/task/model/vo/TaskRecord.h"

#include "protocol/ProtocolType.h"

namespace corvanth {

void TaskRecord::updateServerData(const pt_task_data& entry) {
    _state = entry.state;
    _curNum = entry.count;
}

}  // namespace corvanth
