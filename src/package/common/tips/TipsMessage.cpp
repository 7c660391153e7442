/*
 * Implements the free functions through which screens ask and tell without knowing this feature's
 * views. Plain questions go to one of two message views, daily ones to TipsController. Purchases
 * run from the question through payCoins to onPaid, with the price read anew at each stage.
 */
#include "core/mvc/TipsMessage.h"

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/utils/LogUtil.h"
#include "package/common/tips/TipsController.h"
#include "package/common/tips/view/TipsMessageView.h"
#include "package/common/tips/view/TipsOneMessageView.h"

namespace corvanth {

void openTipsMessage(TipsMessage message) {
    if (message.okCallBack) checkTap();
    if (message.useSecond) {
        Game->UI.openUI<TipsMessageView2>(nullptr, std::move(message));
    } else {
        Game->UI.openUI<TipsMessageView>(nullptr, std::move(message));
    }
}

void openRemindMessage(RemindMessage question) {
    ctrl<TipsController>().openCustomTipsRemindMessageView(std::move(question));
}

// Asks before coins are spent. A price of zero or less, or an empty text, skips the question and
// goes straight to pay.
void confirmCoins(const CoinQuestion& question) {
    const std::int64_t asked = question.price();
    // Compares the current price with the one the player saw. Asked at 100 and now 120, it starts
    // over with a new question and the old run ends. A fall to 80 goes on, and 80 is what gets
    // paid.
    const auto hasRisen = [question, asked] {
        if (question.price() <= asked) return false;
        confirmCoins(question);
        return true;
    };
    const auto pay = [question, hasRisen] {
        if (hasRisen()) return;
        const auto goOn = [question, hasRisen] {
            // The price may also rise while payCoins is busy, so it is checked once more before
            // onPaid.
            if (!hasRisen()) question.onPaid();
        };
        payCoins(question.key, question.price(), goOn, question.owner);
    };
    std::string text = asked > 0 ? question.text(asked) : "";
    if (text.empty()) return pay();
    openTipsMessage({.msg = std::move(text), .okCallBack = pay, .owner = question.owner});
}

void showTips(const std::string& message) {
    if (message.empty()) return;
    // An open toast takes the new message itself, so quick messages replace one another and don't
    // stack.
    if (auto* toast = Game->UI.getOpenUI<TipsOneMessageView>()) return toast->active(message);
    Game->UI.openUI<TipsOneMessageView>(nullptr, message);
}

}  // namespace corvanth
