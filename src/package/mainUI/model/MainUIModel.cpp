/*
 * Lists the activity entries of the main screen and gives their red numbers, reading the shop's
 * and the activity's models at the call and storing nothing.
 */
#include "package/mainUI/model/MainUIModel.h"

#include "package/activity/model/ActivityModel.h"
#include "package/shop/model/ShopModel.h"

namespace corvanth {

std::vector<MAINUI_ACTIVITY_TYPE> MainUIModel::getMainUIActivityList() const {
    using enum MAINUI_ACTIVITY_TYPE;
    std::vector kinds{Activity, Welfare, SuperGift};
    if (model<ShopModel>().isShowHideGiftMainUIBtn()) kinds.push_back(HideGift);
    return kinds;
}

int MainUIModel::getMainUIActivityRedNumById(MAINUI_ACTIVITY_TYPE kind) const {
    if (kind == MAINUI_ACTIVITY_TYPE::Activity) return model<ActivityModel>().getActivityRedNum();
    // Kinds other than Activity and Welfare, such as HideGift, count 0.
    return kind == MAINUI_ACTIVITY_TYPE::Welfare ? model<ActivityModel>().getWelfareRedNum() : 0;
}

}  // namespace corvanth
