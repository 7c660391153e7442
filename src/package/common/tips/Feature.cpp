// The messages, questions and hints.
#include "core/FeatureRegistry.h"
#include "package/common/tips/TipsController.h"
#include "package/common/tips/view/AwardDisplayView.h"
#include "package/common/tips/view/DisconnectView.h"
#include "package/common/tips/view/TipsAttrUpView.h"
#include "package/common/tips/view/TipsBuildQueueView.h"
#include "package/common/tips/view/TipsFlyBagPopView.h"
#include "package/common/tips/view/TipsGiftpackView.h"
#include "package/common/tips/view/TipsHelpView.h"
#include "package/common/tips/view/TipsItemDesView.h"
#include "package/common/tips/view/TipsMessageView.h"
#include "package/common/tips/view/TipsNotifyMerchantView.h"
#include "package/common/tips/view/TipsOneMessageView.h"
#include "package/common/tips/view/TipsRemindMessageView.h"
#include "package/common/tips/view/TipsUseAllItemView.h"

namespace corvanth {
namespace {

// The waiting sign gets a kind of its own instead of one of the shared ones, because it needs the
// order UI_ORDER_DISCONNECT to lie above the other screens. It is modal, so the screens below take
// no taps while the game waits.
constexpr ScreenKind WAITING =
    ScreenKind{.style = UIStyle::MODAL, .order = UI_ORDER_DISCONNECT, .disableCache = true, .audio = 0}.masked(0.4f);

}  // namespace

// Ties each screen type to its kind. TipsController and the free functions name only the type when
// they open a screen, so how it is layered and masked is decided here alone, and a new screen of
// this feature needs its entry too.
void tipsFeature(FeatureRegistry& game) {
    game.controller<TipsController>({.id = 14});
    game.screens<TipsMessageView, TipsMessageView2, TipsWebUtilView, TipsRemindMessageView>(QUESTION);
    game.screens<TipsBuildQueueView, TipsHelpView, TipsInventedItemView, TipsGiftpackView, TipsUseAllItemView>(DIALOG);
    game.screens<TipsOneMessageView, TipsItemDesView, TipsNotifyMerchantView, TipsFlyBagPopView, TipsAttrUpView>(HINT);
    game.screens<AwardDisplayView>(FORM);
    game.screens<DisconnectView>(WAITING);
}

}  // namespace corvanth
