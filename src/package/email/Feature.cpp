// What is built of the mailbox.
#include "core/FeatureRegistry.h"
#include "package/email/EmailController.h"
#include "package/email/view/EmailPersonMsgView.h"

namespace corvanth {

void emailFeature(FeatureRegistry& game) {
    game.controller<EmailController>();
    game.screens<EmailPersonMsgView>();
}

}  // namespace corvanth
