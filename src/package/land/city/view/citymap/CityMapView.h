// The ground of the city, in blocks: those around what the screen shows are there, the others are let go a while after
// they went out of sight.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>

#include "core/SceneDefine.h"
#include "core/renderobject/SpriteRo.h"

namespace corvanth {

class CityMapView {
public:
    // First and last column and row, counted from 1 at the lower left.
    struct BlockRange {
        int left = 1, bottom = 1, right = 0, top = 0;
        bool contains(int x, int y) const { return x >= left && x <= right && y >= bottom && y <= top; }
        bool operator==(const BlockRange&) const = default;
    };

    explicit CityMapView(nx::Node& parent);
    ~CityMapView();

    // The root's place on the screen and its scale.
    void setMapPos(nx::Vec2 root, float scale);
    void update(float seconds);
    void clear();  // until the next setMapPos
    BlockRange getBlockRange(nx::Vec2 root, float scale) const;
    int getBlockCount() const;  // pictures on hand, the coarse ones aside

private:
    struct Block {
        std::string url;
        std::unique_ptr<SpriteRo> sprite;  // none where the layer has no picture
        float remainTime = 0;
    };
    using Key = std::array<int, 3>;  // layer, column, row
    Block makeBlock(const SceneDefine::CityMapLayer& layer, int x, int y) const;

    BaseRo _ccnode;
    std::map<Key, Block> _blocks;
    std::vector<Block> _coarse;
    BlockRange _shown;
    bool _holdsUnseen = false;
};

}  // namespace corvanth
