#include "package/wars/scouting/FightController.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/wars/scouting/view/FightSpyView.h"

namespace corvanth {

void FightController::openFightSpyView(const SceneBaseVo& target) const {
    Game->UI.openUI<FightSpyView>(nullptr, &target);
}

}  // namespace corvanth
