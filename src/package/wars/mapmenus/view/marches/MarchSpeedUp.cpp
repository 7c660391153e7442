#include "package/wars/mapmenus/view/marches/MarchSpeedUp.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "core/events/BagEvents.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"

namespace corvanth {

void MarchSpeedUp::bindAllEvents() { bindClick("btn_close", &MarchSpeedUp::closeUI); }

void MarchSpeedUp::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &MarchSpeedUp::refreshItems);
    addGlobalEventHandler(Event::OneMarchStateChange, &MarchSpeedUp::onLegOver);
    addGlobalEventHandler(Event::RemoveMarch, &MarchSpeedUp::onLegOver);
}

void MarchSpeedUp::setMarch(MarchVo& march) {
    _march = shareOf(march);
    refreshItems();
}

// The map's record of an own march stops hearing news once the camera has left it behind.
const MarchVo& MarchSpeedUp::getMarch() const {
    const MarchVo* own = model<SceneModel>().getSelfMarchInfoById(_march->getId());
    return own ? *own : *_march;
}

void MarchSpeedUp::refreshItems() {
    std::vector<ItemOffer> items = ItemOffer::ofKind(ITEM_TYPE::PLUS, ITEM_SUB_TYPE::MARCH_SPEED);
    std::ranges::sort(items, {}, &ItemOffer::tid);
    showItems(items);
}

void MarchSpeedUp::speedUp(const ItemOffer& item) {
    const MarchVo& march = getMarch();
    const Id64 id = march.isFollow() ? march.getTeamId() : march.getId();  // a member drives the whole rally on
    item.take("troopSpeedUp", opening(), [id, goods = item.goods](SceneDefine::BuyFlag buy) {
        ctrl<SceneController>().reqMarchAddSpeed(id, goods, buy);
    });
}

void MarchSpeedUp::onLegOver(const Id64& march) {
    if (march == _march->getId()) closeUI();
}

}  // namespace corvanth
