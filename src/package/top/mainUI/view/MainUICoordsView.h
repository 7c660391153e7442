// The tile in the middle of the world's view, and a marker at the edge that points the way home.
#pragma once

#include <optional>

#include "config/rules/TilePos.h"
#include "core/mvc/BaseView.h"

namespace corvanth {

class MainUICoordsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_coords.ui";

    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void onViewMove(const std::optional<TilePos>& middle);
    void placeMarker();
    void goHome();

    std::optional<std::pair<TilePos, int>> _shown;  // with the way home; the camera moves every frame, its tile seldom
};

}  // namespace corvanth
