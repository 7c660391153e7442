/*
 * Fills the base look view for a tower: value against its most and attack on top, and an added row
 * whose text depends on whether building is unfinished.
 */
#include "package/wars/guildbuildlook/view/GuildBuildTowerLookView.h"

namespace corvanth {
namespace {

constexpr int TEXT_SEND_BUILDERS = 25229, TEXT_IT_SHOOTS = 25230, TEXT_ATTACK = 25240;

}  // namespace

void GuildBuildTowerLookView::refreshTopView() {
    using namespace BUILD_INFO_TYPE;
    showValues({{TEXT_VALUE, ratio(TOWER_VALUE, TOWER_MOST)}, {TEXT_ATTACK, number(TOWER_ATTACK)}}, TEXT_IT_SHOOTS, "");
}

int GuildBuildTowerLookView::getAddRowText() const {
    return building().isUnfinished() ? TEXT_SEND_BUILDERS : TEXT_IT_SHOOTS;
}

}  // namespace corvanth
