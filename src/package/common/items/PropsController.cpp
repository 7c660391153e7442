/*
 * Looks up the opener registered for a link number and runs it; an unregistered link and an unfit
 * parameter end in the same message to the player.
 */
#include "package/common/items/PropsController.h"

#include "config/Texts.h"
#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"

namespace corvanth {

void PropsController::openSkipLink(int link, const LinkParam& param) const {
    const FeatureRegistry::Link open = Game->features().findLink(link);
    if (!open) return showTips(lang(Texts::FEATURE_NOT_OPEN));
    try {
        open(param);
    } catch (const LinkParam::Unfit&) {
        showTips(lang(Texts::FEATURE_NOT_OPEN));
    }
}

}  // namespace corvanth
