// What the game says without asking: messages, descriptions, gains, help.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "core/mvc/BaseView.h"
#include "package/tips/TipsController.h"

namespace corvanth {

// One line after the other slides in below the title band and goes after two seconds.
class TipsOneMessageView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsOneMessage.ui";
    void active(const std::string& message);  // also while it shows: the message waits for its turn
    void deactive() override { _waiting.clear(); }

private:
    void showFirst();
    void onShown();
    std::deque<std::string> _waiting;  // the first one shows
};

// Stands beside what the finger holds.
class TipsItemDesView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/itemDesTips.ui";
    void active(const std::string& title, const std::string& msg, nx::Vec2 pos, nx::Vec2 offset);
};

class TipsHelpView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsHelp.ui";
    void active(const std::string& title, const std::string& msg);

protected:
    void bindAllEvents() override;
};

class TipsNotifyMerchantView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/TipsNotifyMerchant.ui";
    void active(const std::string& picture, std::function<void()> clickCallBack);

protected:
    void bindAllEvents() override;

private:
    std::function<void()> _clickCallBack;
};

// New items rise and fly to the bag's button.
class TipsFlyBagPopView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/itemFlyBagTips.ui";
    void active(std::vector<ItemGain> items);
    void deactive() override;

private:
    std::vector<nx::WidgetRef> _cells;
};

class TipsInventedItemView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsGiftpackView.ui";
    void active(const std::string& title, const std::vector<ItemGain>& items);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
