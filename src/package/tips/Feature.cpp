// The messages, questions and hints.
#include "core/FeatureRegistry.h"
#include "package/tips/TipsController.h"
#include "package/tips/view/TipSkillInfoView.h"
#include "package/tips/view/TipsAttrUpView.h"
#include "package/tips/view/TipsBuildQueueView.h"
#include "package/tips/view/TipsDockAwardView.h"
#include "package/tips/view/TipsFlyBagPopView.h"
#include "package/tips/view/TipsGetPowrByCoinView.h"
#include "package/tips/view/TipsGetPowrByItemView.h"
#include "package/tips/view/TipsGiftpackView.h"
#include "package/tips/view/TipsHelpView.h"
#include "package/tips/view/TipsInventedItemView.h"
#include "package/tips/view/TipsItemDesView.h"
#include "package/tips/view/TipsMessageView.h"
#include "package/tips/view/TipsNotifyMerchantView.h"
#include "package/tips/view/TipsOneMessageView.h"
#include "package/tips/view/TipsRemindMessageView.h"
#include "package/tips/view/TipsUseAllItemView.h"

namespace corvanth {

// Registers the controller and then the screens. The split into several calls only keeps the lines
// short; a new screen may join any of them.
void tipsFeature(FeatureRegistry& game) {
    game.controller<TipsController>();
    // TipsMessageView2 and TipsWebUtilView have no header of their own name in the list above, so
    // their declarations arrive through one of the other includes. Take care when removing an
    // include that looks unused: it may be the one that brings them.
    game.screens<TipsMessageView, TipsMessageView2, TipsWebUtilView, TipsRemindMessageView, TipsBuildQueueView>();
    game.screens<TipsOneMessageView, TipsItemDesView, TipSkillInfoView, TipsHelpView, TipsNotifyMerchantView>();
    game.screens<TipsFlyBagPopView, TipsInventedItemView, TipsAttrUpView, TipsDockAwardView>();
    game.screens<TipsGiftpackView, TipsUseAllItemView>();
    game.screens<TipsGetPowrByItemView, TipsGetPowrByCoinView>();
}

}  // namespace corvanth
