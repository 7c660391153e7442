/*
 * Runs a mission counted from the player's own first day. Targets are locked until their day
 * comes, and those claimed give points, which set how many items the closing box holds. Deeds move
 * the targets, and each change is sent by itself, while tell() sends the whole calendar. Once the
 * mission's days are past, whatever waits is mailed and the mission is over.
 */
#include "server/features/events/Mission.h"

#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

Mission::Mission(Player& player, const ActivityRow& row)
    : Activity(player, row),
      _rules(content(player.world).getConfig<MissionRow>(row.key)),
      _targets(targetsOf(player, row.key)) {
    _firstDay = player.world.calendar.day();
    // Needs _firstDay, since today() is counted from it.
    openDays();
}

int Mission::today() const { return _player.world.calendar.day() - _firstDay + 1; }

// Summed afresh from the claimed targets, so there is no second total to keep in step with them.
int Mission::points() const {
    int sum = 0;
    for (const Target& target : _targets)
        if (target.state() == ActivityDefine::CLAIMED) sum += target.row().points;
    return sum;
}

bool Mission::isBoxWaiting() const { return !_isBoxTaken && today() >= _rules.box_day && points() > 0; }

void Mission::openDays() {
    for (Target& target : _targets) target.setLocked(target.row().day > today());
}

Awards Mission::unclaimed() const {
    Awards awards = awardsWaiting(_targets);
    // The box counts as one line of its item, with the points as the amount.
    if (isBoxWaiting()) awards.push_back({_rules.box_item, points()});
    return awards;
}

void Mission::tell() const {
    SC_KING_ROAD_DATA data{.id = _row.key,
                           .item_id = _rules.box_item.id,
                           .language = _rules.box_text.id,
                           .rewarded = _player.world.calendar.startOf(_firstDay + _rules.box_day - 1),
                           .state = _isBoxTaken,
                           .count = points()};

    int allPoints = 0;
    for (const Target& target : _targets) {
        const ActivityTargetRow& row = target.row();
        // Fills in the days up to this target's, each with all its pages, so that the lookup below
        // finds its place. A first target of day 3 adds days 1, 2 and 3. Days and pages count from
        // 1.
        while (std::ssize(data.day_list) < row.day) {
            pt_king_road_day_data day{static_cast<int>(data.day_list.size() + 1)};
            for (const TextID& page : _rules.pages)
                day.task_list.push_back({static_cast<int>(day.task_list.size() + 1), page.id});
            data.day_list.push_back(day);
        }
        data.day_list.at(row.day - 1).task_list.at(row.page - 1).task_list.push_back(target.describe());
        allPoints += row.points;
    }
    data.max_count = allPoints;
    _player.send(data);
}

void Mission::tellChange(const Target& target) const {
    _player.send(SC_KING_ROAD_TASK_UPDATE{_row.key, points(), target.row().day, target.row().page, target.describe()});
}

void Mission::claimTask(int day, int page, int task) {
    Target& target = targetAsked(_targets, task);
    // The day and page sent must agree with the row of the task, or the claim is refused.
    refuseUnless(target.row().day == day && target.row().page == page);
    target.claim(_player, SOURCE_KING_ROAD);
    // The box is open already, so what would have gone into it comes at once.
    if (_isBoxTaken) award(_player, {{_rules.box_item, target.row().points}}, SOURCE_KING_ROAD);
    tellChange(target);
}

void Mission::claimBox() {
    refuseUnless(!_isBoxTaken, REFUSED::ALREADY_CLAIMED);
    refuseUnless(isBoxWaiting(), REFUSED::NOT_YET_EARNED);
    // From here on claimTask pays the points of later claims directly as box items.
    _isBoxTaken = true;
    award(_player, {{_rules.box_item, points()}}, SOURCE_KING_ROAD);
    _player.send(SC_KING_ROAD_BOX_AWARD{_row.key, SUCCESS});
}

void Mission::onCounted(const Deed::Counted& deed) {
    for (Target& target : _targets)
        if (target.count(deed)) tellChange(target);
}

void Mission::onNewDay() {
    if (_isOver) return;
    // Unlocks first, so that a finished target whose day has just come is among the awards mailed
    // below.
    openDays();
    // With 7 days the mission ends when today() gives 8. The flag then stops later days from
    // mailing again.
    _isOver = today() > _row.days;
    _isOver ? mailAwards(_player, _row, unclaimed()) : tell();
}

KEPT_KIND(Mission)

}  // namespace corvanth
