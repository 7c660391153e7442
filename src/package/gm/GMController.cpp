/*
 * Takes two server answers: a result becomes an escaped tip on the screen, a list goes to the
 * model.
 */
#include "package/gm/GMController.h"

#include "config/Lang.h"
#include "core/mvc/TipsMessage.h"

namespace corvanth {

void GMController::onSCGmCommand(const std::string& result) const { showTips(escapeMarkup(result)); }

void GMController::onSCGmList(const std::vector<pt_gm>& list) { getModel().parseGMServerData(list); }

}  // namespace corvanth
