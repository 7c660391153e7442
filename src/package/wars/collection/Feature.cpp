// The bookmarks.
#include "core/FeatureRegistry.h"
#include "package/wars/collection/CollectionController.h"
#include "package/wars/collection/view/AddCollectionView.h"
#include "package/wars/collection/view/CollectionView.h"

namespace corvanth {

void collectionFeature(FeatureRegistry& game) {
    game.controller<CollectionController>();
    game.screens<AddCollectionView, CollectionView>();
}

}  // namespace corvanth
