/*
 * Leads the player through the story one chapter at a time. describe works out the current chapter
 * from his feats and claims, and both claiming and telling go by its result. The chapter has a row
 * of its own, which can be claimed only after all its tasks; claiming it moves _chapter on, and
 * the next description shows the chapter that follows.
 */
#include "server/features/task/Story.h"

#include <algorithm>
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
namespace {

using namespace TaskDefine;

// The id is either the chapter's own row or one of its tasks. A locked chapter holds back its
// tasks too, even those whose work is done. Rows of other chapters are not in the description and
// so are never claimable.
bool isClaimable(const SC_STORY_TASK_INFO& chapter, int id) {
    if (id == chapter.task_id) return chapter.state == TASK_STATE::FinishNoGet;
    return chapter.state != TASK_STATE::Locked &&
           std::ranges::any_of(chapter.task_list, [id](const pt_task_data& task) {
               return task.task_id == id && task.state == TASK_STATE::FinishNoGet;
           });
}

}  // namespace

void Story::claim(int id) {
    const StoryTaskRow& row = rowAsked<StoryTaskRow>(_player.world, id);
    refuseUnless(!_claimed.contains(id), REFUSED::ALREADY_CLAIMED);
    refuseUnless(isClaimable(describe(), id), REFUSED::NOT_YET_EARNED);
    _claimed.insert(id);
    // Moved on before refresh, so that the client is shown the next chapter at once.
    if (row.type == CHAPTER) ++_chapter;
    refresh();
    award(_player, awardsOfTask(row), row.type == CHAPTER ? SOURCE_STORY_CHAPTER_AWARD : SOURCE_ITEM_TASK);
}

void Story::refresh() {
    const SC_STORY_TASK_INFO info = describe();
    if (_told.isNews(info)) _player.send(info);
}

void Story::tellAll() const { _player.send(describe()); }

SC_STORY_TASK_INFO Story::describe() const {
    const Feats& feats = _player.state<Feats>();
    // The chapter starts as ready to claim, and any task not yet claimed sets it back to UnDo.
    // With three tasks, two claimed and one finished, it is still UnDo.
    SC_STORY_TASK_INFO info{0, 0, 0, TASK_STATE::FinishNoGet, {}};
    for (const StoryTaskRow& row : content(_player.world).getConfig<StoryTaskRow>()) {
        info.max_chapter = std::max<int>(info.max_chapter, row.chapter);
        if (row.chapter != _chapter) continue;
        if (row.type == CHAPTER) {
            info.task_id = row.key;
            info.lvl_limit = row.limit;
        } else if (_claimed.contains(row.key)) {
            info.task_list.push_back({row.key, TASK_STATE::Submited, row.value});
        } else {
            info.task_list.push_back(describeTask(feats, Feats::EVER, row, row.value));
            info.state = TASK_STATE::UnDo;
        }
    }
    // These come after the loop because they overrule it: a limit of 5 with a city at 4 locks the
    // chapter whatever its tasks say. With no row for the chapter, as after the last one, task_id
    // is still 0 and the story counts as done.
    if (feats.cityLevel() < info.lvl_limit) info.state = TASK_STATE::Locked;
    if (info.task_id == 0) info.state = TASK_STATE::Submited;
    return info;
}

KEPT(Player, Story)

}  // namespace corvanth
