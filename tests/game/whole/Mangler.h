// Makes a wild message of a sound one, by changing a few of its values. Unlike one that is wild throughout, it still
// names things that exist, and so gets as far as the screens.
#pragma once

#include <string>
#include <string_view>

#include "protocol/Schema.h"
#include "server/Random.h"

namespace corvanth {

std::string mangle(const wire::Schema& schema, std::string_view payload, Random& random);

}  // namespace corvanth
