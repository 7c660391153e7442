// Plays the game by a script and saves pictures of it, without a display. One step a line:
//
//     wait 2                  seconds
//     wait LoginView          until the screen is open; "wait !LoadingView" until it is closed
//     tap btn_start           a widget of the topmost screen that shows it; "tap LoginView/btn_start" of that one
//     tap 360 800             a point of the window, in pixels from its lower left corner
//     type 云长
//     command city 6          a GM command to the server
//     save build/login.png
//     print done              a line on standard output
//
// A step that cannot be done ends the script with a message. One that the game interrupts to start anew is done again.
#pragma once

#include <string>

namespace nx {
class Engine;
}

namespace corvanth {

// Gives 0, or the line to go on from when the game has to start anew.
int playScript(nx::Engine& engine, const std::string& file, int fromLine = 1);

}  // namespace corvanth
