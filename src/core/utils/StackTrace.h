// Where the latest exception of this thread was thrown.
#pragma once

#include <string>

namespace corvanth {

std::string lastThrowTrace();  // a line for each call, the innermost first; empty where the system can't tell

}  // namespace corvanth
