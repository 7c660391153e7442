/*
 * Chooses the values, the description and the button texts for a fortress according to its state.
 * While work goes on, the shared countdown moves the value up, or down if the fortress is being
 * destroyed. Troop figures are held back from players who may not know them.
 */
#include "package/wars/guildbuildlook/view/GuildBuildFortressLookView.h"

namespace corvanth {
namespace {

using namespace BUILD_INFO_TYPE;

constexpr int TEXT_FALLS_IN = 25343, TEXT_ATTACKERS = 25263, TEXT_DEMOLISH = 25260;
constexpr int TEXT_UNFINISHED = 25347, TEXT_FALLING = 25333, TEXT_DAMAGED = 25345, TEXT_REPAIRING = 25344,
              TEXT_UNGUARDED = 25342;
constexpr int TEXT_SEND_GUARDS = 25224, TEXT_SEND_BUILDERS = 25225, TEXT_SEND_MENDERS = 25334, TEXT_RETAKE = 25335;

}  // namespace

void GuildBuildFortressLookView::refreshTopView() {
    const AllianceBaseVo& fortress = building();
    // Only the fortress's own alliance reads a description; 0 stands for none.
    const int description = fortress.getIsSelfGuild() ? getDescription() : 0;
    showHelpButton();
    if (fortress.isDestoryed()) {
        // The first two values are left blank because countWork fills them at once. It has to come
        // after showValues, which would otherwise blank them again.
        showValues({{TEXT_VALUE}, {TEXT_FALLS_IN}, {TEXT_ATTACKERS, getTroopCount()}}, description);
        // With -1 the work is subtracted, so the value sinks towards 0 instead of rising to
        // FORTRESS_MOST.
        countWork(FORTRESS_VALUE, FORTRESS_MOST, FORTRESS_END, -1);
    } else if (fortress.isBuilding() || fortress.isRepair()) {
        showValues({{TEXT_VALUE}, {TEXT_TIME_LEFT}, {TEXT_WORKERS, getTroopCount()}}, description);
        countWork(FORTRESS_VALUE, FORTRESS_MOST, FORTRESS_END);
    } else {
        const int troops = fortress.isUnfinished() || fortress.isDamaged() ? TEXT_WORKERS : TEXT_GARRISON;
        showValues({{TEXT_VALUE, ratio(FORTRESS_VALUE, FORTRESS_MOST)}, {troops, getTroopCount()}}, description);
    }
}

std::string GuildBuildFortressLookView::getTroopCount() const {
    if (!isKnown()) return "??????";
    // Under destruction the attackers are counted, and without a capacity, since that applies to
    // the garrison.
    if (building().isDestoryed()) return std::to_string(detail().getFortressAttkTroopTotalNum());
    return ratio(detail().getFortressTroopTotalNum(), FORTRESS_CAPACITY);
}

// The first state that fits decides, so the order matters if several hold at once. Garrisoned or
// unguarded is asked only when no work or damage is left to report.
int GuildBuildFortressLookView::getDescription() const {
    const AllianceBaseVo& fortress = building();
    if (fortress.isUnfinished()) return TEXT_UNFINISHED;
    if (fortress.isBuilding()) return TEXT_BEING_BUILT;
    if (fortress.isDestoryed()) return TEXT_FALLING;
    if (fortress.isDamaged()) return TEXT_DAMAGED;
    if (fortress.isRepair()) return TEXT_REPAIRING;
    return fortress.isGarrison() ? TEXT_DEFEND_IT : TEXT_UNGUARDED;
}

int GuildBuildFortressLookView::getAddRowText() const {
    if (building().isNeedBuild()) return TEXT_SEND_BUILDERS;
    if (building().isDestoryed()) return TEXT_RETAKE;
    return building().isRepair() || building().isDamaged() ? TEXT_SEND_MENDERS : TEXT_SEND_GUARDS;
}

int GuildBuildFortressLookView::getDemolishText() const { return TEXT_DEMOLISH; }

}  // namespace corvanth
