// The developers' workbench.
#include "core/FeatureRegistry.h"
#include "package/test/TestController.h"
#include "package/test/view/TestView.h"

namespace corvanth {

// The controller registered here is what binds F5, in its init(), to open TestView.
void testFeature(FeatureRegistry& game) {
    game.controller<TestController>();
    game.screens<TestView>();
}

}  // namespace corvanth
