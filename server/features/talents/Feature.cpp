// The monarch's talents and skills.
#include <algorithm>

#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/lords/Lords.h"
#include "server/features/talents/Talents.h"

namespace corvanth {
namespace {

using namespace KingSkillDefine;

// The panel goes first: the screens redraw from it when they hear the result.
void succeed(Player& player, Operation operation) {
    player.state<Talents>().tellAll();
    player.send(SC_TALENT_OPERATION{operation, SUCCESS});
}

// A refusal inside learn leaves the handler before succeed runs, so neither the panel nor SUCCESS
// goes out; that is why it is registered with a FAILURE answer. The two page handlers below work
// the same way.
void onCSPlayerTalentUpgrade(Player& player, const CS_PLAYER_TALENT_UPGRADE& msg) {
    player.state<Talents>().learn(msg.page_id, msg.id, msg.operation_type == ALL_LEVELS);
    succeed(player, LEVEL_UP);
}

void onCSActivateTalentPage(Player& player, const CS_ACTIVATE_TALENT_PAGE& msg) {
    player.state<Talents>().activate(msg.page_id);
    succeed(player, ACTIVATE);
}

void onCSResetTalentPage(Player& player, const CS_RESET_TALENT_PAGE& msg) {
    player.state<Talents>().reset(msg.page_id);
    succeed(player, RESET);
}

// There is no succeed here: a skill changes no page, and useSkill sends the new cooldown itself.
void onCSUserKingSkill(Player& player, const CS_USER_KING_SKILL& msg) {
    player.state<Talents>().useSkill(msg.skill_id);
}

// He goes down the tree that he likes best, and then the next, as far as his points take him.
void teachLord(Player& player, const Lord&) {
    const TalentPageRow& page = content(player.world).getConfig<TalentPageRow>(1);
    std::vector<TalentTree> trees = page.index;
    // Turning the list round puts a random tree first and keeps the cyclic order of the rest: with
    // trees A, B, C and a draw of 1 he takes B, C, A.
    std::ranges::rotate(trees, trees.begin() + player.world.random.below(std::ssize(trees)));
    for (const TalentTree& tree : trees)
        for (const int talent : tree.skill) {
            // Checked before each request, since ALL_LEVELS may spend all that is left on one
            // talent, and the next would be refused for want of points.
            if (player.state<Talents>().pointsLeft(page.key) == 0) return;
            player.ask(CS_PLAYER_TALENT_UPGRADE{page.key, talent, ALL_LEVELS});
        }
}

}  // namespace

void talentsFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Talents, [](Player& player) { player.state<Talents>().tellAll(); });
    // The talents' bonuses are worked out from saved levels and uses, so they are counted anew
    // once a player is restored.
    world.listen([](const Deed::Restored& deed) { deed.player.state<Talents>().countBonuses(); });
    // The points left depend on the king's level, so the panel that the client holds is out of
    // date after a new one.
    world.listen([](const Deed::KingLevelled& deed) { deed.player.state<Talents>().tellAll(); });
    world.listen([](const Deed::VipLevelled& deed) { deed.player.state<Talents>().unlockPages(); });
    world.listen([](const Deed::CityChanged& deed) { deed.player.state<Talents>().unlockPages(); });
    world.state<Lords>().onSetUp(Settling::Forces, teachLord);
    server.on(onCSPlayerTalentUpgrade, SC_TALENT_OPERATION{LEVEL_UP, FAILURE});
    server.on(onCSActivateTalentPage, SC_TALENT_OPERATION{ACTIVATE, FAILURE});
    server.on(onCSResetTalentPage, SC_TALENT_OPERATION{RESET, FAILURE});
    server.on(onCSUserKingSkill);
}

}  // namespace corvanth
