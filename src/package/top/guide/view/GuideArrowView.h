// An arrow that marks a widget until it is tapped, for three seconds at most. The tap also reaches what lies below.
#pragma once

#include <functional>

namespace nx {
class Widget;
}

namespace corvanth::GuideArrowView {

void attach(nx::Widget& parent, std::function<void()> onTap);

}
