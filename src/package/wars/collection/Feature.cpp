// The bookmarks.
#include "core/FeatureRegistry.h"
#include "package/wars/collection/CollectionController.h"
#include "package/wars/collection/view/AddCollectionView.h"
#include "package/wars/collection/view/CollectionView.h"

namespace corvanth {

// Registers the controller under id 29. The two screens need separate calls because the dialog is
// a FORM and the list a PANEL.
void collectionFeature(FeatureRegistry& game) {
    game.controller<CollectionController>({.id = 29});
    game.screens<AddCollectionView>(FORM);
    game.screens<CollectionView>(PANEL);
}

}  // namespace corvanth
