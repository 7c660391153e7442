/*
 * Fills the shared building view for a cannon: its value, its garrison against the capacity, and a
 * call for builders while it is unfinished or for guards afterwards.
 */
#include "package/wars/guildbuildlook/view/GuildBuildCannonLookView.h"

namespace corvanth {
namespace {

constexpr int TEXT_SEND_GUARDS = 25227, TEXT_SEND_BUILDERS = 25228;

}  // namespace

void GuildBuildCannonLookView::refreshTopView() {
    using namespace BUILD_INFO_TYPE;
    showHelpButton();
    showValues({{TEXT_VALUE, number(CANNON_VALUE)}, {TEXT_GARRISON, ratio(CANNON_TROOPS, CANNON_CAPACITY)}},
               TEXT_DEFEND_IT, "");
}

int GuildBuildCannonLookView::getAddRowText() const {
    return building().isUnfinished() ? TEXT_SEND_BUILDERS : TEXT_SEND_GUARDS;
}

}  // namespace corvanth
