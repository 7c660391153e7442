// A report and its row of the list together: what is shared, and what a page needs to show either.
#pragma once

#include "protocol/MailProtocol.h"

namespace corvanth {

// The row gives tid and send_time, the report everything else. Designated initializers must keep
// the declaration order of SC_FIGHT_REPORT_SHARE. A member added there and not set here still
// compiles and silently takes its default.
inline SC_FIGHT_REPORT_SHARE copyOf(const pt_battle_report_data& row, const SC_FIGHT_REPORT& fight) {
    return {.tid = row.tid,
            .sub_type = fight.sub_type,
            .x = fight.x,
            .y = fight.y,
            .get_res = fight.get_res,
            .attack_data = fight.attack_data,
            .defend_data = fight.defend_data,
            .send_time = row.send_time};
}

// The second argument's type picks this overload. More comes from the row here than for a fight:
// map_type, the actor's name and level and the target's level, besides tid and send_time. A pair
// that doesn't belong together would mix two reports unnoticed.
inline SC_SPY_REPORT_SHARE copyOf(const pt_battle_report_data& row, const SC_SPY_REPORT& spy) {
    return {.tid = row.tid,
            .player_id = spy.player_id,
            .name = spy.name,
            .pos_x = spy.pos_x,
            .pos_y = spy.pos_y,
            .beacon_lv = spy.beacon_lv,
            .city_defense = spy.city_defense,
            .max_city_defense = spy.max_city_defense,
            .resource_res = spy.resource_res,
            .hero_list = spy.hero_list,
            .army_list = spy.army_list,
            .help_list = spy.help_list,
            .build_list = spy.build_list,
            .science_list = spy.science_list,
            .map_type = row.map_type,
            .actor_name = row.actor_name,
            .actor_lvl = row.actor_lvl,
            .target_lvl = row.target_lvl,
            .send_time = row.send_time};
}

}  // namespace corvanth
