// The menu of an empty tile.
#pragma once

#include "package/popup/view/menus/BaseSceneMenuView.h"

namespace corvanth {

class AreaMenuView : public BaseSceneMenuView {
protected:
    void onClickMenu(MenuOperation operation) override;
};

}  // namespace corvanth
