// One buff for marches: what it does, how long it still runs, and the items that grant it.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct BuffChange;

class UseBuffItemView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/useBuffItem.ui";

    void active(int family);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onBuffChange(const BuffChange& change);
    void showTime();
    void showItems();
    void unfold(bool open);

    int _family = 0;
    std::vector<int> _buffItemList;
};

}  // namespace corvanth
