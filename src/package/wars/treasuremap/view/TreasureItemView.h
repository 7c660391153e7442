// Base of the screens of one map or box in the bag: it bobs in the middle, and the screen goes when the item does.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemVo.h"

namespace corvanth {

struct BagUpdate;

class TreasureItemView : public BaseView {
public:
    void deactive() override { get("img_item").stopAllActions(); }

protected:
    void bindAllEvents() override { bindClick("btn_close", &BaseView::closeUI); }
    void addAllGlobalEventHandler() override;

    void showItem(const ItemVo& item, float bobHeight);
    int itemId() const { return _itemId; }

private:
    void onBagUpdate(const BagUpdate& update);

    int _itemId = 0;
};

// Up and down for ever, from the middle of its parent.
void playBobbing(nx::Widget& picture, float height);

}  // namespace corvanth
