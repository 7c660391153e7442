// Answers for the pictures that are painted from the world's land: blocks of its ground, its scenery, the mini map.
// Blocks and scenery are small enough for the atlas, so that the terrain draws in few batches.
#pragma once

#include <memory>
#include <string>

#include "package/land/world/view/worldLand/WorldLand.h"
#include "platform/gfx/Picture.h"

namespace corvanth {

class WorldPictures : public nx::PictureSource {
public:
    static constexpr int BLOCK = 624;  // map pixels to a side
    static constexpr int SEAM = 4;     // its picture reaches so far into its neighbours, so that no edge shows
    static constexpr const char* OVERVIEW = "world/overview";
    static std::string blockName(int column, int row);  // from the map's lower left corner
    static std::string sceneryName(WorldLand::Cover cover, int variant);

    explicit WorldPictures(std::shared_ptr<const WorldLand> land) : _land(std::move(land)) {}
    std::optional<Info> describe(std::string_view name) override;
    nx::Image load(std::string_view name, float density) override;

private:
    const std::shared_ptr<const WorldLand> _land;
};

}  // namespace corvanth
