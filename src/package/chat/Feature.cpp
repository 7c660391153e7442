// The chat.
#include "core/FeatureRegistry.h"
#include "package/chat/ChatController.h"
#include "package/chat/view/ChatView.h"

namespace corvanth {

// Registers the chat's controller and its single screen, both without further options.
void chatFeature(FeatureRegistry& game) {
    game.controller<ChatController>();
    game.screens<ChatView>();
}

}  // namespace corvanth
