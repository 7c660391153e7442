// An example to be copied: it asks the server which names are free. Players never meet it. A copy writes
// game.controller<...>(), without an id, and takes part in the game.
#include "core/FeatureRegistry.h"
#include "package/top/example/ExampleController.h"
#include "package/top/example/view/ExampleView.h"

namespace corvanth {

void exampleFeature(FeatureRegistry& game) {
    game.controller<ExampleController>({.id = SKELETON});
    game.screens<ExampleView>(PANEL);
}

}  // namespace corvanth
