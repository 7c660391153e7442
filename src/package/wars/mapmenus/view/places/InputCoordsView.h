// Sends the camera to a tile that the player types.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class InputCoordsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/inputCoords.ui";

    void active();

protected:
    void bindAllEvents() override;

private:
    int read(Name box) const;  // kept on the map
};

}  // namespace corvanth
