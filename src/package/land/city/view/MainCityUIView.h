// The ring of buttons around a tapped building: what can be done with it now. It follows the building while the city
// moves below it, and goes with the next touch on the city.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/mvc/BaseView.h"
#include "core/utils/ScreenRoom.h"

namespace corvanth {

struct CityBuildBaseVo;

class MainCityUIView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/maincityui.ui";

    void active(const std::shared_ptr<CityBuildBaseVo>& record);
    void deactive() override;

    void setLayerPosition();               // the camera has moved
    nx::Widget* getBtn(int option) const;  // BUILD_OPT_TYPE; nothing when it does not show

protected:
    void addAllGlobalEventHandler() override;

private:
    void createCurBuildMenu();
    void addButton(int option);
    void removeButtons();
    void showCost(Cell button, int option) const;
    void onStateChange();
    void onPlotChange(const CityBuildBaseVo& plot);
    void onOption(int option);
    void makeRoom();
    nx::Vec2 findWayOfCity(const ScreenBox& buttons, const ScreenBox& building,
                           const std::vector<ScreenBox>& taken) const;
    nx::Vec2 getBuildingPlace() const;  // on the screen, in pixels
    ScreenBox getBuildingBox() const;
    ScreenBox getButtonBox() const;

    std::shared_ptr<CityBuildBaseVo> _cityBuildVo;
    std::vector<int> _options;  // that show
    nx::Vec2 _aside{0, 0};      // of the building, in pixels
};

}  // namespace corvanth
