/*
 * Works out the day's tasks, points and boxes afresh from the player's feats of today; only the
 * opened boxes and what the client was last told are kept. Opening a box, mailing the forgotten
 * ones and telling the client all read the same description, so they agree on what is earned.
 * endDay must run before newDay and while today's counts still stand.
 */
#include "server/features/task/DailyTasks.h"

#include <utility>

#include "config/defines/ItemDefine.h"
#include "config/rows/TaskRows.h"
#include "protocol/TaskProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/mail/Post.h"
#include "server/features/task/TaskCount.h"

namespace corvanth {

using namespace TaskDefine;

void DailyTasks::openBox(int id) {
    const DailyActivityRow& box = rowAsked<DailyActivityRow>(_player.world, id);
    refuseUnless(!_opened.contains(id), REFUSED::ALREADY_CLAIMED);
    refuseUnless(describe().activeness >= box.activity, REFUSED::NOT_YET_EARNED);
    // Marked before the gift is given, so that anything the gift sets off already sees the box as
    // opened.
    _opened.insert(id);
    awardGift(_player, box.item, SOURCE_ITEM_TASK);
    _player.state<Feats>().add(FEAT::DAILY_BOXES);
}

// What he has earned and not taken comes by mail.
void DailyTasks::endDay() {
    constexpr int TEXT_DAILY_TASKS = 48037;
    const ConfigManager& tables = content(_player.world);
    Awards unopened;
    // FinishNoGet means earned but not opened; opened boxes are Submited and so are not paid
    // twice. The fixed awards of all such boxes go into one mail.
    for (const pt_activeness_award& box : describe().award_list)
        if (box.state == TASK_STATE::FinishNoGet)
            append(unopened, tables.getConfig<GiftRow>(tables.getConfig<DailyActivityRow>(box.id).item).fix_award);
    if (unopened.empty()) return;
    const std::string name = tables.text(TEXT_DAILY_TASKS);
    sendMail(_player, {.tid = MAIL::EVENT_AWARD, .params = {name, name}, .attachments = summed(unopened)});
}

void DailyTasks::newDay() {
    _opened.clear();
    refresh();
}

void DailyTasks::refresh() {
    const SC_DAILY_TASK_INFO info = describe();
    if (_told.isNews(info)) _player.send(info);
}

void DailyTasks::tellAll() const { _player.send(describe()); }

SC_DAILY_TASK_INFO DailyTasks::describe() const {
    const ConfigManager& tables = content(_player.world);
    const Feats& feats = _player.state<Feats>();
    SC_DAILY_TASK_INFO info;
    int points = 0;
    for (const DailyTaskRow& row : tables.getConfig<DailyTaskRow>()) {
        info.task_list.push_back(describeTask(feats, Feats::TODAY, row, row.num));
        // Each count is worth its row's activity: a count of 2 at 10 each adds 20 points.
        points += info.task_list.back().count * row.activity;
    }
    info.activeness = points;
    for (const DailyActivityRow& box : tables.getConfig<DailyActivityRow>()) {
        // Reaching the mark exactly is enough: a box at 40 is UnDo with 39 points and FinishNoGet
        // with 40. Having been opened overrides both.
        const int unopened = points < box.activity ? TASK_STATE::UnDo : TASK_STATE::FinishNoGet;
        info.award_list.push_back({box.key, _opened.contains(box.key) ? TASK_STATE::Submited : unopened});
    }
    return info;
}

KEPT(Player, DailyTasks)

}  // namespace corvanth
