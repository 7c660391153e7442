/*
 * Shows a loading screen in the form that its LoadingType asks for. active() sets up the form: the
 * start-up's bar is then moved from outside through setProgress(), the bar of the timed screens
 * fills itself in onUpdate(), and the clouds stay closed until partClouds() is called. initUI()
 * makes one cloud for each row of CloudEffect in the same order, and the cloud methods depend on
 * it, as they find a cloud's row by its index.
 */
#include "package/common/loading/view/LoadingView.h"

#include "core/GameMode.h"
#include "core/utils/ScreenAdapter.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

using LoadingDefine::CloudEffect;

namespace {

constexpr nx::Vec2 CENTER{360, 640};  // what the clouds' places are measured from

}

void LoadingView::initUI() {
    setImage("img_bg", "jpg/panelbg/loading_bg_1");
    Game->ScreenAdapter.scaleToNoBorder(get("img_bg"));
    auto& model = get<nx::Picturebox>("img1");
    for (const LoadingDefine::Cloud& row : CloudEffect) {
        auto cloud = std::static_pointer_cast<nx::Picturebox>(model.clone(""));
        cloud->setImage(LoadingDefine::cloudPicture(row));
        cloud->setFlipX(row.r == LoadingDefine::Mirror::SIDEWAYS);
        cloud->setFlipY(row.r == LoadingDefine::Mirror::UPSIDE_DOWN);
        root().addChild(cloud);
        _clouds.push_back(cloud);
    }
}

void LoadingView::active(LoadingType type) {
    setVisible("wt1", type == LoadingType::Login);
    setVisible("wt2", type == LoadingType::EnterCity || type == LoadingType::EnterWorld);
    // Touches stay blocked in each form; only partClouds() lets them through again.
    setLockScreen(true);
    // Empties the bar. The maximum of 1 gives it a range before the number of tasks is known.
    setProgress(0, 1);
    if (type == LoadingType::EnterCity) playWay(LoadingDefine::EnterCityTime);
    if (type == LoadingType::EnterWorld) playWay(LoadingDefine::EnterWorldTime);
    if (type == LoadingType::CloudChange) closeClouds();
}

void LoadingView::deactive() {
    BaseView::deactive();
    enableUpdate(false);
    root().stopAllActions();
    get("wt3").stopAllActions();
    setVisible("wt3", false);
    // The drift repeats for ever and has to be stopped here. Hiding matters too, since active()
    // does not hide the clouds for the other types.
    for (const auto& cloud : _clouds) {
        cloud->stopAllActions();
        cloud->setVisible(false);
    }
}

// With 3 of 12 done the bar stands at 25 percent, and on a bar 400 wide the arrow goes to 100. The
// controller counts waiting tasks into the total, so the bar may step back when a task adds more.
void LoadingView::setProgress(std::size_t done, std::size_t all) {
    auto& bar = get<nx::ProgressBar>("pb_bar");
    bar.setMaximum(static_cast<double>(all));
    bar.setValue(static_cast<double>(done));
    get("img_bar_arrow").setX(bar.getWidth() * bar.getPercent() / 100);
}

// The bar is measured in seconds, so onUpdate() can simply add the frame's time: of the 2 seconds
// for the city, half a second fills a quarter.
void LoadingView::playWay(float seconds) {
    auto& bar = get<nx::ProgressBar>("pb_way");
    bar.setMaximum(seconds);
    bar.setValue(0);
    enableUpdate(true);
}

void LoadingView::onUpdate(float seconds) {
    auto& bar = get<nx::ProgressBar>("pb_way");
    bar.setValue(bar.getValue() + seconds);
}

void LoadingView::closeClouds() {
    constexpr float DRIFT_TIME = 2, DRIFT = 12;
    for (std::size_t i = 0; i < _clouds.size(); ++i) {
        const LoadingDefine::Cloud& row = CloudEffect[i];
        nx::Widget& cloud = *_clouds[i];
        // The first row's {-20, 640} becomes {-380, 0} from the centre.
        cloud.setPosition(nx::Vec2{row.bx, row.by} - CENTER);
        cloud.setScale(row.bs);
        cloud.setAlpha(1);
        cloud.setVisible(true);
        cloud.runAction(
            nx::RepeatForever(nx::Sequence(nx::MoveBy(DRIFT_TIME, {DRIFT, 0}), nx::MoveBy(DRIFT_TIME, {-DRIFT, 0}))));
    }
    getUI().setMaskColor({0, 0, 0, 0});  // they part over a bright scene
    nx::Widget& mist = get("wt3");       // hides the change behind it
    mist.setVisible(true);
    mist.setAlpha(1);
}

void LoadingView::partClouds() {
    using namespace LoadingDefine;
    for (std::size_t i = 0; i < _clouds.size(); ++i) {
        const Cloud& row = CloudEffect[i];
        // The endless drift would otherwise go on moving the cloud against MoveTo.
        _clouds[i]->stopAllActions();
        // Move, scale and fade end together: the fade waits 1.3 seconds and takes the remaining
        // 0.3 of 1.6. The controller closes the screen after the same CloudChangeTime, so a longer
        // action would be cut off.
        _clouds[i]->runAction(nx::Spawn(
            nx::MoveTo(CloudChangeTime, nx::Vec2{row.ex, row.ey} - CENTER), nx::ScaleTo(CloudChangeTime, row.es),
            nx::Sequence(nx::DelayTime(CloudFadeDelay), nx::FadeOut(CloudChangeTime - CloudFadeDelay))));
    }
    get("wt3").runAction(nx::FadeOut(CloudFadeDelay));
    // Touches reach the scene after 0.7 seconds, while the clouds are still moving. The action
    // runs on the root, so deactive() cancels it if the screen closes earlier.
    root().runAction(nx::Sequence(nx::DelayTime(LockScreenTime), nx::CallFunc([this] { setLockScreen(false); })));
}

void LoadingView::setLockScreen(bool lock) { getUI().setSwallowTouches(lock); }

}  // namespace corvanth
