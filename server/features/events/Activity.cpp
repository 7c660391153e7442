/*
 * Keeps what the events share: the first day of a run, the line in the client's list and the
 * mailing of awards. A run is told apart by its first day alone, so an event is due anew once the
 * day worked out from the calendar passes the one it holds.
 */
#include "server/features/events/Activity.h"

#include <map>

#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/mail/Post.h"

namespace corvanth {

Activity::Activity(Player& player, const ActivityRow& row)
    : _player(player), _row(row), _firstDay(firstDayOfRun(player.world, row)) {}

pt_yunying_info Activity::describe() const {
    const Calendar& calendar = _player.world.calendar;
    return {.id = _row.key,
            .type = _row.type,
            .name = _row.name.id,
            .start_time = _row.days ? calendar.startOf(_firstDay) : 0,
            .end_time = _row.days ? calendar.startOf(_firstDay + _row.days) : 0,
            .state = ActivityDefine::Start,
            .panel_id = _row.panel,
            .order = _row.order,
            .num = redCount(),
            .desc = _row.desc.id,
            .time_place = _row.time_place,
            .time_colour = _row.time_colour};
}

bool Activity::isDueAnew() const { return firstDayOfRun(_player.world, _row) > _firstDay; }

void Activity::claim(int) { throw Refusal{REFUSED::BAD_REQUEST}; }

// With 7 days a run and 17 days open, 17 % 7 = 3, so the run began three days ago. Zero days means
// one run without end; testing for it also avoids a division by zero.
int firstDayOfRun(World& world, const ActivityRow& row) {
    const int daysOpen = world.calendar.daysOpen();
    return world.calendar.day() - (row.days ? daysOpen % row.days : daysOpen);
}

void mailAwards(Player& player, const ActivityRow& row, const Awards& awards) {
    if (awards.empty() || player.isLord()) return;
    const std::string name = content(player.world).text(row.name);
    sendMail(player, {.tid = MAIL::EVENT_AWARD, .params = {name, name}, .attachments = summed(awards)});
}

KEPT_KIND(Activity)

}  // namespace corvanth
