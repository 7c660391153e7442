// The bag, and everything that is sold.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_PACKAGE_DATA {
    static constexpr PacketID ID{14001};
    int8 package_type;  // bag kind (1 the bag)
    std::vector<pt_item> item_list;
};

struct SC_PACKAGE_UPDATE {
    static constexpr PacketID ID{14002};
    int8 package_type;  // bag kind (1 the bag)
    std::vector<pt_item> add_item_list;
    std::vector<pt_item> update_item_list;
    std::vector<int32> delete_item_list;
};

struct CS_USC_BY_TID {
    static constexpr PacketID ID{14003};
    int32 tid;
    int32 num;
};

struct CS_USC_BY_ID {
    static constexpr PacketID ID{14007};
    int32 id;  // item id
    int32 num;
};

struct SC_OPEN_GIFT {
    static constexpr PacketID ID{14004};
    int32 tid;                       // template id of the gift opened
    std::vector<pt_item> item_list;  // items received
};

struct CS_OPTIONAL_GIFT {
    static constexpr PacketID ID{14006};
    int32 id;   // unique id of the gift item
    int32 tid;  // template id of the chosen item
    int32 num;
};

struct CS_USC_ALL {
    static constexpr PacketID ID{14008};
    int8 use_source;   // where the use comes from
    int8 source_type;  // resource kind used
};

struct CS_SHOP_INFO {
    static constexpr PacketID ID{14010};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_SHOP_INFO {
    static constexpr PacketID ID{14011};
    std::vector<pt_shop_item> item_list;
};

struct CS_SHOP_BUY {
    static constexpr PacketID ID{14012};
    int8 type;
    int8 id;
    int32 num;
};

struct SC_SHOP_BUY {
    static constexpr PacketID ID{14013};
    int8 type;
    int32 tid;  // item template id bought
    int32 num;
    int8 res;
};

struct SC_MERCHANT_PANEL {
    static constexpr PacketID ID{14014};
    int8 refresh_time;  // refreshes used
    int8 max_refresh;
    int8 free_time;                                    // free refreshes used
    int8 max_free;                                     // maximum free refreshes
    int32 left_time;                                   // when the merchant leaves
    int32 is_titel;                                    // show the title: 1 yes, 0 no
    std::vector<pt_merchant_item> merchant_item_list;  // goods of the travelling merchant
};

struct CS_MERCHANT_BUY {
    static constexpr PacketID ID{14015};
    int8 id;
};

struct SC_MERCHANT_BUY {
    static constexpr PacketID ID{14016};
    int32 tid;  // item template id bought
    int8 res;
};

struct CS_MERCHANT_REFRESH {
    static constexpr PacketID ID{14017};
};

struct SC_MERCHANT_REFRESH {
    static constexpr PacketID ID{14018};
    int8 res;
};

struct CS_SUPER_GIFT_INFO {
    static constexpr PacketID ID{14019};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_SUPER_GIFT_INFO {
    static constexpr PacketID ID{14020};
    int32 end_time;  // end of the current offer
    std::vector<pt_super_gift_item> super_gift_list;
};

struct CS_SUPER_GIFT_BUY {
    static constexpr PacketID ID{14021};
    int8 id;      // slot id
    int16 award;  // the pack's id in gift_data
};

struct SC_SUPER_GIFT_BUY {
    static constexpr PacketID ID{14022};
    std::vector<pt_super_gift_item> super_gift_list;  // value packs after the purchase
    int8 res;
};

struct CS_EXCHANGE {
    static constexpr PacketID ID{14023};
    int16 id;
    int16 num;                    // number of exchanges
    std::vector<int32> tid_list;  // template ids of the items to receive
};

struct SC_EXCHANGE {
    static constexpr PacketID ID{14024};
    int8 res;
};

struct CS_SHOP_BUY_AND_USE {
    static constexpr PacketID ID{14025};
    int8 type;
    int8 id;
    int32 num;
};

struct SC_HIDE_GIFT_INFO {
    static constexpr PacketID ID{14026};
    std::vector<pt_hide_gift_data> hide_gift_list;
};

struct SC_UPDATE_HIDE_GIFT {
    static constexpr PacketID ID{14027};
    std::vector<pt_hide_gift_data> add_list;  // hidden packs added
    std::vector<pt_hide_gift_data> del_list;  // hidden packs removed
};

struct CS_HIDE_GIFT_BUY {
    static constexpr PacketID ID{14028};
    int32 id;  // pack id
};

struct CS_PAY_GOODS_LIST {
    static constexpr PacketID ID{14029};
    static constexpr auto KIND = RequestKind::FREE;
    std::string flag;  // goods group key
};

struct SC_PAY_GOODS_LIST {
    static constexpr PacketID ID{14030};
    std::vector<pt_pay_goods_item> list;
};

struct CS_PAY_DATA {
    static constexpr PacketID ID{14031};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_PAY_DATA {
    static constexpr PacketID ID{14032};
    std::vector<pt_pay_info> list;
};

struct CS_VIP_SHOP_INFO {
    static constexpr PacketID ID{14033};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_VIP_SHOP_INFO {
    static constexpr PacketID ID{14034};
    std::vector<pt_vip_shop_item> item_list;  // goods of the VIP shop
};

struct CS_VIP_SHOP_BUY {
    static constexpr PacketID ID{14035};
    int8 id;
    int32 num;
};

struct SC_VIP_SHOP_BUY {
    static constexpr PacketID ID{14036};
    int32 tid;  // item template id bought
    int32 num;
    int8 res;
};

struct CS_DAILY_DEAL_INFO {
    static constexpr PacketID ID{14037};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_DAILY_DEAL_INFO {
    static constexpr PacketID ID{14038};
    std::vector<pt_daily_deal> list;
};

struct CS_DAILY_DEAL_GET {
    static constexpr PacketID ID{14039};
    static constexpr auto KIND = RequestKind::CLAIMS;
};

struct SC_DAILY_DEAL_UPDATE {
    static constexpr PacketID ID{14040};
    std::vector<pt_daily_deal> list;
};

struct CS_GOLD_EXCHANGE_COIN {
    static constexpr PacketID ID{14041};
    int32 num;  // amount of gold to exchange
};

struct SC_GOLD_EXCHANGE_COIN {
    static constexpr PacketID ID{14042};
    int8 res;
};

}  // namespace corvanth
