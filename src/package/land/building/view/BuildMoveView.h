// The bar over the city while the player moves a building. Any other screen that opens ends the move.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class BuildMoveView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/build_moving.ui";
    void active();
    void deactive() override;

protected:
    void addAllGlobalEventHandler() override;
    void bindAllEvents() override;

private:
    void onOpenUI();
    void onMoveState();
};

}  // namespace corvanth
