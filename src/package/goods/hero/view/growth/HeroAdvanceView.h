// Base of the two screens that celebrate an advance: the hero, and row by row what has grown.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"

namespace corvanth {

class HeroVo;

class HeroAdvanceView : public BaseView {
public:
    void deactive() override;

protected:
    struct Growth {
        std::string label;
        int before = 0, after = 0;
    };

    void bindAllEvents() override;

    // Shows his power; the attributes and the further rows wait, and so does the way out.
    void present(const HeroVo& hero, std::string_view title, int titleEffect, std::vector<Growth> further = {});
    void revealRows(float interval, std::vector<float> sweepHeights);

private:
    void showRows(int shown);
    void sweep(std::vector<float> heights);

    std::vector<Growth> _rows;
};

}  // namespace corvanth
