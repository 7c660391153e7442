// A panel along the bottom edge slides down while the main screen makes room, and back, each from where it stands.
#pragma once

#include <cmath>

#include "platform/scene/Actions.h"
#include "platform/widget/Widget.h"

namespace corvanth {

class PanelSlide {
public:
    PanelSlide() = default;
    PanelSlide(nx::Widget& panel, float way) : _panel(&panel), _home(panel.getPosition()), _way(way) {}

    void slide(bool out) const {
        const float goal = out ? _home.y - _way : _home.y;
        _panel->setParam("slid_out", out ? 1 : 0);
        _panel->stopAllActions();
        _panel->runAction(nx::MoveTo(SECONDS * std::abs(goal - _panel->getY()) / _way, {_home.x, goal}));
    }
    void reset() const {
        _panel->setParam("slid_out", std::int64_t{0});
        _panel->stopAllActions();
        _panel->setPosition(_home);
    }

private:
    static constexpr float SECONDS = 0.3f;

    nx::Widget* _panel = nullptr;
    nx::Vec2 _home{0, 0};
    float _way = 1;
};

}  // namespace corvanth
