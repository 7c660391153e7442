// Lies over everything while the game waits for the server.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class DisconnectView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/disconnect.ui";
    void active();

private:
    void onTurn();

    float _rotation = 0, _totalTime = 0;
};

}  // namespace corvanth
