// Opens the dialog that sends a scout.
#pragma once

#include "core/mvc/BaseController.h"

namespace corvanth {

class SceneBaseVo;

class FightController : public BaseController {
public:
    void openFightSpyView(const SceneBaseVo& target) const;

protected:
    void addAllGlobalEventHandler() override;

private:
    void onSetUpSpy(const SceneBaseVo& target) { openFightSpyView(target); }
};

}  // namespace corvanth
