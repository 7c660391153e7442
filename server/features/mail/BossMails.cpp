// Whoever strikes a summoned boss is paid by mail, for his share of the damage.
#include "config/rows/WorldRows.h"
#include "server/Content.h"
#include "server/features/mail/Post.h"
#include "server/features/mail/Writers.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/realm/Monster.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
using std::to_string;

constexpr std::int64_t WHOLE = Bonuses::WHOLE;

// Any damage earns something.
Awards shareOf(const Awards& prize, std::int64_t damage) {
    // Damage is in parts of WHOLE: 2500 of a line of 10 gives 2. Lines that round down to nothing
    // are left out, and if none remains, one of the first item is given. Zero damage gives no
    // attachment.
    Awards lines;
    for (const AwardLine& line : prize)
        if (const auto num = static_cast<int>(line.num * damage / WHOLE)) lines.push_back({line.tid, num});
    if (lines.empty() && damage > 0 && !prize.empty()) lines.push_back({prize.front().tid, 1});
    return lines;
}

void onBattleFought(const Deed::BattleFought& deed) {
    const Site& site = deed.site;
    if (!site.isMonster(SceneDefine::MONSTER_TYPE::ELITE)) return;
    const FightResult& result = deed.result;
    World& world = result.attackers.parties.front().player->world;
    const MonsterRow& boss = content(world).getConfig<MonsterRow>(site.tid);
    // Measured against the boss's full army from its row, not against what this battle began with,
    // so shares from several battles are on one scale.
    const std::int64_t whole = countOf(soldiersOf(world, boss));
    const bool isDown = result.attackersWon;
    // Defenders still standing, sent below as health in parts of WHOLE.
    const std::int64_t left = isDown ? 0 : result.defenders.sum(&Squad::num) - result.defenders.sum(&Squad::dead);

    for (const Party& party : result.attackers.parties) {
        // 300 kills out of 1200 soldiers are 2500. Multiplying first keeps the fraction that the
        // division would lose.
        const std::int64_t damage = party.sum(&Squad::kills) * WHOLE / whole;
        // Compared by address, so the loop must go by reference; a copied party would never be the
        // leader.
        const bool isLeader = &party == &result.attackers.parties.front();
        sendMail(*party.player,
                 {.tid = !isDown    ? MAIL::BOSS_HIT
                         : isLeader ? MAIL::BOSS_LAST_HIT
                                    : MAIL::BOSS_FELL,
                  .params = {to_string(boss.key)},
                  .attachments = shareOf(content(world).getConfig<GiftRow>(boss.fixed).fix_award, damage),
                  .extras = {{BOSS_ID, to_string(boss.key)},
                             {BOSS_X, to_string(site.tile.x)},
                             {BOSS_Y, to_string(site.tile.y)},
                             {BOSS_IS_DOWN, to_string(isDown)},
                             {BOSS_HEALTH, to_string(left * WHOLE / whole)},
                             {BOSS_HITTER, party.player->name},
                             {BOSS_DAMAGE, to_string(damage)},
                             {BOSS_LOSSES, to_string(party.sum(&Squad::wounded))}}});
    }
}

}  // namespace

void sendBossMails(World& world) { world.listen(onBattleFought); }

}  // namespace corvanth
