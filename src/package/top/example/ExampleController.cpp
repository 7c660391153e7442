#include "package/top/example/ExampleController.h"

#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/UIManager.h"
#include "package/top/example/view/ExampleView.h"
#include "protocol/KingProtocol.h"

namespace corvanth {

// An answer that only this feature needs comes without an event: registerSocketHandler() names the method that takes
// it, with listen(&ExampleController::onSC...).
void ExampleController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::KING_CHECKNAME, &ExampleController::onNameChecked);
}

void ExampleController::openExampleView() const { Game->UI.openUI<ExampleView>(); }

void ExampleController::reqCheckName(const std::string& name) const { sendMsg(CS_CHECK_NAME{name}); }

void ExampleController::onNameChecked(const NameCheck& answer) {
    constexpr int FREE = 1;
    getModel().add({answer.name, answer.res == FREE});
}

}  // namespace corvanth
