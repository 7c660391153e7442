// The usual kinds of screen, for the Feature.cpp files. A feature whose screen is like no other writes its own there.
#pragma once

#include "core/managers/UIDefine.h"

namespace corvanth {

// Fills the screen below the money bar. The back key and links to the map close it like a dialog.
inline constexpr ScreenKind PANEL{.style = UIStyle::FULLSCREEN, .order = UI_ORDER_DIALOG};
// The same, with the city showing through in place of the main screen.
inline constexpr ScreenKind CITY_PANEL{
    .style = UIStyle::FULLSCREEN, .order = UI_ORDER_DIALOG, .hideMainUI = true, .hidesSigns = true};
// One tab's content, inside a panel.
inline constexpr ScreenKind PAGE{.style = UIStyle::NONE, .order = UI_ORDER_MAIN, .audio = 0};
// Goes with a tap beside it.
inline constexpr ScreenKind DIALOG{.style = UIStyle::MODAL_2, .order = UI_ORDER_DIALOG};
// Goes with its own buttons.
inline constexpr ScreenKind FORM{.style = UIStyle::MODAL, .order = UI_ORDER_DIALOG};
// A message over every dialog.
inline constexpr ScreenKind QUESTION{.style = UIStyle::MODAL_2, .order = UI_ORDER_TIP};
// Needs no tap to go away.
inline constexpr ScreenKind HINT{.style = UIStyle::NONE, .order = UI_ORDER_MAX, .audio = 0};
// The scene below stays in use.
inline constexpr ScreenKind OVERLAY{.style = UIStyle::NONE, .order = UI_ORDER_DIALOG};

}  // namespace corvanth
