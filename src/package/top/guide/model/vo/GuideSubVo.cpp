/*
 * Reads a step's settings from its config row and announces its end at most once per start.
 */
#include "package/top/guide/model/vo/GuideSubVo.h"

#include <utility>

#include "config/rows/GuideRows.h"

namespace corvanth {

int GuideSubVo::getSubType() const { return _cfgData->subType; }
const std::vector<double>& GuideSubVo::getParams() const { return _cfgData->params; }
bool GuideSubVo::getCanBreak() const { return _cfgData->canBreak == 1; }

int GuideSubVo::getParam(std::size_t index, int otherwise) const {
    return index < getParams().size() ? static_cast<int>(getParams()[index]) : otherwise;
}

// The callback is moved out before it runs, so a repeated call or a stop() from within does no
// harm.
void GuideSubVo::guideFinish() {
    if (const auto completed = std::exchange(_completeCallback, nullptr)) completed();
}

}  // namespace corvanth
