// The new player's guide.
#include "core/FeatureRegistry.h"
#include "package/top/guide/GuideController.h"
#include "package/top/guide/view/GuideBaseRectView.h"
#include "package/top/guide/view/GuideLinkView.h"
#include "package/top/guide/view/GuideOpenAnimationView.h"
#include "package/top/guide/view/GuideTalkView.h"
#include "package/top/guide/view/GuideView.h"

namespace corvanth {

void guideFeature(FeatureRegistry& game) {
    game.controller<GuideController>();
    game.screens<GuideView, GuideLinkView, GuideBaseRectView, GuideTalkView, GuideOpenAnimationView>();
}

}  // namespace corvanth
