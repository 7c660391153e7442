/*
 * Builds the short texts that building views share: names with levels, and effect values as plain
 * numbers or percentages.
 */
#include "package/land/building/view/BuildTexts.h"

#include "config/Texts.h"
#include "config/rows/BuildingRows.h"
#include "core/utils/Common.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth::BuildTexts {
namespace {

constexpr int PLAIN_NUMBER = 1;  // the others come in hundredths of a percent

}  // namespace

Markup nameAndLevel(const CityBuildBaseVo& record) {
    return Markup(record.getBuildName() + " " + lang(Texts::LEVEL) + std::to_string(record.getBuildLev()));
}

Markup needsLevel(const Markup& buildName, int level) {
    return Markup(buildName + " " + lang(Texts::LEVEL) + ":" + std::to_string(level));
}

std::string value(std::int64_t value, const EffectLanguageRow* effect) {
    // An effect without a row counts as a plain number.
    if (!effect || effect->type == PLAIN_NUMBER) return Common::getMoneyUnit2(value);
    // Dividing by 100.0 keeps the fraction: 1250 gives 12.5 percent, where a whole-number division
    // would give 12.
    return Common::toText(value / 100.0) + "%";
}

}  // namespace corvanth::BuildTexts
