// While it shows, the map is dragged under a thing that is to stand there: the player's city, an alliance's building or
// a summoned band.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {

class MoveBuildView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/moveBuild.ui";

    void active(const Placement& placement);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void showPrice();
    void showPreview();
    void placePreview();
    void onEnable(bool isFree);
    void onClickOk();
    void relocate();
    void place();

    Placement _placement;
    int _preview = 0;  // its effect
};

}  // namespace corvanth
