// The menu of a lord's city.
#pragma once

#include "package/wars/mapmenus/view/menus/BaseSceneMenuView.h"

namespace corvanth {

struct GridInfo;

class CityMenuView : public BaseSceneMenuView {
protected:
    void addAllGlobalEventHandler() override;
    void refreshView() override;
    void checkButton(Cell button, MenuOperation operation) override;
    void onClickMenu(MenuOperation operation) override;

private:
    void onGridInfo(const GridInfo& info);
    void attack() const;
    void avenge() const;

    std::int64_t _playerPower = 0;  // until the server has told it
};

}  // namespace corvanth
