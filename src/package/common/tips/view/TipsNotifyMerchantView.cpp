/*
 * Slides in a banner with a given picture, which closes after three seconds or on a tap. A tap on
 * the picture also runs the callback that active has stored.
 */
#include "package/common/tips/view/TipsNotifyMerchantView.h"

#include <utility>

#include "core/GameMode.h"
#include "core/managers/UIDefine.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/tips/view/SlideIn.h"

namespace corvanth {
namespace {

constexpr float MERCHANT_TIME = 3;

}  // namespace

void TipsNotifyMerchantView::bindAllEvents() {
    BaseView::bindAllEvents();
    get("img_bg").setParam(UIDefine::UI_PARAM::ScaleDisable, 1);
    bindClick("btn_close", &TipsNotifyMerchantView::closeUI);
    bindClick("img_bg", [this] {
        closeUI();
        // The callback may be empty; the tap then does no more than close the banner.
        if (_clickCallBack) _clickCallBack();
    });
}

// It keeps its place on the main screen, which grows with the window's width.
void TipsNotifyMerchantView::initUI() {
    nx::Widget& strip = get("wt_content");
    Game->ScreenAdapter.scaleToWith(strip);
    // The new y is worked out from the present one, so this must run once per layout: at a
    // widthScale of 1.5 a y of 100 becomes 150, and a second run would make it 225.
    strip.setY(strip.getY() * Game->ScreenAdapter.widthScale);
}

void TipsNotifyMerchantView::active(const std::string& picture, std::function<void()> clickCallBack) {
    _clickCallBack = std::move(clickCallBack);
    setImage("img_bg", picture);
    slideInBanner(get("wt_content"));
    after(MERCHANT_TIME, [this] { closeUI(); });
}

}  // namespace corvanth
