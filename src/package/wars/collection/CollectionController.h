// The screens over the player's bookmarks.
#pragma once

#include <string>

#include "config/defines/ChatDefine.h"
#include "core/mvc/BaseController.h"
#include "package/wars/collection/model/CollectionModel.h"

namespace corvanth {

class CollectionController : public ControllerOf<CollectionModel> {
public:
    void openCollection() const;
    // With `check`, a tile that has a bookmark only says so.
    void openAddCollectionView(int x, int y, const std::string& name, int type = CollectionDefine::STAR,
                               bool isUpdate = false, bool check = false) const;
};

}  // namespace corvanth
