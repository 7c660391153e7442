// An event in the server's list.
#pragma once

#include "config/Lang.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// Wraps one record of the server's list and offers no setters, so a changed event comes in as a
// new object in place of the old one. Name and description go through lang at each call, and the
// raw values are not given out.
class ActivityVo {
public:
    explicit ActivityVo(pt_yunying_info info) : _info(std::move(info)) {}

    int getID() const { return _info.id; }
    int getType() const { return _info.type; }
    Markup getName() const { return lang(_info.name); }
    std::int64_t getStartTime() const { return _info.start_time; }
    std::int64_t getEndTime() const { return _info.end_time; }
    int getState() const { return _info.state; }
    int getPanelID() const { return _info.panel_id; }
    int getOrder() const { return _info.order; }
    int getRedNum() const { return _info.num; }
    Markup getTipDes() const { return lang(_info.desc); }
    int getTimePlace() const { return _info.time_place; }
    // An empty colour becomes a grey, so that callers can parse the result without a check.
    std::string getTimeColor() const { return _info.time_colour.empty() ? "#aaaaaa" : _info.time_colour; }
    int getOpenDay() const;  // 1 on the calendar day of its start

private:
    pt_yunying_info _info;
};

}  // namespace corvanth
