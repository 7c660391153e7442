/*
 * Works out the event buttons and their red counts afresh on each call from the shop and activity
 * models. HideGift joins the list, as the last, only while the shop model says so; SuperGift and
 * HideGift count 0.
 */
#include "package/top/mainUI/model/MainUIModel.h"

#include "package/goods/shop/model/ShopModel.h"
#include "package/top/activity/model/ActivityModel.h"

namespace corvanth {

std::vector<MAINUI_ACTIVITY_TYPE> MainUIModel::getMainUIActivityList() const {
    using enum MAINUI_ACTIVITY_TYPE;
    std::vector kinds{Activity, Welfare, SuperGift};
    if (model<ShopModel>().isShowHideGiftMainUIBtn()) kinds.push_back(HideGift);
    return kinds;
}

int MainUIModel::getMainUIActivityRedNumById(MAINUI_ACTIVITY_TYPE kind) const {
    if (kind == MAINUI_ACTIVITY_TYPE::Activity) return model<ActivityModel>().getActivityRedNum();
    return kind == MAINUI_ACTIVITY_TYPE::Welfare ? model<ActivityModel>().getWelfareRedNum() : 0;
}

}  // namespace corvanth
