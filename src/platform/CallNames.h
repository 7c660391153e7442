// Who called whom, for developers' reports.
#pragma once

#include <string>
#include <vector>

namespace nx {

std::vector<void*> callsToHere();  // the innermost first; none where the system can't tell
std::string callName(void* call);  // of the function that it is in, empty when unknown

}  // namespace nx
