// What items may be turned into. No feature reads it.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct ChangeFrom {
    int id = 0;
    int num = 0;
    ItemID tid;
};
BOOST_DESCRIBE_STRUCT(ChangeFrom, (), (id, num, tid))

struct ChangeTo {
    int index = 0;  // goes on from row to row
    int num = 0;
    ItemID tid;
};
BOOST_DESCRIBE_STRUCT(ChangeTo, (), (index, num, tid))

struct ChangeRow {
    static constexpr std::string_view TABLE = "change_config";
    int key = 0;
    int type = 0;
    int num = -1;  // how often; -1 has no limit
    std::vector<ChangeFrom> change_list;
    std::vector<ChangeTo> to_change_list;
};
BOOST_DESCRIBE_STRUCT(ChangeRow, (), (type, num, change_list, to_change_list))

}  // namespace corvanth
