// What is built of the monarch's talents.
#include "core/FeatureRegistry.h"
#include "package/kingskill/KingSkillController.h"

namespace corvanth {

void kingskillFeature(FeatureRegistry& game) { game.controller<KingSkillController>(); }

}  // namespace corvanth
