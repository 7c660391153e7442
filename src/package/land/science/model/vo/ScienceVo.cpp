/*
 * Finds the table row for a science and a level, and turns it into names, icons, effect texts and
 * a price in coins. What belongs to the science as a whole, such as its name, is read from the row
 * of level 0.
 */
#include "package/land/science/model/vo/ScienceVo.h"

#include "config/rules/ScienceTables.h"
#include "core/utils/BonusText.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/model/WorkPrice.h"

namespace corvanth {
namespace {

std::string valueText(const ScienceAttr& effect) {
    constexpr int TEXT_LEVELS = 27140;
    return bonusText(effect.parm_type, effect.value, TEXT_LEVELS);
}

}  // namespace

const ScienceRow& ScienceVo::getCfg(Level level) const { return _tables->getLevel(_id, level.value_or(_level)); }

std::string ScienceVo::getLvStr() const { return std::to_string(_level) + "/" + std::to_string(getMaxLv()); }
std::string ScienceVo::getIconPath() const { return PathUtil::getScienceIcon(std::to_string(getIcon())); }
Markup ScienceVo::getName() const { return lang(getCfg(0).name); }

Markup ScienceVo::getEffName() const {
    const auto& effects = getCfg(0).attr_list;
    return effects.empty() ? Markup() : lang(effects.front().show);
}

// Shows the first effect of the level; a level with none is shown as a default ScienceAttr. Plain
// text lacks the leading space and the colour.
Markup ScienceVo::getEffValue(Level level, bool plain) const {
    const auto& effects = getCfg(level).attr_list;
    const std::string value = valueText(effects.empty() ? ScienceAttr{} : effects.front());
    return Markup(plain ? value : " " + ColorUtil::getColorTxt(value, "#f8f993"));
}

std::int64_t ScienceVo::getCost(Level level, std::optional<int> seconds) const {
    WorkCost cost = researchCost(getCfg(level));
    // Free seconds come off before the price is made, and the rest stops at 0: with 300 free, 800
    // seconds are priced as 500 and 200 as 0.
    const std::int64_t paid = seconds.value_or(getResearchTime(level)) - kingData().getAttrValue(KING_TEC_FREE_TIME);
    cost.seconds = static_cast<double>(std::max<std::int64_t>(paid, 0));
    return getCoinPrice(cost);
}

}  // namespace corvanth
