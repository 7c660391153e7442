// What brings all of the player's troops home at once asks first, since they may be holding something.
//
//     ask<Homecoming>().beforeMove([this] { useItem(); });
#pragma once

#include <functional>

#include "core/base/Answers.h"

namespace corvanth {

struct Homecoming {
    void (*beforeRecall)(std::function<void()> goOn);
    void (*beforeMove)(std::function<void()> goOn);  // of the city
};

}  // namespace corvanth
