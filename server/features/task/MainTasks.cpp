/*
 * Offers main tasks as the city grows and earlier tasks are claimed, and sends the client only the
 * differences. findChanges is the centre: it compares current counts with those last told, adds
 * tasks that have become due, and records both as told. Its result must therefore be sent, or the
 * client would miss those changes. Setting _cityLevel to 0 makes it search the table again.
 */
#include "server/features/task/MainTasks.h"

#include <utility>

#include "config/defines/ItemDefine.h"
#include "config/rows/TaskRows.h"
#include "protocol/TaskProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/task/TaskCount.h"

namespace corvanth {

using namespace TaskDefine;

void MainTasks::claim(int id) {
    const MainTaskRow& row = rowAsked<MainTaskRow>(_player.world, id);
    refuseUnless(!_claimed.contains(id), REFUSED::ALREADY_CLAIMED);
    refuseUnless(_offered.contains(id) && describe(row).state == TASK_STATE::FinishNoGet, REFUSED::NOT_YET_EARNED);
    _offered.erase(id);
    _claimed.insert(id);
    // A claim may free tasks that come after this one though the level is the same, so the search
    // has to be forced.
    _cityLevel = 0;
    SC_UPDATE_MAIN_TASK changes = findChanges();
    changes.delete_list = {id};
    _player.send(changes);
    award(_player, awardsOfTask(row), SOURCE_ITEM_TASK);
}

void MainTasks::refresh() {
    const SC_UPDATE_MAIN_TASK changes = findChanges();
    // delete_list needs no test, as claim alone fills it.
    if (!changes.add_list.empty() || !changes.update_list.empty()) _player.send(changes);
}

// The client merges lists into what it holds, and a lost line may have cost it the news of a claim.
void MainTasks::tellAll() {
    if (!_claimed.empty()) _player.send(SC_UPDATE_MAIN_TASK{{}, {}, {_claimed.begin(), _claimed.end()}});
    SC_MAIN_TASK_INFO info;
    for (const auto& [id, count] : _offered)
        info.task_list.push_back(describe(content(_player.world).getConfig<MainTaskRow>(id)));
    _player.send(info);
}

SC_UPDATE_MAIN_TASK MainTasks::findChanges() {
    const auto& rows = content(_player.world).getConfig<MainTaskRow>();
    SC_UPDATE_MAIN_TASK changes;
    for (auto& [id, told] : _offered) {
        const pt_task_data task = describe(rows.require(id));
        // Stores the new count and compares the old one in a single step, so each change is
        // reported once.
        if (std::exchange(told, task.count) != task.count) changes.update_list.push_back(task);
    }
    const int level = _player.state<Feats>().cityLevel();
    // Whether a task is due depends only on the level and the claims, so the table is searched
    // only after one of them has changed. A city level of 0 equals the reset value, and then
    // nothing is offered.
    if (std::exchange(_cityLevel, level) == level) return changes;
    for (const MainTaskRow& row : rows) {
        const bool isDue = row.limit <= level && (!row.after || _claimed.contains(row.after));
        if (!isDue || _offered.contains(row.key) || _claimed.contains(row.key)) continue;
        changes.add_list.push_back(describe(row));
        _offered[row.key] = changes.add_list.back().count;
    }
    return changes;
}

pt_task_data MainTasks::describe(const MainTaskRow& row) const {
    return describeTask(_player.state<Feats>(), Feats::EVER, row, row.value);
}

// Offers whose row is gone are dropped because findChanges requires a row for each. The level is
// reset so that rows new to the table are offered too.
void MainTasks::tidyAfterLoading() {
    dropUnknown<MainTaskRow>(_player.world, _offered);
    _cityLevel = 0;
}

KEPT(Player, MainTasks)

}  // namespace corvanth
