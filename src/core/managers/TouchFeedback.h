// What all buttons share: they shrink under the finger, bounce when let go, and click.
#pragma once

#include <vector>

#include "platform/widget/Signal.h"

namespace nx {
class Widget;
class WidgetManager;
}  // namespace nx

namespace corvanth {

class TouchFeedback {
public:
    explicit TouchFeedback(nx::WidgetManager& widgets);
    ~TouchFeedback();
    TouchFeedback(const TouchFeedback&) = delete;
    TouchFeedback& operator=(const TouchFeedback&) = delete;

private:
    std::vector<nx::Connection> _connections;
};

}  // namespace corvanth
