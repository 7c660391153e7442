#include "core/utils/BonusText.h"

#include <cstdio>

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/utils/Common.h"

namespace corvanth {

std::string twoDecimalPercent(double percent) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f%%", percent);
    return text;
}

std::string bonusText(int parmType, int value, int unitText) {
    enum Reads { PERCENT = 1, UNITS = 3, MORE = 4 };
    const std::string number = std::to_string(value);
    switch (parmType) {
        case PERCENT:
            return Common::toText(value / 100.) + lang(Texts::PERCENT);
        case UNITS:
            return number + lang(unitText);
        case MORE:
            return lang(Texts::PLUS) + number;
        default:
            return number;
    }
}

}  // namespace corvanth
