// Turns several of one material into the next better.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class KingEquipComposeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_composetips.ui";
    void active(int exchange, int needTid);

private:
    void showCount(int count);

    std::string _needName, _targetName;
    int _needNum = 0, _most = 0, _count = 0;
};

}  // namespace corvanth
