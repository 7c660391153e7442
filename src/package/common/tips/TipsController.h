// Short messages, questions and hints that every feature shows. What starts with `open` shows a box over whatever is
// open; the callbacks run after it has closed. Texts are markup: ours come from lang(), a player's through it.
//
//     showTips(lang(12551));  // core/mvc/TipsMessage.h
//     openTipsMessage({.msg = lang(4261), .okCallBack = [land] { cancel(land); }});  // a screen calls its confirm()
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "config/defines/GameDefine.h"
#include "config/defines/HeroDefine.h"
#include "core/mvc/BaseController.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/items/model/vo/ItemGain.h"
#include "platform/Types.h"

namespace nx {
class Widget;
}

namespace corvanth {

class HeroVo;
struct pt_attr;

// The picture of the money and the amount, for captions and questions.
std::string priceText(MoneyType type, std::int64_t amount, std::string_view color = "#fffefe");
// Red when the player has less
std::string priceTextRedIfShort(MoneyType type, std::int64_t amount, std::string_view color);

struct BuildQueueQuestion {
    std::int64_t freeAt = 0;  // server time when the builder's contract ends
    std::string buildName, buildNeedTime;
    std::function<void()> okCallBack;
    std::string okCustomParam;  // the price, as markup
};

class TipsController : public BaseController {
public:
    // Where what is gained flies to. The main screen sets them.
    std::function<const nx::Widget*()> getBagBtn;  // nothing while it is closed
    std::function<nx::Vec2(MoneyType)> getMoneyIconPos;

    // The sign that lies over everything while the game waits for the server.
    void showWaiting(bool waits) const;
    bool isWaiting() const;

    void closeTipsMessageView() const;
    void openTipsWebUtilView(TipsMessage question) const;  // after a web request that got no answer

    void openTipsRemindMessageView(std::string key, std::string msg, std::function<void()> okCallBack,
                                   std::function<void()> cancelCallBack = {}) const;
    void openCustomTipsRemindMessageView(RemindMessage question) const;
    void rememberAnswer(const std::string& key) const;  // no such question for the rest of the day

    // The price may still be on its way: then nothing can be confirmed.
    void openCoinExchangeGoldTips(const std::string& key, std::optional<std::int64_t> price,
                                  std::function<void()> callBack) const;
    void openCheckGoldTips(std::int64_t price, const std::function<void()>& callBack) const;

    void openGetEnergyView() const;          // the bag's
    void openItemSourceTips(int tid) const;  // where to get it; the heroes'
    void openTipsHelpView(const std::string& title, const std::string& msg) const;
    void openTipsBuildQueueView(BuildQueueQuestion question) const;
    void openTipsNotifyMerchantView(const std::string& picture, std::function<void()> clickCallBack) const;

    // A bubble at a point of the screen (window pixels), moved by design units.
    void openItemDesTips(const std::string& title, const std::string& msg, nx::Vec2 pos, nx::Vec2 offset = {}) const;
    void closeItemDesTips() const;
    // What a hero's skill slot holds, above that height of the window; the heroes'.
    void openSkillTips(const HeroVo& hero, int slot, HeroDefine::SkillType type, std::optional<nx::Vec2> pos) const;
    void closeSkillTips() const;
    // The widget tells this while it is held.
    void openTouchHoldTipsHelpView(nx::Widget* widget, std::string title, std::string msg) const;

    void openGetItemFlyBagPopTips(std::vector<ItemGain> items) const;
    // Icons of the money fly from a point of the window, in pixels, to its slot on the money bar.
    void openGetResItemFlyMoneyBar(MoneyType type, nx::Vec2 from) const;
    void openTipsInventedItemView(const std::string& title, std::vector<ItemGain> items) const;
    void openAwardDisplayView(std::vector<ItemGain> rewardList) const;    // toItemGains makes the list
    void openTipsGiftpackView(const std::string& title, int item) const;  // what the pack holds
    // Asks before all packs of resources are used; the sums are by the items' sub-type.
    void openTipsUseAllItemView(const std::string& title, std::vector<ResourceSum> sums,
                                std::function<void()> callBack) const;
    void openTipsAttrUpView(const std::vector<pt_attr>& gains) const;
    void showDockGetAwardView(int tid, int num) const;  // the buildings'
    // A green text rises from a point of the widget. Another with the same tag takes its place.
    static void openAddNumTextFlyAction(nx::Widget& widget, const std::string& tag, const std::string& text,
                                        nx::Vec2 from);
};

}  // namespace corvanth
