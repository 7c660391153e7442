// The VIP levels: what each needs, allows and gives.
#pragma once

#include <algorithm>

#include "config/Row.h"

namespace corvanth {

namespace VipDefine {
enum VIP_GIFT_TYPE : int { OWN_GIFT = 1, DAY_GIFT };
enum VIP_PRIVILEGE_PARM_TYPE : int { Percent = 1, Number, Minute, Increase };
// A privilege in percent has the number of the KingAttribute that it raises.
enum Privilege : int { MARCH_QUEUES = 400, FREE_BUILDING = 803, FREE_RESEARCH = 804, SECOND_BUILDER = 807 };
inline constexpr int NOT_BUY = 0;  // today's gift waits
}  // namespace VipDefine

struct VipPrivilege {
    int type = 0;
    TextID name;
    int parm = 0, parm_type = 0;
};
BOOST_DESCRIBE_STRUCT(VipPrivilege, (), (type, name, parm, parm_type))

struct VipIncrease {
    int type = 0;
};
BOOST_DESCRIBE_STRUCT(VipIncrease, (), (type))

struct VipRow {
    static constexpr std::string_view TABLE = "vip_config";
    int key = 0;  // the level, from 0
    int exp = 0;  // all that the next level needs; experience is never used up
    ItemID own_gift;
    int price = 0, discount_price = 0;  // gold: what it is worth, what is paid
    ItemID day_gift;
    int day_price = 0;  // what it is worth
    TextID show;        // what the adviser says of the level's own gift
    int formation_limit = 0;
    std::vector<VipPrivilege> privilege_list;
    std::vector<VipIncrease> increase_list;  // new or raised at this level

    bool gives(int privilege) const { return std::ranges::count(privilege_list, privilege, &VipPrivilege::type) > 0; }
};
BOOST_DESCRIBE_STRUCT(VipRow, (),
                      (exp, own_gift, price, discount_price, day_gift, day_price, show, formation_limit, privilege_list,
                       increase_list))

}  // namespace corvanth
