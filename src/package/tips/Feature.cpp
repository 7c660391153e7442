// The messages, questions and hints.
#include "core/FeatureRegistry.h"
#include "package/tips/TipsController.h"
#include "package/tips/view/EnergyViews.h"
#include "package/tips/view/HintViews.h"
#include "package/tips/view/ItemViews.h"
#include "package/tips/view/QuestionViews.h"
#include "package/tips/view/TipSkillInfoView.h"

namespace corvanth {

void tipsFeature(FeatureRegistry& game) {
    game.controller<TipsController>();
    game.screens<TipsMessageView, TipsMessageView2, TipsWebUtilView, TipsRemindMessageView, TipsBuildQueueView>();
    game.screens<TipsOneMessageView, TipsItemDesView, TipsHelpView, TipsNotifyMerchantView, TipsFlyBagPopView,
                 TipsInventedItemView>();
    game.screens<TipsGiftpackView, TipsUseAllItemView, TipsAttrUpView, TipsDockAwardView>();
    game.screens<TipSkillInfoView>();
    game.screens<TipsGetPowrByItemView, TipsGetPowrByCoinView>();
}

}  // namespace corvanth
