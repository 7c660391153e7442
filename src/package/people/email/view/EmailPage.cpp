#include "package/people/email/view/EmailPage.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/land/scene/SceneController.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/model/MapLink.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

EmailController& EmailPage::mailbox() { return ctrl<EmailController>(); }

void EmailPage::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("fullScreen_btn_close", &EmailPage::slideOut);
}

void EmailPage::slideOut() { mailbox().hideUIWithAnimation(*this); }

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
