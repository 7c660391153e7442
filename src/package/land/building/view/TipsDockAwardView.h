// The freight that waits at the dock.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsDockAwardView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/dock_award.ui";
    void active(int tid, int num);

private:
    void collect();
};

}  // namespace corvanth
