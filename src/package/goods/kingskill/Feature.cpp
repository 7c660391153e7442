// The monarch's talents and skills.
#include "core/FeatureRegistry.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/goods/kingskill/view/KingDefenceView.h"
#include "package/goods/kingskill/view/KingSkillUseTipsView.h"
#include "package/goods/kingskill/view/KingSkillView.h"

namespace corvanth {

// Registers the controller under id 22 and its three views, two as dialogs and KingSkillView as a
// panel, so that the game can open them.
void kingskillFeature(FeatureRegistry& game) {
    game.controller<KingSkillController>({.id = 22});
    game.screens<KingDefenceView, KingSkillUseTipsView>(DIALOG);
    game.screens<KingSkillView>(PANEL);
}

}  // namespace corvanth
