// Adds or changes the bookmark of one tile.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"
#include "package/common/preferences/model/vo/CollectionVo.h"

namespace corvanth {

class AddCollectionView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/addCollectionView.ui";
    // With isUpdate, OK changes the bookmark held for this tile instead of adding one.
    void active(const CollectionVo& place, bool isUpdate);

protected:
    void bindAllEvents() override;

private:
    void chooseType(int type);
    void onShare();
    void onOk();

    // A working copy. A new kind is written here at once, a new name is only read by onOk.
    CollectionVo _place;
    bool _isUpdate = false;
};

}  // namespace corvanth
