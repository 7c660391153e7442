// What is built of recruiting.
#include "core/FeatureRegistry.h"
#include "package/recruit/RecruitController.h"

namespace corvanth {

void recruitFeature(FeatureRegistry& game) { game.controller<RecruitController>(); }

}  // namespace corvanth
