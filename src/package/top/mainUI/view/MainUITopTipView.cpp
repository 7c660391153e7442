/*
 * Animates won money from the middle of the screen to its icon in the money bar. addAwardList
 * filters and sorts the awards and gives each a place in the row, and fly runs one item through
 * rising, waiting and flying off. At the end the item goes back to a pool and an event names the
 * money type that has arrived. Items are cloned from a hidden template only when the pool is
 * empty, so the pool grows to the largest number in flight at once.
 */
#include "package/top/mainUI/view/MainUITopTipView.h"

#include <algorithm>

#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "package/top/mainUI/MainUIController.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float BETWEEN = 110, RISE_TO = 150;
constexpr float RISE_TIME = 0.4f, WAIT_TIME = 1, FLY_TIME = 0.3f;

nx::ActionRef change(float time, nx::Vec2 position, float scale, float alpha) {
    return nx::Spawn(nx::MoveTo(time, position), nx::ScaleTo(time, scale), nx::AlphaTo(time, alpha));
}

// The range test relies on the enum's order: the money types must lie between Wood and Gold.
bool isMoney(const MoneyAward::Amount& award) {  // experience comes in the same list
    return award.num > 0 && award.type >= MoneyType::Wood && award.type <= MoneyType::Gold;
}

}  // namespace

void MainUITopTipView::initUI() { setVisible("wt_moneyGet", false); }

void MainUITopTipView::addAwardList(std::vector<MoneyAward::Amount> awards) {
    std::erase_if(awards, [](const auto& award) { return !isMoney(award); });
    if (awards.empty()) return;
    std::ranges::stable_sort(awards, {}, &MoneyAward::Amount::type);
    // Centres the row on zero: three awards start at -110 and stand at -110, 0 and 110.
    float x = -static_cast<float>(awards.size() - 1) * BETWEEN / 2;
    for (const MoneyAward::Amount& award : awards) {
        fly(award, x);
        x += BETWEEN;
    }
    Game->Audio.play(Sounds::GAIN);
}

// A returned item is already a child of the container, so only a new clone is added there. The
// counter gives each clone its own name.
nx::WidgetRef MainUITopTipView::takeItem() {
    if (_awardItemPool.empty()) {
        nx::WidgetRef item = get("wt_moneyGet").clone("moneyitem_" + std::to_string(_moneyItemIndex++));
        get("wt_container").addChild(item);
        return item;
    }
    nx::WidgetRef item = std::move(_awardItemPool.back());
    _awardItemPool.pop_back();
    return item;
}

void MainUITopTipView::fly(const MoneyAward::Amount& award, float x) {
    const nx::WidgetRef item = takeItem();
    // Pooled items come back hidden, small and at the money bar, so everything the animation
    // changes is reset here.
    item->setVisible(true);
    item->setPosition(0, 0);
    item->setScale(0.8f);
    item->setAlpha(0.1f);
    const Cell c(*item);
    c.setImage("img_moneyIcon", PathUtil::getBigMoneyIcon(award.type));
    c.setText("lab_moneyNum", Common::getMoneyUnit(static_cast<double>(award.num)));

    const auto& size = Game->ScreenAdapter.adjustDesignSize;  // this layer counts from the middle
    // With a design size of 640 by 1136, an icon at (100, 1100) becomes (-220, 532) in this layer.
    const nx::Vec2 goal =
        ctrl<MainUIController>().getMoneyIconPos(award.type) - nx::Vec2{size.width / 2, size.height / 2};
    item->runAction(
        nx::Sequence(change(RISE_TIME, {x, RISE_TO}, 1.1f, 1), nx::DelayTime(WAIT_TIME),
                     change(FLY_TIME, goal, 0.5f, 0.7f), nx::CallFunc([this, item = item.get(), type = award.type] {
                         item->setVisible(false);
                         _awardItemPool.push_back(std::static_pointer_cast<nx::Widget>(item->shared_from_this()));
                         fireGlobalEvent(Event::StartMoneyIconAction, static_cast<int>(type));
                     })));
}

}  // namespace corvanth
