// The monarch's talents and skills.
#include "core/FeatureRegistry.h"
#include "package/kingskill/KingSkillController.h"
#include "package/kingskill/view/KingDefenceView.h"
#include "package/kingskill/view/KingSkillUseTipsView.h"
#include "package/kingskill/view/KingSkillView.h"

namespace corvanth {

// Registers the controller and three screens but no link; the KING_SKILL link is set up by the
// kingInfo feature.
void kingskillFeature(FeatureRegistry& game) {
    game.controller<KingSkillController>();
    game.screens<KingDefenceView, KingSkillUseTipsView, KingSkillView>();
}

}  // namespace corvanth
