// The menu of a field, with what is left on it.
#pragma once

#include "package/wars/mapmenus/view/menus/BaseSceneMenuView.h"

namespace corvanth {

struct GridInfo;

class ResMenuView : public BaseSceneMenuView {
protected:
    void addAllGlobalEventHandler() override;
    void refreshView() override;
    void openEffectEnd() override;
    void onClickMenu(MenuOperation operation) override;

private:
    void onGridInfo(const GridInfo& info);
    void showLines();
    void countDown(float seconds);

    double _useTime = 0;  // since the gathering began
    unsigned _counter = 0;
};

}  // namespace corvanth
