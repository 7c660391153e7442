/*
 * Gives the mail screens their common closing, scrolling and map links. The close button slides
 * the screen out through the mailbox. A clicked link that yields a tile closes this screen and
 * those below it, and then moves the scene there; other values do nothing.
 */
#include "package/people/email/view/EmailPage.h"

#include <algorithm>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/land/scene/SceneController.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/model/MapLink.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

EmailController& EmailPage::mailbox() { return ctrl<EmailController>(); }

void EmailPage::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("fullScreen_btn_close", &EmailPage::slideOut);
}

void EmailPage::slideOut() { mailbox().hideUIWithAnimation(*this); }

void EmailPage::keepInSight(const std::vector<int>& idsBefore, const std::vector<int>& ids) {
    auto& list = get<nx::ListView>("lv1");
    // The first index that has an item is taken as the topmost row in sight.
    int top = 0;
    while (top < std::ssize(idsBefore) && !list.getItem(top)) ++top;
    // At the top of the list nothing is held, so new rows come into view. Without any item,
    // idsBefore[top] would lie past the end.
    if (list.getOffset() <= 0 || top == std::ssize(idsBefore)) return;
    const auto place = std::ranges::find(ids, idsBefore[top]);
    // A row that was at index 3 and is now at 5 counts as 2 rows inserted in front. A row that is
    // gone moves nothing.
    if (place != ids.end()) list.itemsInserted(0, static_cast<int>(place - ids.begin()) - top);
}

void EmailPage::showMapLinks(Cell in, Name label, std::string_view text) {
    in.setText(label, text);
    in.get<nx::Label>(label).ElementClicked.bind([this](const std::string& value) {
        const std::optional<TilePos> tile = MapLink::tileOf(value);
        if (!tile) return;
        closeForMap();
        ctrl<SceneController>().gotoTilePoint(*tile, true);
    });
}

void EmailPage::closeForMap() {
    closeUI();
    for (std::string_view name : screensBelow()) Game->UI.closeUI(name);
}

}  // namespace corvanth
