// Shortens what a building works on, with items or for coins.
#pragma once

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

    void refreshCoin();
    void refreshItems();
    void startCountdown();
    void showItems();
    bool isTooLong(std::size_t index) const;
    void chooseItem(int index);  // as he wishes
    void showChoice(int index, std::int64_t count = 0);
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
    bool _isHisChoice = false;  // and not the one that suits the time best
    int _chosenTooLong = 0;     // the item that he has chosen although it was; else 0
    std::int64_t _count = 0;    // that he has set; 0 while it follows the time
};

}  // namespace corvanth
