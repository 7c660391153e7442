// A move of the city brings all of the player's troops home. It asks first, since they may be holding something.
//
//     ask<Homecoming>().beforeMove([this] { useItem(); });
#pragma once

#include <functional>

#include "core/base/Answers.h"

namespace corvanth {

struct Homecoming {
    void (*beforeMove)(std::function<void()> goOn);
};

}  // namespace corvanth
