/*
 * Owns the data of the login and starts the game when the message that ends the monarch's data
 * arrives.
 */
#include "package/global/GlobalController.h"

#include "core/base/Event.h"
#include "protocol/KingProtocol.h"

namespace corvanth {

GameData& gameData() { return ctrl<GlobalController>().gameData; }

void GlobalController::registerSocketHandler() { listen(&GlobalController::onSCKingEnddata); }

void GlobalController::onSCKingEnddata(const SC_KING_ENDDATA&) {
    // Cleared before the event, so that the listeners of GAME_START see it already.
    gameData.setIsCreatePlayer(false);
    fireGlobalEvent(Event::GAME_START, {});
}

}  // namespace corvanth
