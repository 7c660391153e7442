// The confirm box, for whoever has to ask the player something, and the short message that goes by itself. Their
// screens belong to the tips feature.
#pragma once

#include <functional>
#include <string>

namespace corvanth {

struct TipsMessage {
    std::string msg;                        // may hold markup
    std::function<void()> okCallBack = {};  // the callbacks run after the box has closed
    std::string okLabel = {};               // empty: the usual caption
    std::string okCustomParam = {};         // markup under the caption, such as a price
    bool isShowCancel = true;
    std::function<void()> cancelCallBack = {};
    std::string cancelLabel = {};
    bool okBtnGray = true;      // false: the ok button is disabled
    bool isDoPropClose = true;  // a tap beside the box cancels
    bool mustAnswer = false;    // only the buttons close it: the game cannot go on without
};

void openTipsMessage(TipsMessage message);
void showTips(const std::string& message);  // may hold markup; an empty one shows nothing

}  // namespace corvanth
