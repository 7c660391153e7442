/*
 * Titles the dialog with the king's name and shows his head icon; UPDATE_KINGHEAD redraws the icon
 * through refreshHead(), while the name is written just once per active() call.
 */
#include "package/land/building/view/BuildView.h"

#include "core/events/PlayerEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
void BuildView::addAllGlobalEventHandler() {
    DialogViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UPDATE_KINGHEAD, &BuildView::refreshHead);
}

void BuildView::active() {
    setTitle(kingData().kingName);
    refreshHead();
}

void BuildView::refreshHead() { setImage("img_head", PathUtil::getHeadIcon(kingData().head)); }

}  // namespace corvanth
