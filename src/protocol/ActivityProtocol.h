// Timed events and welfare pages. An id that says no more is the event's.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_ACTIVITY_YUNYING_LIST {
    static constexpr PacketID ID{26001};
    std::vector<pt_yunying_info> list;
};

struct SC_ACTIVITY_YUNYING_UPDATE {
    static constexpr PacketID ID{26002};
    std::vector<pt_yunying_info> list;  // operated events added or changed
};

struct SC_ACTIVITY_YUNYING_DELETE {
    static constexpr PacketID ID{26003};
    std::vector<pt_attr> list;  // events to remove: in each record type holds the event id and value the event's kind
};

struct CS_ACTIVITY_YUNYING_THEME_INFO {
    static constexpr PacketID ID{26004};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_ACTIVITY_YUNYING_PROGRESS_INFO {
    static constexpr PacketID ID{26005};
    int32 id;
    int8 type;  // 1 event, 2 welfare
    std::vector<pt_yunying_progress_common> list;
};

struct CS_ACTIVITY_YUNYING_AWARD {
    static constexpr PacketID ID{26006};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 yunying_id;  // event id
    int32 item_id;     // entry id
};

struct SC_ACTIVITY_YUNYING_PROGRESS_UPDATE {
    static constexpr PacketID ID{26007};
    int32 id;
    int8 type;  // 1 event, 2 welfare
    std::vector<pt_yunying_progress_common> list;
};

struct CS_GROWTH_FUND_BUY {
    static constexpr PacketID ID{26201};
};

struct SC_GROWTH_FUND_BUY_STATE {
    static constexpr PacketID ID{26202};
    int32 id;
    int8 state;     // 0 not bought, 1 bought
    int8 need_vip;  // VIP level needed
    int16 price;
};

struct SC_WEEK_MONTH_DATA {
    static constexpr PacketID ID{26203};
    int32 id;
    std::vector<pt_week_month_info> list;
};

struct SC_WEEK_MONTH_UPDATE {
    static constexpr PacketID ID{26204};
    int32 id;
    std::vector<pt_week_month_info> list;
};

struct CS_WEEK_MONTH_AWARD {
    static constexpr PacketID ID{26205};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 item_id;  // card id
};

struct SC_MONARCH_INFO {
    static constexpr PacketID ID{26206};
    int32 point;
    int16 stage;
    int32 stage_time;                 // end time of the current stage
    std::vector<int32> list;          // the stage ids in contest order
    std::vector<int32> point_list;    // points needed for the stage's three awards
    std::vector<pt_item> award_list;  // awards of the stage (three)
};

struct CS_MONARCH_RANK_HISTORY {
    static constexpr PacketID ID{26207};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_MONARCH_RANK_HISTORY {
    static constexpr PacketID ID{26208};
    std::vector<pt_monarch_history_rank_info> list;
};

struct CS_MONARCH_STAGE_RANK {
    static constexpr PacketID ID{26209};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_MONARCH_STAGE_RANK {
    static constexpr PacketID ID{26210};
    std::vector<pt_monarch_stage_rank_info> list;
    std::vector<int32> my_list;
};

struct CS_MONARCH_RANK {
    static constexpr PacketID ID{26211};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_MONARCH_RANK {
    static constexpr PacketID ID{26212};
    std::vector<pt_monarch_rank_info> list;
};

struct SC_MONARCH_UPDATE_POINT {
    static constexpr PacketID ID{26213};
    int32 point;
};

struct CS_MY_MONARCH_RANK {
    static constexpr PacketID ID{26214};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_MY_MONARCH_RANK {
    static constexpr PacketID ID{26215};
    std::vector<int32> my_list;  // own rank per stage
    pt_monarch_rank_info list;   // own ranking entry (one record, not a list)
};

struct SC_OPEN_SERVER_RECHARGE {
    static constexpr PacketID ID{26216};
    int32 id;         // entry id
    int32 ui_type;    // layout kind of the page
    int32 cost;       // pack value in gold
    int32 gift_name;  // pack name (text id)
    int8 state;       // 0 cannot be claimed, 1 can be claimed, 2 claimed
    int32 amount;     // yuan to pay in all
    std::vector<pt_item> award_list;
    std::vector<pt_attr> jump;  // go-to links: type the link id, value its parameter
};

struct CS_OPEN_SERVER_CHARGE_AWARD {
    static constexpr PacketID ID{26217};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 id;  // entry id
};

struct SC_KING_ROAD_DATA {
    static constexpr PacketID ID{26250};
    int32 id;
    int32 item_id;
    int32 language;  // hint text id
    int32 rewarded;  // when the box can be claimed
    int8 state;      // 0 not claimed, 1 claimed
    int16 count;
    int16 max_count;
    std::vector<pt_king_road_day_data> day_list;
};

struct CS_KING_ROAD_AWARD {
    static constexpr PacketID ID{26251};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 id;
    int8 day;
    int8 mission;  // task tab
    int32 task;
};

struct SC_KING_ROAD_TASK_UPDATE {
    static constexpr PacketID ID{26252};
    int32 id;
    int16 count;
    int8 day;
    int8 mission;                     // task tab
    pt_yunying_progress_common task;  // the task entry that changed (one record)
};

struct CS_KING_ROAD_BOX_AWARD {
    static constexpr PacketID ID{26253};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 id;
};

struct SC_KING_ROAD_BOX_AWARD {
    static constexpr PacketID ID{26254};
    int32 id;
    int8 res;
};

struct CS_RISING_AWARD {
    static constexpr PacketID ID{26260};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_RISING_AWARD {
    static constexpr PacketID ID{26261};
    int32 id;
    std::vector<pt_rising_award_data> common_award;  // ordinary awards
    std::vector<pt_rising_award_data> high_award;
    std::vector<pt_item> raffle_draw_award;
    int32 raffle_draw_item;        // lottery item
    int16 unlock_high_award_cost;  // yuan
    int16 buy_level_cost;          // gold
    int16 buy_exp_cost;            // gold for ten points
    std::vector<pt_item> unlock_award;
    pt_item extra_award;
    std::string goods_id;  // goods id of the direct purchase
};

struct SC_RISING_DATA {
    static constexpr PacketID ID{26262};
    int32 id;
    int16 level;
    int32 exp;      // experience in the current level
    int32 max_exp;  // experience needed for the current level
    int32 type;     // 1 ordinary, 2 premium
    std::vector<pt_rising_task_data> today_task;
    int8 refresh_time;  // refreshes used
    int8 max_refresh_time;
    int16 refresh_cost;
};

struct CS_UNLOCK_HIGH_AWARD {
    static constexpr PacketID ID{26263};
    int32 id;
};

struct CS_BUY_LEVEL {
    static constexpr PacketID ID{26264};
    int32 id;
    int8 type;    // 1 buy levels, 2 buy points
    int16 value;  // levels or points
};

struct CS_REFRESH_TASK {
    static constexpr PacketID ID{26265};
    int32 id;
};

struct CS_RAFFLE_DRAW {
    static constexpr PacketID ID{26266};
    int32 id;
};

struct SC_RAFFLE_DRAW {
    static constexpr PacketID ID{26267};
    int32 id;
    std::vector<pt_item> raffle_draw_award;
    int8 res;
};

struct CS_EXCHANGE_INFO {
    static constexpr PacketID ID{26268};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_EXCHANGE_INFO {
    static constexpr PacketID ID{26269};
    int32 id;
    std::vector<pt_exchange_item> exchange_list;
};

struct CS_ACTIVITY_EXCHANGE {
    static constexpr PacketID ID{26270};
    int32 id;
    int32 exchange_id;
    int32 num;  // number to exchange
};

struct CS_EXCHANGE_WARN {
    static constexpr PacketID ID{26271};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
    int32 exchange_id;
    int32 is_warn;  // remind: 1 yes, 2 no
};

struct SC_UPDATE_EXCHANGE_INFO {
    static constexpr PacketID ID{26272};
    int32 id;
    std::vector<pt_exchange_item> exchange_list;  // exchange entries that changed
};

struct CS_ACTIVATION_CODE_EXCHANGE {
    static constexpr PacketID ID{26273};
    static constexpr auto KIND = RequestKind::CLAIMS;
    std::string code_id;  // gift code
};

struct SC_ACTIVATION_CODE_EXCHANGE {
    static constexpr PacketID ID{26274};
    int32 state;  // 0 success, 1 wrong code, 2 code already used, 3 code expired, 4 too many attempts, 5 claim limit
                  // reached
};

struct SC_RESCUE_INFO {
    static constexpr PacketID ID{26275};
    int32 id;
    int32 count;  // monsters killed
    std::vector<pt_rescue_award_info> list;
};

struct CS_RESCUE_PLAYER_RANK {
    static constexpr PacketID ID{26276};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_RESCUE_PLAYER_RANK {
    static constexpr PacketID ID{26277};
    int32 id;
    std::vector<pt_rescue_rank_info> rank_list;
    int32 my_rank;
};

struct CS_RESCUE_GUILD_RANK {
    static constexpr PacketID ID{26278};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_RESCUE_GUILD_RANK {
    static constexpr PacketID ID{26279};
    int32 id;
    std::vector<pt_rescue_rank_info> rank_list;
};

struct CS_RESCUE_GAIN_REWARD {
    static constexpr PacketID ID{26280};
    static constexpr auto KIND = RequestKind::FREE;  // it has no reply: each tap asks again until the box is open
    int32 id;
    int16 reward_id;
};

struct CS_RESCUE_GAIN_REWARD_LIST {
    static constexpr PacketID ID{26282};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_RESCUE_GAIN_REWARD_LIST {
    static constexpr PacketID ID{26283};
    int32 id;
    std::vector<pt_rescue_rank_reward_info> list;  // box awards
};

struct CS_RESCUE_RANK_REWARD {
    static constexpr PacketID ID{26284};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_RESCUE_RANK_REWARD {
    static constexpr PacketID ID{26285};
    int32 id;
    std::vector<pt_rescue_rank_reward_info> list;        // personal ranking awards
    std::vector<pt_rescue_rank_reward_info> guild_list;  // alliance ranking awards
};

}  // namespace corvanth
