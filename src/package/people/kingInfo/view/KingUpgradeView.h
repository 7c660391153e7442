// Celebrates each level that the monarch has gained, one after the other.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class KingUpgradeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingUpgrade.ui";
    void active(int previousLevel);
    void deactive() override;

protected:
    void bindAllEvents() override;

private:
    void showLevel();
    void playEntrance();
    void popIn(Name name, float from, float delay, float seconds);
    void onOk();

    int _level = 0;
};

}  // namespace corvanth
