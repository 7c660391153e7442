// The new player's guide: keeps what he has finished, and sees to it that he never waits while he is led.
#include "config/rows/GuideRows.h"
#include "protocol/TaskProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/commands/Commands.h"
#include "server/features/guide/Guide.h"

namespace corvanth {
namespace {

constexpr int HIGH_DRAW_TICKET = 142002;

void onPlayerCreated(const Deed::PlayerCreated& deed) {
    Player& player = deed.player;
    // Whoever returns here keeps the Guide as it was made, already over, and gets no ticket.
    if (player.isLord() || !player.world.state<GuideRules>().leadsNewcomers) return;
    player.state<Guide>().begin();
    player.state<Bag>().gain(HIGH_DRAW_TICKET, 1, 0);
}

void onBuilt(const Deed::Built& deed) {
    // The first level of a resource building ripens at once while the player is led; higher levels
    // and other buildings take their usual course.
    if (deed.level == 1 && BuildDefine::isResBuildType(deed.type) && deed.player.state<Guide>().isLed())
        deed.player.state<City>().ripen(deed.land);
}

// Training has no free time.
void onWorkStarted(const Deed::WorkStarted& deed) {
    City& city = deed.player.state<City>();
    const Job* job = city.jobAt(deed.land);
    // There may be no job on that land, hence the test. Taking off the job's whole length ends the
    // training at once; jobs of other kinds keep their time.
    if (job && job->kind == SPEEDUP_TYPE::Train && deed.player.state<Guide>().isLed())
        city.shorten(deed.land, job->seconds);
}

void onCSGuideInfo(Player& player, const CS_GUIDE_INFO&) { player.state<Guide>().tellAll(); }

void onCSGuideComplete(Player& player, const CS_GUIDE_COMPLETE& msg) {
    // A repeated message changes nothing: complete() acts only when the entry is new to the
    // finished set.
    player.state<Guide>().complete(rowAsked<GuideRow>(player.world, msg.id).key);
}

void onCSGuideDetail(Player&, const CS_GUIDE_DETAIL&) {}  // for a publisher's statistics

std::string endGuide(Player& player, std::istream&) {
    // end() must come before tellAll(), whose list depends on it: once the guide is over, every
    // row but the chapters is sent as finished. It also takes away the march bonus.
    player.state<Guide>().end();
    player.state<Guide>().tellAll();
    return "引导已结束";
}

}  // namespace

void guideFeature(GameServer& server) {
    World& world = server.world();
    world.listen(onPlayerCreated);
    world.listen(onBuilt);
    world.listen(onWorkStarted);
    world.state<Commands>().add("skipguide", "结束新手引导", endGuide);
    server.on(onCSGuideInfo);
    server.on(onCSGuideComplete);
    server.on(onCSGuideDetail);
}

}  // namespace corvanth
