/*
 * Sends the code that the player typed to the server and opens the activity's help; the input is
 * read at the click, not when the view opens.
 */
#include "package/top/activity/view/pages/GiftCodeView.h"

#include "core/utils/PathUtil.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/ActivityWidgets.h"

namespace corvanth {
void GiftCodeView::active(const ActivityPage& page) {
    setImage("img_top", PathUtil::getJpgPath("activity_" + std::to_string(page.id) + "_1"));
    bindClick("btn_exchange", [this] { ctrl<ActivityController>().reqGiftCodeExchange(getText("hedit1")); });
    bindClick("btn_tip", [id = page.id] { openActivityHelp(id); });
}

}  // namespace corvanth
