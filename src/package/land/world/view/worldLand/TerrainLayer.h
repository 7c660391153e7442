// The ground and the scenery of the world map. It has no node for any tile: each frame draws just what the camera sees.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "config/rules/WorldGeometry.h"
#include "package/land/world/view/worldLand/WorldLand.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/Node.h"

namespace corvanth {

class TerrainLayer : public nx::Node {
public:
    explicit TerrainLayer(std::shared_ptr<const WorldLand> land);

    void show(nx::Rect seen);  // in map pixels; has the ground around it painted, and lets go of what is far
    void releaseGround();
    std::size_t getBlockCount() const { return _blocks.size(); }

    void clearScenery(const Footprint& tiles);  // for good: an object stands there. Mountains stay.
    WorldLand::Cover getCover(TilePos tile) const;

protected:
    void draw(const nx::DrawContext& context) override;

private:
    struct Span {  // of blocks; the last ones belong to it
        int left = 0, bottom = 0, right = -1, top = -1;
        bool operator==(const Span&) const = default;
        static Span around(nx::Rect area, float margin);
        bool holds(int column, int row) const;
    };
    struct Block {
        int column, row;
        nx::PictureRef picture;
        const nx::Texture* page = nullptr;  // that the picture lies on in this frame
    };

    void request(Span span, int priority);
    void releaseOutside(Span kept);
    void drawOverview(const nx::DrawContext& context) const;
    void drawGround(const nx::DrawContext& context);
    bool isInsideRange(TilePos tile) const;
    nx::Vec2 awayFromWater(TilePos tile) const;
    void drawScenery(const nx::DrawContext& context, TilePos tile) const;

    std::shared_ptr<const WorldLand> _land;
    std::vector<bool> _cleared;  // by tile index
    nx::PictureRef _overview;
    std::array<std::array<nx::PictureRef, WorldLand::VARIANTS>, WorldLand::COVERS.size()> _scenery;
    std::vector<Block> _blocks;
    nx::Rect _seen;
    Span _requested;
};

}  // namespace corvanth
