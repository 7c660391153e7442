// Questions to the player, and the short message that goes by itself. The tips feature shows them, and the shop takes
// the payments. A screen asks with its own `confirm`, `confirmOnceADay` and `confirmCoins`; a controller, which
// outlives every question, with these.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "core/mvc/Owner.h"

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
    bool useSecond = false;     // stands over a question that is open, instead of taking its place
    Owner owner = {};           // the box and its callbacks go with it
};

// Asks until the player ticks "not again today"; from then on the answer is yes, at once.
struct RemindMessage {
    std::string key;  // of the question, for each player
    TipsMessage message;
    bool defaultCheck = false;
};

// What coins stand in for may cost more by the time the player says yes. Then he is asked again.
struct CoinQuestion {
    std::string key;  // as for payCoins
    std::function<std::int64_t()> price;
    std::function<std::string(std::int64_t price)> text;
    std::function<void()> onPaid;
    Owner owner = {};
};

void openTipsMessage(TipsMessage message);
void openRemindMessage(RemindMessage question);
void confirmCoins(const CoinQuestion& question);  // asks nothing when the text is empty or the price is 0
// Goes on when the player has the coins, or agrees to pay the missing ones in gold. The key is that question's.
// Nothing happens while the price is unknown.
void payCoins(const std::string& key, std::optional<std::int64_t> price, std::function<void()> goOn, Owner owner = {});
void payGold(std::int64_t price, std::function<void()> goOn, Owner owner = {});  // who has too little may buy some

void showTips(const std::string& message);  // may hold markup; an empty one shows nothing

}  // namespace corvanth
