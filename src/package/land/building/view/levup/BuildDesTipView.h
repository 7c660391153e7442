// What the next unlock of a building is: another building for the King home, a soldier for a barracks.
#pragma once

#include <memory>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct CityBuildBaseVo;

class BuildDesTipView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/build_desTip.ui";
    void active(const std::shared_ptr<CityBuildBaseVo>& record);

private:
    void show(const std::string& icon, const std::string& name, const std::string& des);
};

}  // namespace corvanth
