// The new player's guide.
#include "core/FeatureRegistry.h"
#include "package/guide/GuideController.h"
#include "package/guide/view/GuideBaseRectView.h"
#include "package/guide/view/GuideLinkView.h"
#include "package/guide/view/GuideOpenAnimationView.h"
#include "package/guide/view/GuideTalkView.h"
#include "package/guide/view/GuideView.h"

namespace corvanth {

// Hands the registry the controller and five view types as template arguments, so their headers
// must be included above. FingerView is absent, being only the base of views such as
// GuideLinkView.
void guideFeature(FeatureRegistry& game) {
    game.controller<GuideController>();
    game.screens<GuideView, GuideLinkView, GuideBaseRectView, GuideTalkView, GuideOpenAnimationView>();
}

}  // namespace corvanth
