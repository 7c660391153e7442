// The go-to links, and the buttons of the ring around a building, that lead to the screens of buildings.
#pragma once

namespace corvanth {

class FeatureRegistry;

void addBuildLinks(FeatureRegistry& game);
void addBuildOptions(FeatureRegistry& game);

}  // namespace corvanth
