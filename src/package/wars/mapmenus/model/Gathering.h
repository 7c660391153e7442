// What the screens reckon about gathering, by RESOURCE_TYPE.
#pragma once

#include <cstdint>
#include <string>

#include "config/Lang.h"

namespace corvanth::Gathering {

Markup getFieldName(int resourceType);
std::string getIcon(int resourceType);
int getBaseRate(int resourceType);      // an hour
double getLoadRatio(int resourceType);  // how much of it one point of load carries
std::int64_t getGathered(double seconds, std::int64_t speed);

}  // namespace corvanth::Gathering
