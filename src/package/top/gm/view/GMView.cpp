/*
 * Sends the typed command and opens one of three editors in place of this dialog. Each time the
 * view becomes active, it works out which editor buttons can be used and fills the command list.
 * Tapping a command only copies its example into the input box; the send button sends it.
 */
#include "package/top/gm/view/GMView.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/land/scene/SceneController.h"
#include "package/top/gm/GMController.h"
#include "package/top/gm/view/editors/EditView.h"
#include "package/top/gm/view/editors/MainUIMoveEffView.h"
#include "package/top/gm/view/editors/MainUISceneEffectSetView.h"
#include "platform/widget/ListView.h"

namespace corvanth {

template <class Editor>
void GMView::openEditor() {
    closeUI();
    Game->UI.openUI<Editor>();
}

void GMView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_send", [this] { ctrl<GMController>().reqGMCommand(getText("inputTxt")); });
    bindClick("btn_sceneeff", &GMView::openEditor<MainUISceneEffectSetView>);
    bindClick("btn_moveeff", &GMView::openEditor<MainUIMoveEffView>);
    bindClick("btn_worldeff", &GMView::openEditor<EditView>);
}

void GMView::active() {
    const bool mayEdit = Game->Settings.BuildSetting, isInCity = ctrl<SceneController>().isInCity();
    // The two city editors need the city scene, the third the player's own city on the world map.
    // Without BuildSetting all three stay disabled.
    setWidgetEnabled("btn_sceneeff", mayEdit && isInCity);
    setWidgetEnabled("btn_moveeff", mayEdit && isInCity);
    setWidgetEnabled("btn_worldeff", mayEdit && EditView::findOwnCity());
    showList("pgv_gmList", model<GMModel>().getGmList(), [this](Cell c, const pt_gm& command) {
        c.setText("lab_gmName", command.desc);
        c.setText("lab_example", command.eg);
        c.bindClick([this, example = command.eg] { setText("inputTxt", example); });
    });
    get<nx::ListView>("pgv_gmList").jumpToTop();
}

}  // namespace corvanth
