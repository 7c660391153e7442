/*
 * Fits the frame of a full-screen panel to the screen and sets its pictures. Heights run upwards
 * from the top edge, so whatever stands below the money bar gets a negative y. Widgets looked up
 * with find may be absent from a layout; the others are required.
 */
#include "core/viewmaster/FullScreenViewMaster.h"

#include "core/GameMode.h"
#include "core/utils/ScreenAdapter.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

void FullScreenViewMaster::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("fullScreen_btn_close", &FullScreenViewMaster::closeUI);
}

void FullScreenViewMaster::initUI() {
    BaseView::initUI();
    const ScreenAdapter& screen = Game->ScreenAdapter;
    get("fullScreen_img_titleName_pictxt").setY(-15 - screen.moneyBarHeight);
    get("fullScreen_btn_close").setY(-screen.moneyBarHeight);
    if (nx::Widget* back = find("fullScreen_img_closeBg")) back->setY(-screen.moneyBarHeight);
    screen.scaleToNoBorder(get("fullScreen_img_bg"));
    nx::Widget& banner = get("fullScreen_img_titleDes");
    screen.scaleToWith(banner);
    banner.setY(-screen.moneyBarHeight - screen.fullScreenTopHeight);
    // On a root 1280 high, bars of 60 and 100 leave 1120.
    if (nx::Widget* content = find("fullScreen_wt_content"))
        content->setHeight(root().getHeight() - screen.moneyBarHeight - screen.fullScreenTopHeight);
    // Comes last, so that an override finds the frame already arranged.
    setFramSize();
}

void FullScreenViewMaster::setTitle(std::string_view name) {
    auto& title = get<nx::Picturebox>("fullScreen_img_titleName_pictxt");
    title.setImage(name);
    title.sizeToImage();
    if (nx::Widget* back = find("fullScreen_img_closeBg")) back->setVisible(!name.empty());
}

void FullScreenViewMaster::setTitleDes(std::string_view name) {
    auto& banner = get<nx::Picturebox>("fullScreen_img_titleDes");
    banner.setImage(name);
    banner.sizeToImage();
    banner.setVisible(!name.empty());
}

void FullScreenViewMaster::setTitleDesHeight(float height) {
    nx::Widget& banner = get("fullScreen_img_titleDes");
    // The height becomes a share of the design height: 640 of 1280 scales the banner to 0.5, while
    // its horizontal scale stays.
    banner.setScale(banner.getScaleX(), height / static_cast<float>(Game->Settings.designSize.height));
}

void FullScreenViewMaster::setPanelBg(std::string_view name) { setImage("fullScreen_img_bg", name); }

}  // namespace corvanth
