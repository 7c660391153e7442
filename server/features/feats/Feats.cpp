/*
 * Keeps a player's tallies by feat and subject, and announces a Deed::Counted on the world once
 * the new figure is written, so listeners can read it at once. Sums go into both spans; heights go
 * into EVER alone, so TODAY has none to show.
 */
#include "server/features/feats/Feats.h"

#include "config/defines/BuildDefine.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/World.h"

namespace corvanth {

std::int64_t Feats::get(Span span, int feat, int subject) const { return valueIn(_counts[span], {feat, subject}); }

int Feats::cityLevel() const { return static_cast<int>(get(EVER, TaskDefine::FEAT::BUILDING_LEVEL, BUILD_TYPE::King)); }

void Feats::add(int feat, std::int64_t amount, int subject, int level) {
    if (amount <= 0) return;
    tally(feat, amount, 0);
    if (subject) tally(feat, amount, subject);
    // Without a level the grade is the subject: add(feat, 5, 3) announces grade 3, add(feat, 5, 3,
    // 7) grade 7.
    _player.world.announce(Deed::Counted{_player, feat, amount, level ? level : subject});
}

void Feats::addApart(int feat, std::int64_t amount, int subject) {
    tally(feat, amount, subject);
    _player.world.announce(Deed::Counted{_player, feat});
}

void Feats::reach(int feat, std::int64_t height, int subject) {
    std::int64_t& highest = _counts[EVER][{feat, subject}];
    if (height <= highest) return;
    highest = height;
    _player.world.announce(Deed::Counted{_player, feat});
}

void Feats::tally(int feat, std::int64_t amount, int subject) {
    for (auto& counts : _counts) counts[{feat, subject}] += amount;
}

KEPT(Player, Feats)

}  // namespace corvanth
