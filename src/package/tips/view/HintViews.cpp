/*
 * Shows the passing hints: queued one-line messages, a bubble near a place on the screen, a help
 * text, a merchant's notice and items gained. Each active() takes the content and lays it out. The
 * message, merchant and flying-item views also start a timer with after() that ends the showing or
 * moves it on, while the help and invented-item views close through their buttons.
 */
#include "package/tips/view/HintViews.h"

#include <algorithm>
#include <utility>

#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIDefine.h"
#include "core/utils/ScreenAdapter.h"
#include "package/props/widgets/PropItem.h"
#include "platform/scene/Actions.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float MESSAGE_TIME = 2, MERCHANT_TIME = 3;
constexpr float HIGHEST_HELP = 760;

// Call it after the content is set: relayout() settles the width, and the strip starts exactly
// that far to the left. Stopping the old actions first keeps an earlier slide from pulling against
// the new one.
void slideIn(nx::Widget& strip, float fade, float move) {
    strip.stopAllActions();
    strip.relayout();
    const nx::Vec2 home{0, strip.getY()};
    strip.setPosition({-strip.getWidth(), home.y});
    strip.setAlpha(0);
    strip.runAction(nx::Spawn(nx::MoveTo(move, home), nx::AlphaTo(fade, 1)));
}

}  // namespace

void TipsOneMessageView::active(const std::string& message) {
    fireGlobalEvent(Event::TIPS_SHOWN, message);
    // A message stays in the queue while it shows, so a repeat of the one on screen is dropped
    // too. The event above has gone out all the same.
    if (std::ranges::count(_waiting, message)) return;
    _waiting.push_back(message);
    // A size of 1 means that nothing was showing, so this message starts the chain; later ones
    // wait for onShown().
    if (_waiting.size() == 1) showFirst();
}

void TipsOneMessageView::showFirst() {
    setText("rlab_message", _waiting.front());
    slideIn(get("wt_content"), 0.5f, 0.25f);
    after(MESSAGE_TIME, [this] { onShown(); });
}

void TipsOneMessageView::onShown() {
    _waiting.pop_front();
    if (_waiting.empty()) return closeUI();
    showFirst();
}

void TipsItemDesView::active(const std::string& title, const std::string& msg, nx::Vec2 pos, nx::Vec2 offset) {
    setText("lab_name", title);
    setText("rlab_message", msg);
    root().relayout();
    nx::Widget& bubble = get("img_bg");
    const ScreenAdapter& screen = Game->ScreenAdapter;
    // Clamps in design units and returns screen pixels. At a UIScale of 2, a place at 1000 moved
    // by 20 is 520; a bubble of 300 in a room of 700 may start at 400 at most, so 800 comes back.
    // A bubble larger than the room starts at 0.
    const auto within = [&](float pixels, float moved, float size, float room) {
        return std::max(0.f, std::min(pixels / screen.UIScale + moved, room - size)) * screen.UIScale;
    };
    bubble.setScreenPosition({within(pos.x, offset.x, bubble.getWidth(), screen.adjustDesignSize.width),
                              within(pos.y, offset.y, bubble.getHeight(), screen.adjustDesignSize.height)});
}

void TipsHelpView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", &TipsHelpView::closeUI);
}

void TipsHelpView::active(const std::string& title, const std::string& msg) {
    setText("lab_title", title);
    auto& text = get<nx::RichLabel>("rlab_msg");
    auto& list = get<nx::ListView>("lst_msg");
    text.setText(msg);
    text.sizeToText();
    // A text 300 high gets a list of 300; one of 900 gets 760 and has to be scrolled.
    list.setHeight(std::min(text.getHeight(), HIGHEST_HELP));
    list.relayoutItems();
    list.jumpToTop();
}

void TipsNotifyMerchantView::bindAllEvents() {
    BaseView::bindAllEvents();
    get("img_bg").setParam(UIDefine::UI_PARAM::ScaleDisable, 1);
    bindClick("btn_close", &TipsNotifyMerchantView::closeUI);
    bindClick("img_bg", [this] {
        closeUI();
        if (_clickCallBack) _clickCallBack();
    });
}

void TipsNotifyMerchantView::active(const std::string& picture, std::function<void()> clickCallBack) {
    _clickCallBack = std::move(clickCallBack);
    setImage("img_bg", picture);
    slideIn(get("wt_content"), 0.3f, 0.4f);
    after(MERCHANT_TIME, [this] { closeUI(); });
}

void TipsFlyBagPopView::active(std::vector<ItemGain> items) {
    constexpr int IN_A_ROW = 4;
    constexpr float START = 0.1f, TIME = 2;
    constexpr nx::Vec2 BAG{250, -380};
    nx::Widget &frame = get("wt_fram"), &model = get("wt_itemCell");
    const int count = static_cast<int>(items.size());
    for (int i = 0; i < count; ++i) {
        const nx::WidgetRef cell = model.clone("cell");
        _cells.push_back(cell);
        frame.addChild(cell);
        PropItem::create(cell->get("img_icon"), createBaseItemVo(items[i].tid),
                         {.isShowTips = false, .isShowPackageNum = false});
        Cell(*cell).setText("lab_num", "+" + std::to_string(items[i].num));
        const int row = i / IN_A_ROW, inRow = std::min(IN_A_ROW, count - row * IN_A_ROW);
        // Centres each row, a short last one too: of 6 items, the one with index 5 is the second
        // of 2 in row 1 and sits 1 - .5 = half a width right of the middle.
        cell->setPosition({(i % IN_A_ROW - (inRow - 1) / 2.f) * model.getWidth(), -row * model.getHeight()});
        cell->setScale(0);
        cell->setVisible(true);
        // The steps add up to TIME: .1 + .2 + .4 + .7 + .3 + .3 = 2 seconds, as a Spawn lasts as
        // long as its longest part. Change one and TIME must follow.
        cell->runAction(nx::Sequence(
            nx::DelayTime(START), nx::Spawn(nx::MoveBy(0.2f, {0, 80}), nx::ScaleTo(0.2f, 0.7f)),
            nx::ScaleTo(0.4f, 0.6f), nx::DelayTime(0.7f), nx::Spawn(nx::MoveBy(0.3f, {0, 90}), nx::ScaleTo(0.2f, 0.7f)),
            nx::Spawn(nx::MoveTo(0.3f, BAG), nx::ScaleTo(0.3f, 0.2f))));
    }
    after(TIME, [this] { closeUI(); });
}

void TipsFlyBagPopView::deactive() {
    BaseView::deactive();
    // The clones were added to the frame by hand, so they must be taken out by hand, or they would
    // still hang there at the next showing.
    for (const nx::WidgetRef& cell : _cells) cell->removeSelf();
    _cells.clear();
}

void TipsInventedItemView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_ok", &TipsInventedItemView::closeUI);
    bindClick("btn_close", &TipsInventedItemView::closeUI);
}

void TipsInventedItemView::active(const std::string& title, const std::vector<ItemGain>& items) {
    setText("lab_title", title);
    showList("pgv1", items, [](Cell c, const ItemGain& gain) {
        const ItemVo item = createBaseItemVo(gain.tid);
        // The package number is off because rlab_count below shows the amount gained.
        PropItem::create(c.get("img_icon"), item, {.isShowPackageNum = false});
        c.setText("rlab_name", item.getName());
        c.setText("rlab_count", "+" + std::to_string(gain.num));
    });
}

}  // namespace corvanth
