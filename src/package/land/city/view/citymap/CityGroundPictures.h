// Answers for the blocks of the city's ground: map/101/front/pic3_7.csprite is the block in column 3 and row 7, counted
// from the lower left. map/50 holds the same in few pixels, to be there before the fine ones are.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "config/rows/BuildingRows.h"
#include "package/land/city/view/citymap/CityGround.h"
#include "platform/gfx/Picture.h"

namespace corvanth {

class CityGroundPictures : public nx::PictureSource {
public:
    CityGroundPictures(std::string plan, std::vector<CityLandRow> plots)
        : _plan(std::move(plan)), _plots(std::move(plots)) {}

    std::optional<Info> describe(std::string_view name) override;
    nx::Image load(std::string_view name, float density) override;

private:
    const std::string _plan;
    const std::vector<CityLandRow> _plots;
    std::once_flag _once;
    std::optional<CityGround> _ground;  // made by the thread that needs it first
};

}  // namespace corvanth
