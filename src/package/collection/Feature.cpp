// The bookmarks.
#include "core/FeatureRegistry.h"
#include "package/collection/CollectionController.h"
#include "package/collection/view/AddCollectionView.h"
#include "package/collection/view/CollectionView.h"

namespace corvanth {

// Registers the controller of the bookmarks and their two screens, one for adding and one for the
// collection itself.
void collectionFeature(FeatureRegistry& game) {
    game.controller<CollectionController>();
    game.screens<AddCollectionView, CollectionView>();
}

}  // namespace corvanth
