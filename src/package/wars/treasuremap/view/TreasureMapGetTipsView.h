// Shows the map that a box has given, and leads on to it.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TreasureMapGetTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/getTreasureMap.ui";

    void active(int itemTID);

private:
    void goOn(int itemTID);
};

}  // namespace corvanth
