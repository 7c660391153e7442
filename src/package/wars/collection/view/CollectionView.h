// All bookmarks by kind: go there, share, rename, delete one or many.
#pragma once

#include <set>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/common/preferences/model/vo/CollectionVo.h"

namespace corvanth {

class CollectionView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/collectionView.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showTab(int type);
    void refresh();
    void showRow(Cell c, const CollectionVo& bookmark, int index);
    void setManagement(bool on);
    void selectAll(bool all);
    void deleteChosen();
    void goTo(const CollectionVo& bookmark);

    int _type = CollectionDefine::NONE;  // of the tab
    bool _isInManagement = false, _selectAll = false;
    bool _itemAni = false;      // rows that show now slide in
    std::set<int> _selectList;  // ids
};

}  // namespace corvanth
