// The go-to links that open the screens of buildings.
#pragma once

namespace corvanth {

class FeatureRegistry;

void addBuildLinks(FeatureRegistry& game);

}  // namespace corvanth
