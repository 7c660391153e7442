// An example to be copied: it asks the server which names are free. Players never meet it. In a copy, leave out id and
// isSkeleton, and it takes part in the game.
#include "core/FeatureRegistry.h"
#include "package/top/example/ExampleController.h"
#include "package/top/example/view/ExampleView.h"

namespace corvanth {

void exampleFeature(FeatureRegistry& game) {
    game.controller<ExampleController>({.id = 1, .isSkeleton = true});
    game.screens<ExampleView>(PANEL);
}

}  // namespace corvanth
