#include "package/wars/mapmenus/view/marches/MarchSpeedUp.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "core/events/BagEvents.h"
#include "core/events/WarEvents.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/war/model/vo/TeamDataVo.h"

namespace corvanth {

void MarchSpeedUp::bindAllEvents() { bindClick("btn_close", &MarchSpeedUp::closeUI); }

void MarchSpeedUp::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &MarchSpeedUp::refreshItems);
    addGlobalEventHandler(Event::OneMarchStateChange, &MarchSpeedUp::onLegOver);
    addGlobalEventHandler(Event::RemoveMarch, &MarchSpeedUp::onLegOver);
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &MarchSpeedUp::onMarchesChange);
    addGlobalEventHandler(Event::UPDATE_TEAM_MARCH_INFO, &MarchSpeedUp::onRallyNews);
}

void MarchSpeedUp::setMarch(MarchVo& march) {
    _march = shareOf(march);
    _state = getMarch().getState();
    refreshItems();
}

// The map's record of an own march stops hearing news once the camera has left it behind.
const MarchVo& MarchSpeedUp::getMarch() {
    if (MarchVo* own = model<SceneModel>().getSelfMarchInfoById(_march->getId())) _march = shareOf(*own);
    return *_march;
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

// The map says nothing of a troop that follows a rally, nor anything to who is in his city.
void MarchSpeedUp::onMarchesChange() {
    if (getMarch().getState() != _state) closeUI();
}

// They come with new records of all its marches.
void MarchSpeedUp::onRallyNews(const TeamDataVo& rally) {
    if (const auto march = rally.getMarchById(_march->getId()))
        _march = march;
    else if (rally.getLeaderMarchVo().getId() == _march->getTeamId())
        return closeUI();  // it was sent back
    onMarchesChange();
}

}  // namespace corvanth
