#include "server/features/guide/Guide.h"

#include <algorithm>

#include "config/defines/AttributeDefine.h"
#include "config/defines/GuideDefine.h"
#include "config/rows/GuideRows.h"
#include "protocol/TaskProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {

void Guide::begin() {
    _isOver = false;
    setMarchBonus();
}

void Guide::end() {
    _isOver = true;
    setMarchBonus();
}

void Guide::complete(int entry) {
    if (_finished.insert(entry).second) setMarchBonus();
}

bool Guide::isLed() const {
    if (_isOver || _player.state<City>().level() > GuideDefine::LAST_FORCED_CITY_LEVEL) return false;
    int last = 0;
    for (const GuideRow& row : content(_player.world).getConfig<GuideRow>())
        if (row.triggerType == GuideDefine::TriggerType::ForceLineType) last = std::max(last, row.key);
    return !_finished.contains(last);
}

// The chapters' title cards belong to the story: who is past the guide still sees them.
void Guide::tellAll() const {
    SC_GUIDE_INFO info;
    for (const GuideRow& row : content(_player.world).getConfig<GuideRow>())
        if ((_isOver && row.triggerType != GuideDefine::TriggerType::Chapter) || _finished.contains(row.key))
            info.idList.push_back(row.key);
    _player.send(info);
}

// The first fight must be over before the finger comes to its reward.
void Guide::setMarchBonus() const {
    constexpr int FASTER = 2;
    Bonuses::List bonuses;
    if (isLed()) bonuses[KING_MONSTER_MARCH_SPEED] = FASTER * Bonuses::WHOLE;
    _player.state<Bonuses>().set(BonusSource::Guide, std::move(bonuses));
}

KEPT(Player, Guide)

}  // namespace corvanth
