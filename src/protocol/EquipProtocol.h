// The monarch's equipment.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_PLAYER_EQUIP_LIST {
    static constexpr PacketID ID{25001};
    std::vector<pt_equip_data> equip_list;
};

struct SC_UPDATE_PLAYER_EQUIP_LIST {
    static constexpr PacketID ID{25002};
    std::vector<pt_equip_data> add_equip_list;  // equipment added
    std::vector<pt_equip_data> update_equip_list;
    std::vector<int32> delete_equip_list;
};

struct CS_EQUIP_OPERATION {
    static constexpr PacketID ID{25003};
    RequestKind kind() const {
        if (type == 4 || type == 5) return RequestKind::PAYS;
        return type == 3 ? RequestKind::CLAIMS : RequestKind::FREE;
    }
    int8 type;  // 1 put on, 2 take off, 3 dismantle, 4 upgrade, 5 break through, 6 lock
    int32 id;   // equipment id
};

struct CS_EQUIP_ATTR_INHERIT {
    static constexpr PacketID ID{25004};
    int32 target_id;   // id of the receiving equipment
    int8 target_pos;   // skill slot on the receiving equipment
    int32 inherit_id;  // id of the giving equipment
    int8 inherit_pos;  // skill slot on the giving equipment
};

struct CS_EQUIP_BATCH_SPLIT {
    static constexpr PacketID ID{25005};
    std::vector<pt_equip_split_data> list;  // qualities to dismantle
    std::vector<int8> equip_split_pos;      // equipment positions (kinds) to dismantle
};

struct CS_EQUIP_ONE_KEY_LOCK {
    static constexpr PacketID ID{25006};
    static constexpr auto KIND = RequestKind::FREE;
    std::vector<int32> equip_ids;
};

}  // namespace corvanth
