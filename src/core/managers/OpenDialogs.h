// For what lies above all dialogs and has to keep out of their way.
#pragma once

#include <algorithm>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"

namespace corvanth {

inline bool isDialogOpen() {  // or a page
    return std::ranges::any_of(UI_LIST(), [](const ScreenRow& screen) { return Game->UI.isTopingUI(screen.name); });
}

}  // namespace corvanth
