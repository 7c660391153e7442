// Shortens what a building works on, with items or for coins.
#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "core/viewmaster/DialogViewMaster.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/land/building/model/SpeedupChoice.h"

namespace corvanth {

struct CityBuildBaseVo;

class BuildSpeedupView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/build_speedup.ui";
    void active(const std::shared_ptr<CityBuildBaseVo>& record, int speedupType);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void closeAndCheckUseup();
    static constexpr int NONE = -1;
    static constexpr std::int64_t ANY_TIME = std::numeric_limits<std::int64_t>::max();

    void refreshCoin();
    void refreshItems(std::int64_t mostSaved);  // seconds
    void startCountdown();
    void showItems();
    void chooseItem(int index, std::int64_t mostSaved = ANY_TIME);
    int itemNum();
    std::int64_t savedTime();
    void refreshSpeedTime();
    void onBuildStateChange();
    void onPlotChange(const CityBuildBaseVo& plot);
    void onBagUpdate();
    void onCoinspeedClick();
    void onUseItemClick();

    std::shared_ptr<CityBuildBaseVo> _buildVo;
    int _speedupType = 0;
    std::vector<ItemVo> _itemVoList;
    std::vector<SpeedupItem> _speedups;  // the same items, as the choice sees them
    int _chosen = NONE;
};

}  // namespace corvanth
