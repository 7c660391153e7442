// The chat.
#include "core/FeatureRegistry.h"
#include "package/people/chat/ChatController.h"
#include "package/people/chat/view/ChatView.h"

namespace corvanth {

// Registers the chat's controller with its protocol, and its view as a screen of the PANEL kind.
void chatFeature(FeatureRegistry& game) {
    game.controller<ChatController>({.id = 25, .protocol = {"ChatProtocol"}});
    game.screens<ChatView>(PANEL);
}

}  // namespace corvanth
