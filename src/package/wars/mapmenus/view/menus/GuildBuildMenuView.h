// The menu of an alliance's building, with how far it is built or how much it still holds.
#pragma once

#include <map>

#include "package/wars/mapmenus/view/menus/BaseSceneMenuView.h"

namespace corvanth {

struct GridInfo;

class GuildBuildMenuView : public BaseSceneMenuView {
protected:
    void addAllGlobalEventHandler() override;
    void refreshView() override;
    void checkButton(Cell button, MenuOperation operation) override;
    void onClickMenu(MenuOperation operation) override;

private:
    void onGridInfo(const GridInfo& info);
    void onMarchChange(int target);
    void showName();
    void showValue();
    void count(double from, double perSecond);
    double getValue(int type) const;
    bool checkIsCanGetBackRes() const;

    std::map<int, int> _buildInfoList;  // by type
};

}  // namespace corvanth
