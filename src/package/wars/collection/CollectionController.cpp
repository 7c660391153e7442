/*
 * Opens the bookmark list and the dialog that adds or changes a single bookmark. The check for a
 * tile that is already marked asks MiniProgramModel, where the bookmarks are kept.
 */
#include "package/wars/collection/CollectionController.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/common/preferences/model/MiniProgramModel.h"
#include "package/wars/collection/view/AddCollectionView.h"
#include "package/wars/collection/view/CollectionView.h"

namespace corvanth {
namespace {

constexpr int TEXT_EXISTS = 506302;

}  // namespace

void CollectionController::openCollection() const { Game->UI.openUI<CollectionView>(); }

void CollectionController::openAddCollectionView(int x, int y, const std::string& name, int type, bool isUpdate,
                                                 bool check) const {
    if (check && model<MiniProgramModel>().getIsContainPos(x, y)) return showTips(lang(TEXT_EXISTS));
    // The record is put together without an id; for a change, the dialog finds the id by position
    // when it saves.
    Game->UI.openUI<AddCollectionView>(nullptr, CollectionVo{.type = type, .x = x, .y = y, .posName = name}, isUpdate);
}

}  // namespace corvanth
