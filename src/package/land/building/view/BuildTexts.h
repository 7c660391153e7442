// How the building screens write levels and effects.
#pragma once

#include <string>

#include "config/Lang.h"

namespace corvanth {

struct CityBuildBaseVo;
struct EffectLanguageRow;

namespace BuildTexts {

Markup nameAndLevel(const CityBuildBaseVo& record);                      // 农田 等级3
Markup needsLevel(const Markup& buildName, int level);                   // 农田 等级:3
std::string value(std::int64_t value, const EffectLanguageRow* effect);  // 1250 as 12.5% where it is one

}  // namespace BuildTexts
}  // namespace corvanth
