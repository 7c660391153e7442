// The menu of a march, or of its path.
#pragma once

#include "package/wars/mapmenus/view/menus/BaseSceneMenuView.h"

namespace corvanth {

struct Id64;

class MarchPathMenuView : public BaseSceneMenuView {
protected:
    void addAllGlobalEventHandler() override;
    void refreshView() override;
    void onClickMenu(MenuOperation operation) override;

private:
    void onRemoveMarch(const Id64& id);
};

}  // namespace corvanth
