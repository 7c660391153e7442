/*
 * Fills the VIP progress display inside the given cell from the current model. It keeps no state,
 * so callers run it again whenever the VIP data changes.
 */
#include "package/goods/vip/view/VipProgress.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/utils/UIUtil.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/model/VipModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_TO_NEXT = 19002;
constexpr double FULL = 100;

}  // namespace

void showVipProgress(Cell in) {
    const VipModel& vip = model<VipModel>();
    // There is no next level to measure against at the top, so the bar is simply full.
    const double percent = vip.getIsMaxLv() ? FULL : vip.getExpPercent();
    in.setText("lab_level", vip.getVipLv());
    in.setText("rlab_exp", vip.getExpDes());
    in.setProgress("pb_exp", percent, FULL);
    // Puts the glow where the filling ends: 25 percent of a bar 400 wide is 100.
    in.get("wt_barEnd").setX(static_cast<float>(in.get("pb_exp").getWidth() * percent / FULL));
    Game->UIUtil.addEffectRo(&in.get("wt_barEnd"), Effects::VIP_BAR_END, {.scale = 0.5f});
    in.setText("rlab_next", vip.getIsMaxLv() ? lang(Texts::HIGHEST_VIP)
                                             : lang(TEXT_TO_NEXT, vip.getUpgradeExp(), vip.getVipLv() + 1));
    in.bindClick("btn_recharge", [] { ctrl<ShopController>().openRechargeView(); });
}

}  // namespace corvanth
