// What the screens over the city share: the building that they are about, the panel at the bottom, the camera's flight
// to the building and back, and the tap beside the panel that closes them.
#pragma once

#include <memory>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace nx {
struct TouchEvent;
}

namespace corvanth {

struct CityBuildBaseVo;

class BuildPanelView : public FullScreenViewMaster {
public:
    void deactive() override;
    const CityBuildBaseVo* getCurViewVo() const { return _buildVo.get(); }  // nothing while closed

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

    void jumpToBuild() const;
    void flyToBuild() const;  // once more, after another screen has led away

    std::shared_ptr<CityBuildBaseVo> _buildVo;

private:
    void onPlotChange(const CityBuildBaseVo& plot);
    void onTouchEnded(const nx::TouchEvent& event);
};

}  // namespace corvanth
