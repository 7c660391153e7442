// Draws for heroes and skills.
#include "config/defines/HeroDefine.h"
#include "protocol/HeroProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/recruit/Draws.h"

namespace corvanth {

using namespace RecruitDefine::RECRUIT_TYPE;

void recruitFeature(GameServer& server) {
    server.on([](Player& player, const CS_RECRUIT_HERO& msg) {
        // Skills have a message of their own, so a hero request may not name their pool.
        refuseUnless(msg.type == Normal || msg.type == Hight);
        player.state<Draws>().draw(msg.type, msg.extract_type);
    });
    server.on([](Player& player, const CS_RECRUIT_SKILL& msg) { player.state<Draws>().draw(Skill, msg.extract_type); });
    server.world().onEnter(Entering::Heroes, [](Player& player) { player.state<Draws>().tellAll(); });
    // A new player starts as on any new day, which also puts the first mark on the inn.
    server.world().listen([](const Deed::PlayerCreated& deed) { deed.player.state<Draws>().beginDay(); });
    // Only the free draws begin afresh; the count towards a promised entry carries over.
    server.world().listen([](const Deed::NewDay& deed) { deed.player.state<Draws>().beginDay(); });
}

}  // namespace corvanth
