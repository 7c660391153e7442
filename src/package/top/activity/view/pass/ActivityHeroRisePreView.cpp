/*
 * Fills a popup from the model's lottery awards for one activity and closes it from either of two
 * buttons; without a pass the award list is empty.
 */
#include "package/top/activity/view/pass/ActivityHeroRisePreView.h"

#include "package/common/items/widgets/Rewards.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/model/ActivityModel.h"
#include "platform/scene/Actions.h"

namespace corvanth {

void ActivityHeroRisePreView::active(int activity) {
    const ActivityHeroRiseVo* pass = model<ActivityModel>().getHeroRiseVo(activity);
    showRewards(*this, "lv_awards", pass ? pass->getLuckAwardList() : std::vector<pt_item>{});
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, [this] { closeUI(); });
    get("wt_frame").runAction(nx::Sequence(nx::ScaleTo(0.2f, 1.2f), nx::ScaleTo(0.1f, 1)));
}

}  // namespace corvanth
