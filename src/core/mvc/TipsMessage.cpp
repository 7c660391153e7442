/*
 * Both calls only ask the UI manager to open a view by name, with the message packed as its
 * ScreenArgs.
 */
#include "core/mvc/TipsMessage.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"

namespace corvanth {

void openTipsMessage(TipsMessage message) {
    Game->UI.openUI("TipsMessageView", nullptr, ScreenArgs(std::move(message)));
}

void showTips(const std::string& message) {
    if (!message.empty()) Game->UI.openUI("TipsOneMessageView", nullptr, ScreenArgs(message));
}

}  // namespace corvanth
