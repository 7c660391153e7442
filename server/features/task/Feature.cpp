// Main tasks, daily tasks and the story. They all read the player's feats.
#include "protocol/TaskProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/feats/Feats.h"
#include "server/features/task/DailyTasks.h"
#include "server/features/task/MainTasks.h"
#include "server/features/task/Story.h"

namespace corvanth {
namespace {

using namespace TaskDefine;

// The client asks without a type whenever it enters the game, and gets all three.
void onCSTaskInfo(Player& player, const CS_TASK_INFO& msg) {
    // The tests exclude instead of selecting, so a type of 0 passes all three, while Main or Daily
    // brings only its own list.
    if (msg.type != TASK_TYPE::Daily) player.state<MainTasks>().tellAll();
    if (msg.type != TASK_TYPE::Main) player.state<DailyTasks>().tellAll();
    if (msg.type == 0) player.state<Story>().tellAll();
}

void onCSSubmitTask(Player& player, const CS_SUBMIT_TASK& msg) {
    // Only main tasks are claimed one by one here; daily tasks pay through the boxes, and the
    // story has its own request.
    refuseUnless(msg.type == TASK_TYPE::Main);
    player.state<MainTasks>().claim(msg.task_id);
}

void onCSGetActivenessAward(Player& player, const CS_GET_ACTIVENESS_AWARD& msg) {
    player.state<DailyTasks>().openBox(msg.id);
}

void onCSSubmitStoryTask(Player& player, const CS_SUBMIT_STORY_TASK& msg) {
    player.state<Story>().claim(msg.task_id);
    player.send(SC_SUBMIT_STORY_TASK{SUCCESS, msg.task_id});
}

}  // namespace

// Ties the three kinds of task to the world's deeds and the client's requests. Lords are left out
// in every listener. The refreshes may run after each deed, because each sends only when something
// has changed for the client.
void taskFeature(GameServer& server) {
    World& world = server.world();
    world.listen([](const Deed::Counted& deed) {
        if (deed.player.isLord()) return;
        deed.player.state<MainTasks>().refresh();
        deed.player.state<DailyTasks>().refresh();
        deed.player.state<Story>().refresh();
    });
    // Goes through all the world's players, so that unopened boxes are mailed to those who are
    // away as well. This has to come before newDay, which forgets which boxes were opened.
    world.listen([](const Deed::DayChanged& deed) {
        for (const auto& [id, player] : deed.world.players())
            if (!player->isLord()) player->state<DailyTasks>().endDay();
    });
    world.listen([](const Deed::NewDay& deed) {
        if (!deed.player.isLord()) deed.player.state<DailyTasks>().newDay();
    });
    server.on(onCSTaskInfo);
    server.on(onCSSubmitTask);
    server.on(onCSGetActivenessAward);
    // claim leaves by a refusal before the handler can send SUCCESS, hence the FAILURE answer; its
    // task id is 0 because it is fixed here, before any request.
    server.on(onCSSubmitStoryTask, SC_SUBMIT_STORY_TASK{FAILURE, 0});
}

}  // namespace corvanth
