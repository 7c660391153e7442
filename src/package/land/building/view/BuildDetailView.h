// All about one building: what it does now, what each level gives, and the buttons to remove or move it or to cancel
// its work.
#pragma once

#include <memory>

#include "package/land/building/widgets/BuildPanelView.h"

namespace corvanth {

class BuildDetailView : public BuildPanelView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/build_detail.ui";
    void active(const std::shared_ptr<CityBuildBaseVo>& record);

protected:
    void bindAllEvents() override;
    void initUI() override;

private:
    enum Tab { DETAIL, LEVELS };
    void setDetailType(Tab tab);
    void onStateChange();
    void onEffect();
    void refreshBtnType();
    void refreshDetailList();
    void refreshMoreDetailList();
    void showEffect(Cell c, int effect);
    void showLevel(Cell c, int level);
    void onRemoveClick();
    void onReplaceClick();

    std::string effectValue(int effect) const;

    std::size_t _columns = 0;  // of the level table
};

}  // namespace corvanth
