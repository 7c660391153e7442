// The menu of an empty tile.
#pragma once

#include "package/wars/mapmenus/view/menus/BaseSceneMenuView.h"

namespace corvanth {

class AreaMenuView : public BaseSceneMenuView {
protected:
    void onClickMenu(MenuOperation operation) override;
};

}  // namespace corvanth
