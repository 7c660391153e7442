// Tasks count deeds, and every claim is checked.
#include "config/defines/BuildDefine.h"
#include "config/defines/TaskDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/TaskRows.h"
#include "protocol/TaskProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/feats/Feats.h"
#include "server/features/king/King.h"
#include "server/features/mail/Mailbox.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using namespace TaskDefine;

struct TasksServer : PlayedWorld {
    // A single request brings several panels; M picks the one that the test wants to read.
    template <class M>
    M info() {
        me.ask(CS_TASK_INFO{0});
        return me.last<M>();
    }
    int claim(int task) { return me.ask(CS_SUBMIT_TASK{TASK_TYPE::Main, task}); }
    // Only announces the outcome. No troops march, so a test can choose foe, level and result
    // freely.
    void fight(Deed::Foe foe, int level, bool isAttacker, bool hasWon) {
        world.announce(Deed::Fought{player, foe, level, isAttacker, hasWon});
    }
    // Without a subject this reads the feat's overall count, which need not include every subject:
    // traps are left out of the soldiers' total.
    std::int64_t ever(int feat, int subject = 0) { return my<Feats>().get(Feats::EVER, feat, subject); }
};

TEST_F(TasksServer, AMainTaskPaysOnceAndOnlyWhenItIsOfferedAndDone) {
    EXPECT_EQ(claim(1001), REFUSED::NOT_YET_EARNED);
    me.command("city 2");
    EXPECT_EQ(claim(1002), REFUSED::NOT_YET_EARNED);  // done, but it comes after the first
    EXPECT_EQ(claim(77), REFUSED::BAD_REQUEST);
    // Task 1001 exists, but not as a daily one, so the type has to be checked along with the id.
    EXPECT_EQ(me.ask(CS_SUBMIT_TASK{TASK_TYPE::Daily, 1001}), REFUSED::BAD_REQUEST);

    // Read after the refused claims and right before the good one, so that the difference at the
    // end is the reward of one claim.
    const std::int64_t wood = my<King>().amount(MoneyType::Wood);
    EXPECT_EQ(claim(1001), 0);
    const auto changes = me.heard<SC_UPDATE_MAIN_TASK>().at(0);
    EXPECT_EQ(changes.add_list.at(0).task_id, 1002);
    // Task 1002 was done before it was offered, so it must appear as ready to be claimed at once.
    EXPECT_EQ(changes.add_list.at(0).state, TASK_STATE::FinishNoGet);
    EXPECT_EQ(claim(1001), REFUSED::ALREADY_CLAIMED);
    EXPECT_EQ(my<King>().amount(MoneyType::Wood), wood + content(world).getConfig<MainTaskRow>(1001).wood);
}

TEST_F(TasksServer, OnlyWonAttacksCountAndTrapsAreNoSoldiers) {
    // A lost attack and a won defence, both at level 9. If the first counted, the highest level
    // below would be 9 instead of 3.
    fight(Deed::Foe::Monster, 9, true, false);
    fight(Deed::Foe::Stronghold, 9, false, true);
    fight(Deed::Foe::Monster, 3, true, true);
    // The weaker monster comes last, to show that the level kept is the highest and not the
    // latest.
    fight(Deed::Foe::Monster, 2, true, true);
    EXPECT_EQ(ever(FEAT::MONSTERS_BEATEN), 2);
    EXPECT_EQ(ever(FEAT::MONSTER_LEVEL), 3);
    EXPECT_EQ(ever(FEAT::STRONGHOLDS_TAKEN), 0);

    for (const SoldierRow& soldier : content(world).getConfig<SoldierRow>())
        if (soldier.lv == 1) world.announce(Deed::Trained{player, soldier.key, 10});
    std::int64_t men = 0;
    // Walks over the barracks by number, so their types must follow one another from FootArmy up
    // to Trap, which is itself left out.
    for (int barracks = BUILD_TYPE::FootArmy; barracks < BUILD_TYPE::Trap; ++barracks)
        men += ever(FEAT::SOLDIERS_TRAINED, barracks);
    EXPECT_GT(ever(FEAT::SOLDIERS_TRAINED, BUILD_TYPE::Trap), 0);
    EXPECT_EQ(ever(FEAT::SOLDIERS_TRAINED), men);
}

TEST_F(TasksServer, PointsStopAtATasksTargetAndEndAtMidnight) {
    for (int i = 0; i < 5; ++i) fight(Deed::Foe::Monster, 1, true, true);
    // Five wins give 20 points, too few for the first box. The stronghold adds 30, which makes the
    // 50 seen before midnight.
    EXPECT_EQ(info<SC_DAILY_TASK_INFO>().activeness, 20);
    EXPECT_EQ(me.ask(CS_GET_ACTIVENESS_AWARD{1}), REFUSED::NOT_YET_EARNED);
    fight(Deed::Foe::Stronghold, 1, true, true);
    EXPECT_EQ(me.ask(CS_GET_ACTIVENESS_AWARD{1}), 0);
    EXPECT_EQ(me.ask(CS_GET_ACTIVENESS_AWARD{1}), REFUSED::ALREADY_CLAIMED);
    EXPECT_EQ(me.ask(CS_GET_ACTIVENESS_AWARD{9}), REFUSED::BAD_REQUEST);

    // Stops one second before midnight, so that the next second alone is what clears the points.
    server.advance(world.calendar.nextDay() - world.clock.now() - 1);
    EXPECT_EQ(info<SC_DAILY_TASK_INFO>().activeness, 50);
    server.advance(1);
    // Read without asking: the server has to send the emptied panel by itself.
    EXPECT_EQ(me.last<SC_DAILY_TASK_INFO>().activeness, 0);
    EXPECT_EQ(me.ask(CS_GET_ACTIVENESS_AWARD{1}), REFUSED::NOT_YET_EARNED);
    // The stronghold's 30 points are enough for the first box, and yesterday's claim must not
    // stand in the way of today's.
    fight(Deed::Foe::Stronghold, 1, true, true);
    EXPECT_EQ(me.ask(CS_GET_ACTIVENESS_AWARD{1}), 0);
}

TEST_F(TasksServer, WhatHeHasEarnedAndNotTakenComesByMailAtMidnight) {
    fight(Deed::Foe::Stronghold, 1, true, true);
    for (int i = 0; i < 2; ++i) fight(Deed::Foe::Monster, 1, true, true);
    my<Feats>().add(FEAT::TREASURE_MAPS);  // enough for two boxes
    ASSERT_EQ(info<SC_DAILY_TASK_INFO>().award_list.at(1).state, TASK_STATE::FinishNoGet);
    // He takes the first box and leaves the second, so the letter may hold the second one's
    // contents only.
    EXPECT_EQ(me.ask(CS_GET_ACTIVENESS_AWARD{1}), 0);
    // Two midnights pass, because the second must not send the same box again.
    for (int day = 0; day < 2; ++day) server.advance(Calendar::DAY);

    std::vector<Awards> sent;
    for (const auto& [id, letter] : my<Mailbox>().letters(EmailDefine::MSG_ACTIVITY))
        if (const Mail& mail = std::get<Mail>(letter.content); mail.params.at(0) == "日常任务")
            sent.push_back(mail.attachments);
    ASSERT_EQ(sent.size(), 1u);
    // The second box is an item whose gift row lists what is inside. The letter must carry these
    // contents, not the box itself.
    const Awards& box = content(world).getConfig<GiftRow>(content(world).getConfig<DailyActivityRow>(2).item).fix_award;
    EXPECT_EQ(sent[0].size(), box.size());
    EXPECT_EQ(sent[0].at(0).tid.id, box.at(0).tid.id);
}

TEST_F(TasksServer, TheStoryIsClaimedInOrderWaitsForTheCityAndEnds) {
    // Everything but the city's own level is reached in advance, so that from here on only claims
    // and the city can hold the story back.
    for (const StoryTaskRow& row : content(world).getConfig<StoryTaskRow>())
        if (row.subject != BUILD_TYPE::King) my<Feats>().reach(row.event, row.value, row.subject);
    me.command("city 3");
    EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{1004}), REFUSED::NOT_YET_EARNED);  // before its tasks are claimed
    EXPECT_EQ(me.last<SC_SUBMIT_STORY_TASK>().res, FAILURE);
    EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{2001}), REFUSED::NOT_YET_EARNED);

    // The chapter is claimed with the same request as its tasks, but after them; before that it
    // counts as not yet earned. The panel is asked for each time, so a call works on whichever
    // chapter is offered now.
    const auto claimChapter = [this] {
        const auto chapter = info<SC_STORY_TASK_INFO>();
        for (const pt_task_data& task : chapter.task_list) EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{task.task_id}), 0);
        EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{chapter.task_id}), 0);
    };
    claimChapter();
    claimChapter();
    // A city of level 3 is enough for two chapters, and the third stays locked until the city
    // grows.
    EXPECT_EQ(me.last<SC_STORY_TASK_INFO>().state, TASK_STATE::Locked);
    EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{3002}), REFUSED::NOT_YET_EARNED);
    EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{2004}), REFUSED::ALREADY_CLAIMED);

    me.command("city 18");
    for (int chapter = 3; chapter <= 8; ++chapter) claimChapter();
    // A task_id of 0 marks the end of the story, and it must not be accepted as a task to claim.
    EXPECT_EQ(me.last<SC_STORY_TASK_INFO>().task_id, 0);
    EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{0}), REFUSED::BAD_REQUEST);
}

}  // namespace
}  // namespace corvanth
