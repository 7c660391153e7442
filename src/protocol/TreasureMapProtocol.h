// Treasure maps and the boxes that hold them.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_TREASURE_MAP_LOOK {
    static constexpr PacketID ID{27001};
    static constexpr auto KIND = RequestKind::FREE;
    int32 item_id;  // unique id of the treasure map item
};

struct CS_TREASURE_MAP_OPEN {
    static constexpr PacketID ID{27003};
    int32 item_id;  // unique id of the treasure map item
};

struct SC_TREASURE_MAP_INFO {
    static constexpr PacketID ID{27004};
    int8 floor;    // task floor
    int8 is_open;  // 0 not opened, 1 opened
    int16 pos_x;
    int16 pos_y;
    int8 type;                // 1 fight monsters, 2 gather, 3 explore
    int8 sub_type;            // resource gathered: 1 wood, 2 food, 3 stone, 4 iron
    int16 finished_duration;  // time done (seconds)
    int16 need_duration;      // gathering time needed
    int8 task_state;          // 0 not running, 1 running
    int16 task_duration;
};

struct CS_LUBAN_BOX_LOOK {
    static constexpr PacketID ID{27005};
    static constexpr auto KIND = RequestKind::FREE;
    int32 item_id;  // unique id of the box item
};

struct SC_LUBAN_BOX_LOOK {
    static constexpr PacketID ID{27006};
    int8 get_nth;  // which treasure map is obtained
    std::vector<pt_item> award_list;
};

struct CS_LUBAN_BOX_CHOOSE {
    static constexpr PacketID ID{27007};
    int32 item_id;     // unique id of the box item
    int8 choose_type;  // 1 treasure map, 2 award
};

struct SC_LUBAN_BOX_CHOOSE {
    static constexpr PacketID ID{27008};
    int8 result;
    int8 choose_type;  // 1 treasure map, 2 award
    std::vector<pt_item> award_list;
};

}  // namespace corvanth
