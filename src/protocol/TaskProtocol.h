// Main, daily and story tasks, and the new player's guide.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_TASK_INFO {
    static constexpr PacketID ID{24001};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // 1 main tasks, 2 daily tasks
};

struct SC_MAIN_TASK_INFO {
    static constexpr PacketID ID{24002};
    std::vector<pt_task_data> task_list;
};

struct SC_DAILY_TASK_INFO {
    static constexpr PacketID ID{24003};
    int16 activeness;                             // activity points
    std::vector<pt_activeness_award> award_list;  // activity point awards
    std::vector<pt_task_data> task_list;
};

struct SC_UPDATE_MAIN_TASK {
    static constexpr PacketID ID{24004};
    std::vector<pt_task_data> add_list;
    std::vector<pt_task_data> update_list;
    std::vector<int32> delete_list;
};

struct CS_SUBMIT_TASK {
    static constexpr PacketID ID{24006};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int8 type;  // 1 main task, 2 daily task
    int32 task_id;
};

struct CS_GET_ACTIVENESS_AWARD {
    static constexpr PacketID ID{24007};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int8 id;  // box id
};

struct CS_GUIDE_INFO {
    static constexpr PacketID ID{24010};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GUIDE_INFO {
    static constexpr PacketID ID{24011};
    std::vector<int32> idList;  // the guide entries that are finished
};

struct CS_GUIDE_COMPLETE {
    static constexpr PacketID ID{24012};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_STORY_TASK_INFO {
    static constexpr PacketID ID{24013};
    int32 task_id;
    int32 max_chapter;
    int32 lvl_limit;
    int8 state;  // 1 not done, 2 done and not handed in, 3 handed in, 4 level too low, not open
    std::vector<pt_task_data> task_list;  // the chapter's tasks
};

struct CS_SUBMIT_STORY_TASK {
    static constexpr PacketID ID{24014};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 task_id;
};

struct SC_SUBMIT_STORY_TASK {
    static constexpr PacketID ID{24015};
    int8 res;
    int32 task_id;
};

struct CS_GUIDE_DETAIL {
    static constexpr PacketID ID{24016};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
    int32 sub_id;  // guide sub-step id
};

}  // namespace corvanth
