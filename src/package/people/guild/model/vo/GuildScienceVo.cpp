/*
 * Keeps a science on the table row of its current level and derives its lock, stars and effect
 * texts from that row. setProgress swaps the row, so what getCfg returned before describes the
 * former level.
 */
#include "package/people/guild/model/vo/GuildScienceVo.h"

#include "config/Numbers.h"
#include "config/Texts.h"
#include "core/utils/PathUtil.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

std::string effectOf(const GuildScienceRow& row) {
    const GuildEffect& effect = row.effect_id.at(0);
    if (effect.parm_type != GuildEffect::PERCENT) return std::to_string(effect.value);
    // Percentages are stored in hundredths: 50 becomes "0.5%".
    return TextArg(effect.value / 100.0).text() + lang(Texts::PERCENT);
}

}  // namespace

void GuildScienceVo::setProgress(int level, int exp) {
    // The level is kept within the table's range, as require needs a row for it.
    _row = &_tables->require(getId(), within(level, 0, _row->max_lv));
    _exp = exp;
}

std::string GuildScienceVo::getIcon() const { return PathUtil::getGuildScienceIcon(std::to_string(_row->icon)); }

// Opens by the sum of the levels of all the alliance's sciences, not by its own level.
bool GuildScienceVo::getIsLock() const { return model<GuildModel>().getGuildScienceAllLv() < _row->point; }

float GuildScienceVo::getStar() const {
    if (getIsMaxLv() || getIsFullExp()) return static_cast<float>(getStarCount());
    // Two full stars and a begun third give 2.5.
    const StarProgress progress = getStarExp();
    return static_cast<float>(progress.stars) + (progress.exp > 0 ? 0.5f : 0);
}

std::string GuildScienceVo::getEffValue() const { return effectOf(*_row); }
std::string GuildScienceVo::getNextEffValue() const { return effectOf(_tables->require(getId(), getLv() + 1)); }

}  // namespace corvanth
