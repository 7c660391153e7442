// The menu of a stronghold, with who holds it and when the next tribute comes.
#pragma once

#include "package/wars/mapmenus/view/menus/BaseSceneMenuView.h"

namespace corvanth {

struct GridInfo;

class StrongHoldMenuView : public BaseSceneMenuView {
protected:
    void addAllGlobalEventHandler() override;
    void refreshView() override;
    void openEffectEnd() override;
    void onClickMenu(MenuOperation operation) override;

private:
    void onGridInfo(const GridInfo& info);
    void showHolder();
    void showProgress();
    void countDown();
    void askToRetreat() const;

    bool _isTold = false;  // the server has answered
};

}  // namespace corvanth
