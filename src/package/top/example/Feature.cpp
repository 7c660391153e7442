// The skeleton of a feature, to be copied. It takes no part in the game: a copy does once it has its rows in
// core/managers/ModuleDefine.h and UIDefine.cpp, and names its controller here with game.controller<...>().
#include "core/FeatureRegistry.h"
#include "package/top/example/view/ExampleView.h"

namespace corvanth {

void exampleFeature(FeatureRegistry& game) { game.screens<ExampleView>(); }

}  // namespace corvanth
