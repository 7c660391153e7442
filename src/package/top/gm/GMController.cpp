/*
 * Connects the developers' tools to the game: F1 opens the command window, and a tapped building
 * can open its editor. The command list is requested at game start and stored in the model when
 * the answer comes. The result of a command is only shown as a tip and not kept.
 */
#include "package/top/gm/GMController.h"

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/UIManager.h"
#include "package/top/gm/view/GMView.h"
#include "package/top/gm/view/editors/MainUIBuildPosView.h"
#include "protocol/SysProtocol.h"

namespace corvanth {

void GMController::init() {
    ControllerOf::init();
    Game->KeybordManager.addKey(nx::Key::F1, [this] { openGMView(); });
}

void GMController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUILD_TAPPED, &GMController::onBuildTapped);
}

void GMController::onBuildTapped(int landId) {
    // Taps on buildings are ignored here unless the BuildSetting switch is on.
    if (Game->Settings.BuildSetting) openFigureEditor(landId);
}

void GMController::gameStartCallback() {
    ControllerOf::gameStartCallback();
    reqGMList();
}

void GMController::openGMView() const { Game->UI.openUI<GMView>(); }

void GMController::openFigureEditor(int landId) const { Game->UI.openUI<MainUIBuildPosView>(nullptr, landId); }

void GMController::reqGMList() const { sendMsg(CS_GM_LIST{}); }
void GMController::reqGMCommand(const std::string& command) const { sendMsg(CS_GM_COMMAND{command}); }

// The result is escaped so that markup characters in the server's text appear as plain text.
void GMController::onSCGmCommand(const std::string& result) const { showTips(escapeMarkup(result)); }

void GMController::onSCGmList(const std::vector<pt_gm>& list) { getModel().parseGMServerData(list); }

}  // namespace corvanth
