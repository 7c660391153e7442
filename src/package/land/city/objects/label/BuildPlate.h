// A text over the city on a ground of its own; both are moved and scaled as one.
#pragma once

#include <string_view>
#include <vector>

#include "core/renderobject/LabelRo.h"
#include "core/renderobject/SpriteRo.h"
#include "core/utils/ScreenRoom.h"

namespace corvanth {

class BuildPlate : public BaseRo {
public:
    struct Look {
        std::string_view ground;
        float height, font;
        nx::Color color;
    };
    BuildPlate(nx::Node& parent, int order, const Look& look);

    void setText(std::string_view text, float roomBefore = 0);
    float getTextLeft() const;
    nx::SceneLabel& label() const { return _label.label(); }
    // Of one that has mostly left the screen, or lies half below a panel, only a stub would show.
    void fadeAtEdge(const std::vector<ScreenBox>& panels);
    float shareInSight(const std::vector<ScreenBox>& panels) const;  // 0 for such a one

private:
    Sprite9Ro _ground;
    LabelRo _label;
};

}  // namespace corvanth
