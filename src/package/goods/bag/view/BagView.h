// The player's items on five pages; a tap opens an item's details under its row.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/goods/bag/model/BagDefine.h"

namespace corvanth {

class BagView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/bagUI.ui";
    void active(int tabIndex = BagDefine::ALL);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    static constexpr int NONE = -1;

    void choosePage(int page);
    void showPages();
    void showItem(Cell c, const ItemRef& item, int index);
    void offerItems();
    void chooseItem(const ItemRef& item, int index);
    void releaseItem();
    void useAll();

    int _page = NONE;
    int _chosenId = 0;
    nx::WidgetRef _detail;
};

}  // namespace corvanth
