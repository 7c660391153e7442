// The developers' workbench.
#include "core/FeatureRegistry.h"
#include "package/top/test/TestController.h"
#include "package/top/test/view/TestView.h"

namespace corvanth {

// Registers the controller under id 18 and the workbench's one screen, opened by F5, as a PANEL.
void testFeature(FeatureRegistry& game) {
    game.controller<TestController>({.id = 18});
    game.screens<TestView>(PANEL);
}

}  // namespace corvanth
