/*
 * Shows the strategy, the award and the garrison of a stronghold. garrisonOf picks the troop, and
 * active takes the count, the cards and the note about missing heroes from that one troop, so they
 * agree with each other.
 */
#include "package/wars/mapmenus/view/places/StrongTroopInfoView.h"

#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/utils/FitList.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/StrongHoldVo.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_GARRISON = 10113;

TroopVo garrisonOf(const StrongHoldVo& stronghold) {
    if (stronghold.isNpcOn()) return stronghold.getTroopInfo();
    // Without defenders of its own, the stronghold shows the first troop of the player's march
    // there. No march, or one without troops, gives an empty TroopVo, so active needs no case for
    // it.
    const MarchVo* march = model<SceneModel>().getSelfMarchInfoByTargetId2(stronghold.getId());
    return march && !march->getTroopList().empty() ? march->getTroopList().front() : TroopVo();
}

}  // namespace

void StrongTroopInfoView::bindAllEvents() { bindClick("btn_close", &StrongTroopInfoView::closeUI); }

void StrongTroopInfoView::active(const StrongHoldVo* stronghold) {
    setVisible("wt_npc", stronghold->isNpcOn());
    setText("rlab_strategy", stronghold->getStrategy());
    showRewards(*this, "wt_rewards", Game->Config.getConfig<GiftRow>(stronghold->getAward()).fix_award);
    const TroopVo troop = garrisonOf(*stronghold);
    setText("lab_garrison", lang(TEXT_GARRISON) + "(" + std::to_string(troop.getSurviveNum()) + ")");
    showTroopCards(cell("wt_cards"), troop);
    setVisible("lab_noHeroes", !troop.hasCaptain());
    // Comes last, when the texts and cards for this troop are already in place.
    fitListHeight(*this, "lv_garrison", 200, 760);
}

}  // namespace corvanth
